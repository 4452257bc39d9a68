namespace client.ui.account;

/// <summary>The small plate of the account windows: one thing below the other, all equally wide.</summary>
internal static class AccountPlate
{
    private const float Width = 460, Inner = 372;

    public static Node Of(params ReadOnlySpan<Node> parts)
    {
        var plate = Kit.Plate(parts).Size(Width, 0).At(Edge.Top, 0, 196);
        plate.Node.Add(new RowColumn { Vertical = true, Stretch = true, Gap = 22, Padding = new Padding(44, 38, 44, 40) });
        foreach (var part in parts)
            if (part.Get<Label>() is { } text && part.Get<Button>() == null)
                text.Wrap(Inner).Align(Edge.Centre).Airy();
        return Box(plate).OnStage();
    }
}
