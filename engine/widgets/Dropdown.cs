namespace engine.widgets;

/// <summary>Chooses one of several options from a list that drops down.</summary>
public sealed class Dropdown : Widget, IPointerClick
{
    private const float RowHeight = 44, Border = 5, Gap = 6;
    private const int MostRows = 7;

    /// <summary>Shows what is chosen.</summary>
    public Label? Text;

    public Image? Arrow;

    private List<Option> options = [];
    private int value = -1;
    private Node? sheet;

    // Where the field was when its list opened.
    private Vector3 place;

    /// <summary>Another option is chosen, by the player or by code; -1 is none.</summary>
    public Signal<int> Changed { get; } = new();

    /// <summary>New options choose the first one without a word.</summary>
    public IReadOnlyList<Option> Options
    {
        get => options;
        set
        {
            options = [.. value];
            Close();
            SetSilently(0);
            ShowValue();
        }
    }

    /// <summary>The number of the chosen option, -1 for none.</summary>
    public int Value
    {
        get => value;
        set => Set(value, true);
    }

    public Option? Chosen => value >= 0 && value < options.Count ? options[value] : null;

    public bool IsOpen => sheet.Exists();

    protected override bool ShowsRing => false;

    public void SetSilently(int to) => Set(to, false);

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button != 0 || !IsUsable) return;
        if (IsOpen) Close();
        else Open();
    }

    public override void OnKey(Key key)
    {
        if (!IsUsable) return;
        // Tab leads on right after this.
        if (key is Key.Escape or Key.Tab) Close();
        else if (key == Key.Up && value > 0) Value--;
        else if (key == Key.Down && value < options.Count - 1) Value++;
        else if (IsActivation(key) && !IsOpen) Open();
        else if (key is Key.Enter or Key.PadEnter) Close();
    }

    public override void OnSelect()
    {
        base.OnSelect();
        ShowAgain();
    }

    public override void OnDeselect()
    {
        base.OnDeselect();
        ShowAgain();
    }

    public override void Move()
    {
        base.Move();
        if (IsOpen && Corner != place) Close();
    }

    public void Open()
    {
        if (IsOpen || options.Count == 0) return;
        var list = Ui.Column(0, [.. options.Select(Row)]);
        list.Get<RowColumn>()!.Stretch = true;
        var height = Math.Min(options.Count, MostRows) * RowHeight;
        var frame = new Image { Color = Palette.Current.ListEdge, Corners = 9 }.Named("List");
        var scroll = Ui.Scroll(list).Stretch(Border, Border, Border, Border);
        frame.Compose(new Image { Color = Palette.Current.List, Corners = 8 }.Named("Ground").Stretch(1, 1, 1, 1), scroll);

        // The list lies over everything; a press beside it closes it.
        var cover = new Image { Color = Color.Clear }.Named("Cover").Stretch();
        cover.Node.Add(new PointerTriggers()).Add(PointerKind.Press, _ => Close());
        var canvas = Ui.Canvas(int.MaxValue, cover, frame).Named("Dropdown");
        sheet = canvas;
        Scenes.Add(canvas);
        place = Corner;
        PutFrame(frame.Rect, height + 2 * Border);
        Scenes.Changed();
        ShowAgain();
        // The chosen one in the middle.
        scroll.Offset = new Vector2(0, (value + 0.5f) * RowHeight - height / 2);
    }

    public void Close()
    {
        if (sheet.Exists()) sheet.Destroy();
        sheet = null;
        ShowAgain();
    }

    protected override void Show(WidgetState state)
    {
        if (Node.Get<Image>() is { } ground)
            ground.SpriteName = state == WidgetState.Disabled ? "field-disabled"
                : IsOpen || HasFocus && Focus.ByKeys ? "field-focus"
                : state == WidgetState.Hover ? "field-hover" : "field-rest";
        if (Arrow != null) Arrow.SpriteName = IsOpen ? "icons/up" : "icons/down";
        if (Text != null) Text.Color = state == WidgetState.Disabled ? Palette.Current.DisabledText : Palette.Current.Text;
    }

    protected override void OnCreated() => ShowValue();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    private Vector3 Corner
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            Rect.Corners(corners);
            return corners[0];
        }
    }

    private Node Row(Option option, int number)
    {
        var chosen = number == value;
        var row = Ui.Button(option.Text, () => Choose(number)).Look("flat").Size(0, RowHeight);
        row.IsPart = true;
        row.Text!.Color = chosen ? Palette.Current.Chosen : Palette.Current.Text;
        row.Text.Bold = chosen;
        row.Text.Size = 17;
        if (chosen)
            row.Compose(new Image("icons/check") { Color = row.Text.Color, TakesClicks = false }.Named("Check").Size(20, 20)
                .At(Edge.Right, 12).Apart());
        if (option.Picture != null) row.Image!.Sprite = option.Picture;
        row.Node.Get<LayoutGroup>()!.Align = Edge.Left;
        row.Node.Get<LayoutGroup>()!.Padding = new Padding(12, 0, 12, 0);
        return row;
    }

    private void Choose(int number)
    {
        Close();
        Focus.Set(this);
        Value = number;
    }

    // Below the field, or above it where there is no room.
    private void PutFrame(Rect frame, float height)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.Corners(corners);
        var top = corners[0].Y - Gap;
        if (top - height < 0 && corners[1].Y + Gap + height <= Screen.Units.Y)
            top = corners[1].Y + Gap + height;
        frame.Place(default, default, new Vector2(0, 1), new Vector2(corners[0].X, top), new Vector2(corners[2].X - corners[0].X, height));
    }

    private void Set(int to, bool tell)
    {
        to = Math.Clamp(to, -1, options.Count - 1);
        if (to == value) return;
        value = to;
        ShowValue();
        if (IsOpen)
        {
            Close();
            Open();
        }
        if (tell) Changed.Invoke(to);
    }

    private void ShowValue()
    {
        if (Text != null) Text.Text = Chosen?.Text ?? "";
    }
}
