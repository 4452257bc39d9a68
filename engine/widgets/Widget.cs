using System.Text;

namespace engine.widgets;

/// <summary>Something the player can operate, while it and every group around it allow that.</summary>
public abstract class Widget : Component, ISelect, IKeys, IMoves, IPointerEnter, IPointerLeave, IPointerPress, IPointerRelease
{
    // A shorter wait is over before anybody could see it.
    private const float SeenWait = 0.3f;

    private bool over, pressed, focused;
    private double busySince;
    private WidgetState? shown;
    private Image? ring;

    /// <summary>Its own switch; the groups around it have one, too.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>
    /// What it was last used for, while that goes on and keeps it from being used
    /// again. Hiding it ends that, too.
    /// </summary>
    public object? BusyWith
    {
        get;
        set
        {
            field = value;
            busySince = Clock.Now;
        }
    }

    /// <summary>Whether the player can operate it now.</summary>
    public bool IsUsable => BusyWith == null && IsOpen;

    private bool IsOpen
    {
        get
        {
            if (!Interactable) return false;
            for (var node = Node; node != null; node = node.Parent)
                if (node.Veil is { Interactable: false, Enabled: true }) return false;
            return true;
        }
    }

    public WidgetState State =>
        !IsOpen || BusyWith != null && Clock.Now - busySince > SeenWait ? WidgetState.Disabled
        : pressed ? WidgetState.Pressed
        : over ? WidgetState.Hover
        : WidgetState.Rest;

    public bool HasFocus => focused;

    /// <summary>Whether Tab stops here.</summary>
    public virtual bool TakesFocus => IsUsable && !IsPart;

    /// <summary>It belongs to another widget, which has the keyboard for both.</summary>
    public bool IsPart { get; set; }

    /// <summary>Whether a ring shows that the focus came with the Tab key.</summary>
    protected virtual bool ShowsRing => true;

    /// <summary>Draws itself for a state; called when that has changed.</summary>
    protected virtual void Show(WidgetState state) { }

    /// <summary>Shows the state again, because the looks themselves changed.</summary>
    protected void ShowAgain() => shown = null;

    public virtual void Move()
    {
        var state = State;
        if (state != shown)
        {
            shown = state;
            Show(state);
        }
        ShowRing(focused && ShowsRing && Focus.ByKeys);
    }

    public virtual void OnPointerEnter(PointerEvent e) => over = true;
    public virtual void OnPointerLeave(PointerEvent e) => over = false;

    public virtual void OnPointerPress(PointerEvent e)
    {
        if (e.Button == 0) pressed = true;
    }

    public virtual void OnPointerRelease(PointerEvent e)
    {
        if (e.Button == 0) pressed = false;
    }

    public virtual void OnSelect() => focused = true;
    public virtual void OnDeselect() => focused = false;
    public virtual void OnKey(Key key) { }
    public virtual void OnLetter(Rune letter) { }

    /// <summary>Enter or Space, pressed while the ring shows who is meant.</summary>
    protected bool IsActivation(Key key) =>
        Focus.ByKeys && IsUsable && key is Key.Enter or Key.PadEnter or Key.Space;

    protected override void OnDisabled()
    {
        over = pressed = focused = false;
        BusyWith = null;
        shown = null;
        Focus.Leave(Node);
    }

    private void ShowRing(bool on)
    {
        if (ring == null)
        {
            if (!on) return;
            ring = new Image("focus-ring") { TakesClicks = false }.Named("Focus").Stretch().Apart();
            ring.Node.SetParent(Node);
        }
        if (ring.Node.Active != on) ring.Node.Active = on;
    }
}
