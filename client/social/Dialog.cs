namespace client.social;

/// <summary>
/// A plate over the dimmed window that it belongs to. Its cross, Escape and a click beside it close it.
/// </summary>
internal static class Dialog
{
    /// <summary>One that is hidden until it is shown.</summary>
    public static Node Of(Label title, Node content, float width, float height, Action close)
    {
        var cross = Kit.FlatIcon("icons/close", close).Named("CloseButton").At(Edge.TopRight, 24, 24);
        cross.Node.Add(new CancelButton());
        var beside = Kit.Beside(close).Named("Beside");
        var plate = Kit.Plate(title.At(Edge.TopLeft, 40, 30), cross, content.Stretch(40, 88, 40, 36)).Size(width, height);
        // Over the header, whose back button would take Escape otherwise.
        return Canvas(CanvasOrder.Windows + 1, Picture("").In(Look.Dimmer).Stretch(), beside, plate).Show(false);
    }
}
