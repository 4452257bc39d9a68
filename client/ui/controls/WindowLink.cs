namespace client.ui.controls;

/// <summary>Keeps the widget of its object dead while the window that it leads to isn't in this build.</summary>
public sealed class WindowLink : Component
{
    public WindowID Target;

    protected override void OnEnabled() => Follow();

    // Windows register themselves one frame after they were created.
    protected override void OnFrame() => Follow();

    private void Follow()
    {
        if (Node.Get<Widget>() is { } widget) widget.Interactable = WindowManager.instance?.GetWindow(Target) != null;
    }
}
