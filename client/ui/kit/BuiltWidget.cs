namespace client.ui.kit;

internal static class BuiltWidget
{
    /// <summary>Lets a widget describe its parts at once, so that they can be set before it hangs anywhere.</summary>
    public static T Built<T>(this T widget) where T : Component
    {
        // Whoever asks for the children gets them.
        _ = widget.Node.Children;
        return widget;
    }
}
