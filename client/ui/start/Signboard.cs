namespace client.ui.start;

/// <summary>The brand's mark and name.</summary>
public static class Signboard
{
    /// <summary>One below the other, for the loading screen.</summary>
    public static Node Tall() => Box(
        Mark(146).At(Edge.Top, 0, 70),
        Name(84).Size(0, 84).At(Edge.Top, 0, 237)).OnStage();

    /// <summary>Side by side, above a plate.</summary>
    public static Node Wide() =>
        Row(22, Mark(104), Box(Name(72).At(Edge.Centre, 0, -4)).Loose()).Size(0, 104).At(Edge.Top, 0, 60);

    // As wide as its picture has it.
    private static Image Mark(float height)
    {
        var mark = ClientSpecificTexture.Of(ClientSpecificTexture.TextureType.Logo);
        var shape = mark.Wish;
        return mark.Size(shape.Y > 0 ? height * shape.X / shape.Y : height, height);
    }

    private static Label Name(float size) =>
        Kit.Title(ClientConfig.clientData?.AppName ?? "", size).Align(Edge.Centre);
}
