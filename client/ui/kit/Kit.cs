namespace client.ui.kit;

/// <summary>
/// The game's own words for building windows, beside the engine's: texts, grounds
/// and widgets that already look right.
/// </summary>
public static class Kit
{
    /// <summary>The radius of a card's corners, as a part of its width.</summary>
    public const float CardCorner = 0.08f;

    /// <summary>
    /// A heading in the display font: 46 for a window, 34 for a box, 27 for a tile, 22 for a part of a sheet.
    /// </summary>
    public static Label Title(string text = "", float size = 34) =>
        Text(text, size).Font(FontName.Title, size <= 22);

    /// <summary>A number that stands out: 46, 34, 26 or 21.</summary>
    public static Label Amount(string text = "", float size = 26) =>
        Text(text, size).Font(FontName.Amount).In(Look.Brass);

    /// <summary>Plain text of 16, or another size.</summary>
    public static Label Line(string text = "", float size = 16) => Text(text, size);

    /// <summary>A name or something else that leads a row.</summary>
    public static Label Strong(string text = "", float size = 18) => Text(text, size).Bold();

    /// <summary>A second line, or a caption.</summary>
    public static Label Note(string text = "", float size = 14) => Text(text, size).In(Look.Mist);

    public static Button BrassButton(string text = "", Action? click = null) =>
        Button(text, click).Look("brass");

    public static Button WineButton(string text = "", Action? click = null) =>
        Button(text, click).Look("wine");

    public static Button FlatButton(string text = "", Action? click = null) =>
        Button(text, click).Look("flat");

    /// <summary>The large button that a window is about: 56 high.</summary>
    public static Button MainButton(string text = "", Action? click = null)
    {
        var button = BrassButton(text, click).Size(0, 56).Pad(28, 0, 28, 0);
        button.Text!.Size = 18;
        return button;
    }

    /// <summary>A picture on nothing: for headers and edges.</summary>
    public static Button FlatIcon(string picture, Action? click = null)
    {
        var button = IconButton(picture, click).Look("flat");
        button.Image!.Size(28, 28);
        return button;
    }

    /// <summary>What lies behind a menu or a box, and closes it when clicked. Nobody sees it, so Tab passes it by.</summary>
    public static Image Beside(Action close)
    {
        var beside = Picture("").In(Color.Clear).Stretch().OnClick(close);
        beside.Node.Get<Button>()!.IsPart = true;
        return beside;
    }

    /// <summary>The ground of sheets and boxes, with its brass line.</summary>
    public static Image Plate(params ReadOnlySpan<Node> children) => Picture("plate", children);

    /// <summary>
    /// The sheet that small windows are laid out on: 600 high, in the middle of the room below the header,
    /// with a heading. Its content has a margin of 48 and fills what is left.
    /// </summary>
    public static Image Sheet(Label title, Node content, float width = 840) =>
        Plate(title.At(Edge.TopLeft, 48, 39), content.Stretch(48, 108, 48, 40)).Size(width, 600).At(Edge.Centre, 0, -20);

    /// <summary>A hollow with round corners, for numbers and strips.</summary>
    public static Image Well(params ReadOnlySpan<Node> children)
    {
        var well = Picture("", children).In(Look.Well);
        well.Corners = 9;
        return well;
    }

    /// <summary>A dark pill with things side by side, as for bets and pots.</summary>
    public static Image Pill(params ReadOnlySpan<Node> children)
    {
        var pill = Picture("pill", children);
        pill.Node.Add(new RowColumn { Gap = 7, Padding = new Padding(6, 0, 14, 0) });
        return pill;
    }

    /// <summary>A thin line across a column that fills its children out.</summary>
    public static Image Rule() => Picture("").In("#225361").Size(0, 1);

    /// <summary>The brass line with a blossom in its middle, between two groups.</summary>
    public static Node Flourish(float width) =>
        Row(12, Hair(), Picture("icons/blossom").In(Look.BrassLine).Size(16, 16), Hair()).Size(width, 32);

    /// <summary>A caption above anything: fields, drop-down lists, sliders.</summary>
    public static Node Captioned(Label caption, Node content) =>
        Column(8, caption.Bold().In(Look.Mist), content).Fill().Loose();

    /// <summary>A line with its switch at the right, 58 high.</summary>
    public static Node SwitchLine(Label text, Toggle toggle, float width = 372) =>
        Row(12, text.Switching(toggle), Space(), toggle).Size(width, 58);

    /// <summary>A paragraph, at most 640 wide, that can be read at ease.</summary>
    public static Label Paragraph(string text = "", float width = 640)
    {
        var label = Text(text, 17).Wrap(width).Align(Edge.TopLeft);
        label.LineSpacing = 26 / label.LineHeight;
        return label;
    }

    /// <summary>What an empty list says, with the blossom above it.</summary>
    public static Node EmptyNote(Label text, Node? button = null) => Column(18,
        Picture("icons/blossom").In(Look.Ivory.WithAlpha(0.3f)).Size(72, 72), text.In(Look.Mist), button!).Align(Edge.Centre).Loose();

    /// <summary>The same for a list that lies on the wall, whose flowers would grow through the words.</summary>
    public static Node EmptyPlate(Label text, Node? button = null)
    {
        var plate = Plate(EmptyNote(text, button));
        plate.Node.Add(new RowColumn { Padding = new Padding(64, 44, 64, 44) });
        return plate.Node;
    }

    /// <summary>An amount of chips with a small chip before it.</summary>
    public static MoneyLabel Money(double value = 0, float size = 26)
    {
        var label = new MoneyLabel().Built();
        label.Number.Size = size;
        label.Chip.Size(size * 1.08f, size * 1.08f);
        label.Value = value;
        return label.Loose();
    }

    /// <summary>A player's round picture, so many units wide.</summary>
    public static Portrait Face(string picture = "faces/nobody", float size = 48)
    {
        var face = new Portrait().Built();
        face.Picture = picture;
        return face.Size(size, size);
    }

    /// <summary>
    /// A playing card: suit in the upper four bits, rank 2 to 14 in the lower ones; face down without one.
    /// </summary>
    public static PlayingCard Card(int card = PlayingCard.Hidden, float width = 100) =>
        new PlayingCard { Card = card }.Size(width, width * 1.4f);

    /// <summary>Lies behind a card of that width while the card is faint.</summary>
    public static Image CardShade(float width = 100) => new Image { Corners = width * CardCorner, TakesClicks = false }
        .In(Look.CardShade).Named("Shade").Size(width, width * 1.4f).At(Edge.Centre).Show(false);

    /// <summary>A field with its caption above.</summary>
    public static Field Field(string caption = "", string placeholder = "", float width = 372)
    {
        var field = new Field().Built();
        (field.Caption.Text, field.Input.Placeholder!.Text) = (caption, placeholder);
        return field.Size(width, 0);
    }

    private static Node Hair() =>
        Box(Picture("").In(Look.BrassLine.WithAlpha(0.5f)).Size(0, 1).Stretch(0, 15, 0, 16)).Grow();
}
