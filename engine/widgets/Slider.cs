namespace engine.widgets;

/// <summary>Chooses a number by moving a knob, or shows one as a bar.</summary>
public sealed class Slider : Widget, IDrag
{
    /// <summary>Stretched from the start to the value.</summary>
    public Node? Fill;

    /// <summary>Stands at the value; a bar has none.</summary>
    public Node? Knob;

    private float least, most = 1, value;
    private bool whole;
    private Tint tint;

    /// <summary>The value after clamping and rounding is another one.</summary>
    public Signal<float> Changed { get; } = new();

    public float Min
    {
        get => least;
        set
        {
            least = value;
            Value = this.value;
        }
    }

    public float Max
    {
        get => most;
        set
        {
            most = value;
            Value = this.value;
        }
    }

    /// <summary>Only whole numbers.</summary>
    public bool Whole
    {
        get => whole;
        set
        {
            whole = value;
            Value = this.value;
        }
    }

    public float Value
    {
        get => value;
        set => Set(value, true);
    }

    /// <summary>The value as a part of the way, 0 to 1.</summary>
    public float Part
    {
        get => most > least ? (value - least) / (most - least) : 0;
        set => Value = least + (most - least) * value;
    }

    public void SetSilently(float to) => Set(to, false);

    public override void OnPointerPress(PointerEvent e)
    {
        base.OnPointerPress(e);
        Follow(e);
    }

    public void OnDrag(PointerEvent e) => Follow(e);

    public override void OnKey(Key key)
    {
        if (!IsUsable) return;
        var step = whole ? 1 : (most - least) / 20;
        if (key is Key.Left or Key.Down) Value -= step;
        if (key is Key.Right or Key.Up) Value += step;
        if (key is Key.Home) Value = least;
        if (key is Key.End) Value = most;
    }

    protected override void Show(WidgetState state)
    {
        if (Knob?.Get<Graphic>() is { } knob)
            tint.Put(knob, state == WidgetState.Disabled ? Tint.Disabled : Color.White);
    }

    protected override void OnEnabled() => Arrange();

    private void Follow(PointerEvent e)
    {
        if (e.Button != 0 || Knob == null || !IsUsable) return;
        // The knob stays inside, so its middle has less way to go.
        var inset = Knob.Rect.Size.X / 2;
        var (from, to) = (Rect.Min.X + inset, Rect.Max.X - inset);
        if (to > from) Part = Math.Clamp((e.On(this).X - from) / (to - from), 0, 1);
    }

    private void Set(float to, bool tell)
    {
        if (whole) to = MathF.Round(to, MidpointRounding.AwayFromZero);
        to = MathF.Max(least, MathF.Min(most, to));
        if (to == value || float.IsNaN(to)) return;
        value = to;
        Arrange();
        if (tell) Changed.Invoke(to);
    }

    private void Arrange()
    {
        var part = Part;
        if (Fill != null) Fill.Rect.AnchorMax = new Vector2(part, 1);
        if (Knob == null) return;
        var at = new Vector2(part, 0.5f);
        (Knob.Rect.AnchorMin, Knob.Rect.AnchorMax, Knob.Rect.Pivot) = (at, at, at);
    }
}
