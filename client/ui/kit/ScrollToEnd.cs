namespace client.ui.kit;

internal static class ScrollToEnd
{
    /// <summary>Shows the newest line, which was only just added.</summary>
    public static void ShowEnd(this ScrollView view)
    {
        Layout.Now();
        view.Position = Vector2.Zero;
    }
}
