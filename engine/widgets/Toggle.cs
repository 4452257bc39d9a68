namespace engine.widgets;

/// <summary>A switch. Whoever wants other looks derives from it and overrides <see cref="ShowValue"/>.</summary>
public class Toggle : Widget, IPointerClick
{
    private const float FadeTime = 0.1f;

    /// <summary>Seen only while it is on.</summary>
    public Graphic? Mark;

    /// <summary>Seen only while it is off.</summary>
    public Graphic? OffMark;

    /// <summary>Pictures of the ground while it is off; none draws nothing.</summary>
    internal string? RestName, HoverName;

    private bool isOn;
    private ToggleGroup? together;
    private Tint groundTint, markTint;

    /// <summary>The value has really changed, by the player or by code.</summary>
    public Signal<bool> Changed { get; } = new();

    public ToggleWay Way { get; set; } = ToggleWay.Fade;

    public bool IsOn
    {
        get => isOn;
        set => Set(value, true);
    }

    /// <summary>At most one of its toggles is on.</summary>
    public ToggleGroup? Together
    {
        get => together;
        set
        {
            together?.Leave(this);
            together = value;
            together?.Join(this);
        }
    }

    public void SetSilently(bool on) => Set(on, false);

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == 0) Switch();
    }

    public override void OnKey(Key key)
    {
        if (IsActivation(key)) Switch();
    }

    /// <summary>Shows the value, at once or fading.</summary>
    protected virtual void ShowValue(bool on, bool atOnce)
    {
        var seconds = atOnce || Way == ToggleWay.None ? 0 : FadeTime;
        Mark?.Fade(on ? 1 : 0, seconds);
        OffMark?.Fade(on ? 0 : 1, seconds);
        ShowAgain();
    }

    protected override void Show(WidgetState state)
    {
        var colour = state == WidgetState.Disabled ? Tint.Disabled : Color.White;
        if (HoverName != null && Node.Get<Image>() is { } plain)
        {
            var name = state is WidgetState.Hover or WidgetState.Pressed && !isOn ? HoverName : RestName;
            plain.SpriteName = name;
            plain.Color = name == null ? Color.Clear : Color.White;
            if (Node.Below<Label>() is { } text)
                text.Color = state == WidgetState.Disabled ? Palette.Current.DisabledTab
                    : isOn || name != null ? Palette.Current.Text : Palette.Current.Tab;
        }
        else if (Node.Get<Graphic>() is { } ground) groundTint.Put(ground, colour);
        if (Mark != null) markTint.Put(Mark, colour);
    }

    // A copy is no member yet.
    protected override void OnCreated() => together?.Join(this);

    protected override void OnEnabled() => ShowValue(isOn, true);

    private void Switch()
    {
        if (!IsUsable || isOn && together != null) return;
        IsOn = !isOn;
    }

    private void Set(bool on, bool tell)
    {
        if (isOn == on) return;
        if (on) together?.TurnOff(this, tell);
        isOn = on;
        if (Node.ActiveInScene) ShowValue(on, !tell);
        if (tell) Changed.Invoke(on);
    }
}
