namespace client.ui.controls;

/// <summary>Words for what leads to a window.</summary>
public static class WindowLinks
{
    /// <summary>Opens a window; dead while this build doesn't have it.</summary>
    public static Button Opens(this Button button, WindowID window)
    {
        button.Clicked.Bind(() => WindowManager.Instance.ShowWindow(window));
        return button.Needs(window);
    }

    /// <summary>Dead while this build doesn't have the window; what a click does is told elsewhere.</summary>
    public static T Needs<T>(this T widget, WindowID window) where T : Widget
    {
        (widget.Node.Get<WindowLink>() ?? widget.Node.Add(new WindowLink())).Target = window;
        return widget;
    }
}
