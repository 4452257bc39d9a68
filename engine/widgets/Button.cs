namespace engine.widgets;

/// <summary>
/// Does something when it is pressed and released. With a look it swaps its picture, without one it tints it.
/// </summary>
public sealed class Button : Widget, IPointerClick, IMeaning
{
    private const float PressedShift = 2;

    // A hand that rests on the keys is faster than one that moves a pointer.
    private const double Glance = 0.5;

    private static readonly Color hoverTint = new(0.9f, 0.9f, 0.9f), pressedTint = new(0.75f, 0.75f, 0.75f), disabledTint = Tint.Disabled;

    /// <summary>The text on it, if any.</summary>
    public Label? Text;

    /// <summary>The picture on it; seen as soon as it has a sprite.</summary>
    public Image? Image;

    private string look = "";
    private Color? given;
    private bool hadImage, hadText;
    private Tint tint;

    // What it says, since when nobody has tried to press that, and what it said when it was pressed last.
    private object? said, pressed;
    private double since;
    private long cameIn;

    public Signal Clicked { get; } = new();

    /// <summary>It takes the clicks for something that is no button to the eye, and doesn't sound like one.</summary>
    public bool IsQuiet { get; set; }

    /// <summary>What a press is about, when its caption may change without that.</summary>
    public object? Purpose { get; set; }

    /// <summary>The name of a <see cref="ButtonLook"/>; none tints the picture that is there.</summary>
    public string Look
    {
        get => look;
        set
        {
            if (value != "") ButtonLook.Get(value);
            look = value;
            ShowAgain();
        }
    }

    /// <summary>The player knows what it does, so that a key counts: what it says has been pressed before, or could be read.</summary>
    public bool IsKnown
    {
        get
        {
            FollowMeaning();
            return said != null && Equals(said, pressed) || Clock.RealNow - since >= Glance;
        }
    }

    private object? Meaning => Purpose ?? (Text?.Text is { Length: > 0 } caption ? caption : Image?.SpriteName);

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == 0 && IsUsable) Press();
    }

    public override void OnKey(Key key)
    {
        if (IsActivation(key)) PressByKey();
    }

    /// <summary>
    /// For a key that belongs to it without the focus, too. Like a click, one that comes just after the button has come or
    /// changed was meant for what was there before. Whoever goes on pressing in vain hasn't looked yet.
    /// </summary>
    public void PressByKey()
    {
        if (IsUsable && IsKnown) Press();
        else since = Math.Max(since, Clock.RealNow);
    }

    /// <summary>What it would act on has only just come, and takes so many seconds to see: until then a key was meant for something else.</summary>
    public void Renew(double seconds)
    {
        FollowMeaning();
        (pressed, since) = (null, Clock.RealNow + seconds - Glance);
    }

    object? IMeaning.MeaningAt(Vector2 pixel) => Meaning;

    double IMeaning.Since => App.Current.SeenSince(cameIn);

    public override void Move()
    {
        // Empty parts take no room beside each other.
        Follow(Image, Image?.Sprite != null, ref hadImage);
        Follow(Text, Text?.Text is { Length: > 0 }, ref hadText);
        FollowMeaning();
        base.Move();
    }

    protected override void OnEnabled() => (pressed, since, cameIn) = (null, Clock.RealNow, Clock.Frame);

    protected override void Show(WidgetState state)
    {
        if (look == "")
        {
            if (Node.Get<Graphic>() is { } picture) tint.Put(picture, TintOf(state));
            return;
        }
        var looks = ButtonLook.Get(look);
        if (Node.Get<Image>() is { } ground)
        {
            var name = looks.Picture(state);
            ground.SpriteName = name;
            ground.Color = name == null ? Color.Clear : Color.White;
        }
        var colour = state == WidgetState.Disabled ? looks.DisabledText : looks.Text;
        Colour(Text, colour);
        Colour(Image, colour);
        given = colour;
        if (Node.Get<LayoutGroup>() is { } group)
            group.Shift = state == WidgetState.Pressed ? PressedShift : 0;
    }

    private void FollowMeaning()
    {
        if (Equals(said, Meaning)) return;
        (said, since) = (Meaning, Clock.RealNow);
    }

    private void Press()
    {
        pressed = Meaning;
        if (IsQuiet) Clicked.Invoke();
        else Mixer.Main.Press(Clicked);
    }

    // A colour that the window chose itself stays.
    private void Colour(Graphic? part, Color colour)
    {
        if (part != null && (part.Color == given || part.Color == Color.White && given == null))
            part.Color = colour;
    }

    private static Color TintOf(WidgetState state) => state switch
    {
        WidgetState.Hover => hoverTint,
        WidgetState.Pressed => pressedTint,
        WidgetState.Disabled => disabledTint,
        _ => Color.White,
    };

    private static void Follow(Graphic? part, bool filled, ref bool was)
    {
        if (part == null || filled == was) return;
        was = filled;
        part.Node.Active = filled;
    }
}
