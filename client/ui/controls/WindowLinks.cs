namespace client.ui.controls;

/// <summary>The word for what leads to a window.</summary>
public static class WindowLinks
{
    public static Button Opens(this Button button, WindowID window) =>
        button.OnClick(() => WindowManager.Instance.ShowWindow(window));
}
