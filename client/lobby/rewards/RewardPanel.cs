using client.shell.behaviours;
using client.shell.utils;
using core.models.players;

namespace client.lobby.rewards;

/// <summary>
/// A plate over a dimmed game that tells what the player has won. Escape, Enter and any change of window close it, and notices wait
/// for it. Nothing of it is built before it is first shown.
/// </summary>
public abstract class RewardPanel<T> : Singleton<T>, IReward where T : RewardPanel<T>
{
    protected const float Width = 720;

    private const float GrowTime = 0.14f, SmallAtFirst = 0.96f, ReadingTime = 1.5f;

    private readonly Group look = new();
    private Image? plate;
    private Button? closing;
    private Action? due;

    // What is shown came by itself, at a moment that suited.
    private Action? news;
    private double shownSince;
    private bool tableWasAsking;

    /// <summary>The dimmer and the plate; none until the panel is first shown.</summary>
    public Node? Content { get; private set; }

    /// <summary>Petals, on panels that drop them.</summary>
    public Node? ParticleEffect { get; private set; }

    public bool IsShowing { get; private set; }

    public virtual bool IsExpected => IsShowing || due != null;

    protected AudioSource Audio { get; } = new();

    /// <summary>A round is still being shown: news of it waits in <see cref="Held"/>.</summary>
    protected bool Holds { get; private set; }

    protected Action? Held { get; set; }

    protected Subscriptions Heard { get; } = new();

    public virtual void Hide()
    {
        IsShowing = false;
        news = null;
        Content?.Show(false);
        ShortcutManager.instance?.OnEscDown.RemoveAction(Hide);
        ShortcutManager.instance?.OnEnterDown.RemoveAction(Hide);
    }

    /// <summary>Shows what waits for its moment; false when there was nothing.</summary>
    public bool ShowDue()
    {
        if (due is not { } show) return false;
        due = null;
        show();
        news = show;
        return true;
    }

    /// <summary>A round begins: what is held is dropped, and news from now on is held.</summary>
    public void DisableAutoShow() => (Held, Holds) = (null, true);

    /// <summary>The same, but what is held stays.</summary>
    public void Hold() => Holds = true;

    /// <summary>Drops what is held; news is shown as it comes again.</summary>
    public void EnableAutoShow() => (Held, Holds) = (null, false);

    /// <summary>The round has been shown: what was held comes now.</summary>
    public void EnableAutoShowAndDisplay()
    {
        var held = Held;
        EnableAutoShow();
        if (held != null) ShowInTime(held);
    }

    protected void ShowOrHold(Action show)
    {
        if (Holds) Held = show;
        else ShowInTime(show);
    }

    // What happened while the player was away comes at the login, and before the lobby.
    private bool HasPlace => WindowManager.Instance is { HoldsNotices: false, HasPopup: false, CurrentWindow: not (null or { ID: WindowID.Login }) } windows
        && (IsShowing || windows.Reward == null);

    /// <summary>Shows it as soon as nothing else must be seen, over whichever window is there then.</summary>
    protected void ShowInTime(Action show)
    {
        var isWaiting = due != null;
        due = show;
        if (!isWaiting) this.WaitFor(() => HasPlace, () => ShowDue());
    }

    /// <summary>What a player has won is nobody else's business.</summary>
    public virtual void OnPlayerGone(Message message)
    {
        due = null;
        if (IsShowing) MakeWay();
    }

    /// <summary>What stands on the plate, from the top down.</summary>
    protected abstract Node[] BuildParts();

    /// <summary>Shows the plate; it grows a little while it appears. Call it before anything on the plate is filled.</summary>
    protected void Open()
    {
        shownSince = Clock.Now;
        if (Content == null) BuildContent();
        // The second half of a double click puts away nothing that has only just come.
        closing!.Purpose = shownSince;
        if (IsShowing) return;
        IsShowing = true;
        Content!.Show();
        ShortcutManager.instance?.OnEscDown.AddAction(Hide, removeAfterInvoke: true);
        ShortcutManager.instance?.OnEnterDown.AddAction(Hide, removeAfterInvoke: true);
        Tween.Run(this, GrowTime, part =>
        {
            look.Alpha = part;
            var size = float.Lerp(SmallAtFirst, 1, part);
            plate!.Node.Scale = new Vector3(size, size, 1);
        }, Ease.Out, realTime: true);
    }

    /// <summary>Petals fall between the dimmer and the plate for as long as the panel is shown.</summary>
    protected void DropPetals()
    {
        if (ParticleEffect != null) return;
        var petals = new UIParticles
        {
            Prototype = () => new Image("petal") { TakesClicks = false }.In(Look.Brass).Size(44, 44),
            Type = ParticleType.Snow,
            Count = 40,
            MinSpeed = 130,
            MaxSpeed = 220,
            MinSize = 0.6f,
            LifeTime = 6,
            EmissionSpeed = 0.15f,
        };
        petals.Stretch().Rect.SetInset(Edge.Top, -20, 0);
        Content!.Holding(petals);
        ParticleEffect = petals.Node;
        ParticleEffect.Index = 1;
    }

    /// <summary>The brass button that closes the panel.</summary>
    protected Button ClosingButton(string key) => closing = Kit.MainButton("…", Hide).Key("generic", key).Size(240, 56).Named("Close");

    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.Rewards });
        Node.Add(Audio);
    }

    protected override void OnStarted()
    {
        WindowManager.Instance.OnBeforeWindowChange += WindowChangeEvent;
        WindowManager.Instance.Rewards.Add(this);
        Heard.Add(PlayerCallbacks.SELF_GONE, OnPlayerGone);
    }

    protected override void OnFrame()
    {
        var asking = WindowManager.instance?.CurrentWindow is { IsUrgent: true };
        if (IsShowing && asking && !tableWasAsking) GiveWay();
        tableWasAsking = asking;
    }

    /// <summary>Another window comes.</summary>
    protected virtual void MakeWay() => Hide();

    // A poker table doesn't wait for the player, and a window may open by itself. What there was no time to read is told again afterwards.
    private void GiveWay()
    {
        var unread = Clock.Now - shownSince < ReadingTime ? news : null;
        MakeWay();
        if (unread != null && !IsExpected) ShowInTime(unread);
    }

    private void WindowChangeEvent(Window? from, Window to)
    {
        if (IsShowing) GiveWay();
    }

    private void BuildContent()
    {
        // A notice has room below it at the roulette table, and above it at a machine.
        plate = Kit.Plate(BuildParts()).Size(Width, 0).At(Edge.Centre, 0, 26).Named("Plate");
        plate.Node.Add(new RowColumn { Vertical = true, Gap = 20, Padding = new Padding(32, 36, 32, 36) });
        plate.Node.Add(look);
        Compose(Content = Box(Picture("").In(Look.Dimmer).Stretch().Named("Dimmer"), plate).Named("Content"));
    }
}
