namespace client.ui.windows;

/// <summary>
/// A screen of the client. It registers itself with the window manager one frame after it is created, and is shown and
/// closed only by that. It subscribes to models in <see cref="OnActivated"/>, begins anew in <see cref="OnOpened"/>, and
/// unsubscribes in <see cref="OnDeactivated"/>. The first and the last may come more than once in a row.
/// </summary>
public abstract class Window : Component
{
    private const float LastLook = 2;

    private static readonly Vector2 parked = new(-10000, -10000);

    /// <summary>What the window waits for. Whoever leaves it waits no longer.</summary>
    protected readonly AnswerWait answer = new();

    private double playedUntil = double.NegativeInfinity;

    public WindowID ID;
    public WindowLayer Layer;

    /// <summary>What the shared header shows while this window is current.</summary>
    public WindowManager.WindowHeaderSettings HeaderSettings = new();

    /// <summary>It draws a background of its own, so the shared one is hidden.</summary>
    public bool HasCustomBackground;

    /// <summary>Where a notice may stand: over nothing that is read or pressed here.</summary>
    public virtual NoticePlace NoticePlace => NoticePlace.Header;

    /// <summary>
    /// Something is being played out, or the player must decide: notices, rewards and questions for chips wait for the end. It is
    /// asked in every frame while the window is current.
    /// </summary>
    public virtual bool HoldsNotices => IsUrgent;

    /// <summary>It waits for the player only for seconds, and then decides alone: what lies over it makes way.</summary>
    public virtual bool IsUrgent => false;

    /// <summary>
    /// All that it shows at first is there. Until then the picture from before it stays on the screen, though only for a moment.
    /// </summary>
    public virtual bool IsComplete => true;

    /// <summary>What blinks is bright at this moment, as a picture of it should be.</summary>
    public virtual bool IsLit => true;

    /// <summary>For listeners that the scene binds.</summary>
    public Signal OnWindowActivated { get; } = new();

    /// <inheritdoc cref="OnWindowActivated"/>
    public Signal OnWindowDeactivated { get; } = new();

    /// <summary>Shows the window of this name; buttons call it.</summary>
    [Given] public void ShowWindow(string windowID) => WindowManager.Instance.ShowWindow(windowID);

    public virtual WindowManager.WindowHeaderSettings GetHeaderSettings() => HeaderSettings;

    /// <summary>
    /// The window is the current one: opened, gone back to, or there when a lost connection has returned. It subscribes, and asks for
    /// what it shows; what the player has entered, chosen and scrolled to stays.
    /// </summary>
    public virtual void OnActivated() => OnWindowActivated.Invoke();

    /// <summary>
    /// Somebody has opened the window, and it has been activated: the one place where fields are emptied and
    /// choices begin anew. Lists stand at their beginning already. It doesn't come when the player goes back to
    /// the window, nor when a lost connection has returned.
    /// </summary>
    public virtual void OnOpened() { }

    /// <summary>The window was closed or covered. Comes again when a covered window is removed, so it must bear that.</summary>
    public virtual void OnDeactivated()
    {
        answer.End();
        OnWindowDeactivated.Invoke();
    }

    /// <summary>
    /// The player has logged out, or another one has come in: the window forgets whatever of them would outlast
    /// <see cref="OnOpened"/>.
    /// </summary>
    public virtual void OnPlayerGone() { }

    /// <summary>Whether something is being played, or has ended so lately that the player still looks at it.</summary>
    protected bool IsWatched(bool isPlaying)
    {
        if (isPlaying) playedUntil = Clock.Now + LastLook;
        return Clock.Now < playedUntil;
    }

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
