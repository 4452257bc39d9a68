namespace client.ui.windows;

/// <summary>
/// A screen of the client. It registers itself with the window manager one frame after it is created, and is shown and
/// closed only by that. Subscribe to models in <see cref="OnActivated"/>, unsubscribe in <see cref="OnDeactivated"/>, which
/// may come more than once.
/// </summary>
public abstract class Window : Component
{
    private static readonly Vector2 parked = new(-10000, -10000);

    public WindowID ID;
    public WindowLayer Layer;

    /// <summary>What the shared header shows while this window is current.</summary>
    public WindowManager.WindowHeaderSettings HeaderSettings = new();

    /// <summary>It draws a background of its own, so the shared one is hidden.</summary>
    public bool HasCustomBackground;

    /// <summary>For listeners that the scene binds.</summary>
    public Signal OnWindowActivated { get; } = new();

    /// <inheritdoc cref="OnWindowActivated"/>
    public Signal OnWindowDeactivated { get; } = new();

    /// <summary>Shows the window of this name; buttons call it.</summary>
    public void ShowWindow(string windowID) => WindowManager.Instance.ShowWindow(windowID);

    public virtual WindowManager.WindowHeaderSettings GetHeaderSettings() => HeaderSettings;

    /// <summary>The window has become the current one.</summary>
    public virtual void OnActivated() => OnWindowActivated.Invoke();

    /// <summary>The window was closed or covered. Comes again when a covered window is removed, so it must bear that.</summary>
    public virtual void OnDeactivated() => OnWindowDeactivated.Invoke();

    protected override void OnCreated()
    {
        HeaderSettings.Window = this;
        Rect.AnchoredPosition = parked;
        Run(RegisterSoon());
    }

    private Steps RegisterSoon()
    {
        yield return Wait.Frame;
        WindowManager.Instance.RegisterWindow(this, ID);
    }
}
