/*
 * Shows buttons, switches, tabs, sliders, timers and badges, some of them live and others fixed in
 * one state. Build fills a six-column grid from the iterators States and Icons, each of which
 * yields one row, and then the column of other widgets. Live widgets report through the label
 * Said, and OnFrame moves the progress bar. States that need a pointer or the focus are imitated
 * with plain images by Still and Focused.
 */
using static gallery.Parts;

namespace gallery.pages;

/// <summary>What the player presses, switches and slides. The first column works, the others show each state.</summary>
public sealed class WidgetsPage : Component
{
    public Label Said = null!;
    public Slider Progress = null!;

    protected override void Build() => Compose(Sheet(32,
        Column(20,
            Section("Buttons", Grid(6, 92, 48, 10, [
                Parts.Caption(""), Head("rest"), Head("hover"), Head("pressed"), Head("focus"), Head("disabled"),
                .. States("Brass", "brass", "Join"), .. States("Slate", "slate", "Details"), .. States("Flat", "flat", "Later"),
                .. States("Wine", "wine", "Fold"), .. Icons()]).Align(Edge.TopLeft).Size(602, 340)),
            Said = Line("Press something.").Size(400, 24))
            .Align(Edge.TopLeft).Size(602, 0),
        Column(22,
            Section("Switches", Row(10, Toggle(false, Say), Toggle(true, Say), Picture("switch-on", Picture("focus-ring").Stretch()).Size(56, 32),
                Locked(true), Locked(false)).Loosely()),
            Section("Tabs", Tabs("Details", "Players", "Blinds")),
            Section("Sortable captions", Row(18, Caption("Start", "icons/down"), Caption("Buy-in", "icons/up"), Parts.Caption("Players")).Loosely()),
            Section("Sliders",
                Slider(0, 100, value => Said.Text = $"{value:0}").Size(280, 28),
                Half(Slider()).Size(280, 28),
                Progress = Bar(0.45f).Size(270, 14)),
            Section("Timers and badges",
                Row(14, Timer(0.7f, Brass), Timer(0.4f, Color.Hex("FF9C8C")), Badge("4"), Badge("12"), new WaitingSign().Size(44, 44)).Loosely()))
            .Align(Edge.TopLeft).Size(322, 0)));

    /// <summary>
    /// The remainder keeps the part below 1 and starts the bar again: at 10 the quotient is 1.25
    /// and the bar shows 0.25. The 0.45 given in Build is soon overwritten.
    /// </summary>
    protected override void OnFrame() => Progress.Part = (float)(Clock.Now / 8 % 1);

    /// <summary>
    /// Must yield exactly six nodes, in the order of the headings: caption, live button, hover,
    /// pressed, focus, disabled. One more or fewer would shift all the rows after it. The press
    /// handler reads Said only when it runs, as the label is assigned after the grid is built.
    /// </summary>
    private IEnumerable<Node> States(string caption, string look, string text)
    {
        yield return Parts.Caption(caption);
        yield return Button(text, () => Said.Text = caption + " was pressed.").Look(look);
        yield return Still(look, "hover", text);
        yield return Still(look, "pressed", text);
        yield return Focused(Still(look, "rest", text));
        yield return Locked(Button(text).Look(look));
    }

    private IEnumerable<Node> Icons()
    {
        yield return Parts.Caption("Icon");
        // The box fills the 92 by 48 cell, so the button inside can stay square.
        yield return Box(IconButton("icons/gift", () => Said.Text = "A gift!"));
        foreach (var state in new[] { "hover", "pressed" })
            yield return Box(Still("slate", state, "").Size(48, 48));
        yield return Box(Focused(Still("slate", "rest", "")).Size(48, 48));
        yield return Box(Locked(IconButton("icons/gift")));
    }

    /// <summary>A state that otherwise only the pointer brings about.</summary>
    private static Image Still(string look, string state, string text)
    {
        var kind = ButtonLook.Get(look);
        // A state without a picture gives null, and the image is then made fully clear while its
        // text still shows. Any state but hover and pressed counts as rest.
        var name = state switch { "hover" => kind.Hover, "pressed" => kind.Pressed, _ => kind.Rest };
        // A pressed face sinks by 2. The icon is moved by that much directly; the label gets twice
        // as much, 4, as an inset on one side, which moves its centred text by half of it.
        var down = state == "pressed" ? 2 : 0;
        return new Image(name ?? "") { Color = name == null ? Color.Clear : Color.White }.With(text == ""
            ? new Image("icons/gift") { Color = kind.Text }.Size(24, 24).At(Edge.Centre, 0, -down)
            : new Label(text) { Size = 16, Bold = true, Color = kind.Text, Align = Edge.Centre }.Stretch(0, down * 2));
    }

    private static Image Focused(Image button) => button.With(new Image("focus-ring").Stretch());

    /// <summary>
    /// Returns the widget in its own type, so a locked button can still go where a button is
    /// expected.
    /// </summary>
    private static T Locked<T>(T widget) where T : Widget
    {
        widget.Interactable = false;
        return widget;
    }

    private static Toggle Locked(bool on) => Locked(Toggle(on));

    private static Slider Half(Slider slider)
    {
        slider.Value = 0.6f;
        return Locked(slider);
    }

    private static Node Caption(string text, string arrow) =>
        Row(4, new Label(text) { Size = 15, Bold = true, Color = Brass }.Loosely(), new Image(arrow) { Color = Brass }.Size(18, 18)).Loosely();

    /// <summary>
    /// The part runs from 0 to 1 and scales the bar over its track: 0.7 gives 54.6 of 78.
    /// </summary>
    private static Node Timer(float part, Color color) =>
        new Image { Color = Color.Hex("061318"), Corners = 4 }.Size(78, 7)
            .With(new Image { Color = color, Corners = 4 }.Size(78 * part, 7).At(Edge.Left));

    /// <summary>
    /// One character makes a badge as wide as it is high, 22, and each further one adds 6: "12" is
    /// 28 wide.
    /// </summary>
    private static Node Badge(string text) =>
        Picture("badge", new Label(text) { Size = 14, Bold = true, Color = Ink, Align = Edge.Centre }.Stretch()).Size(22 + 6 * (text.Length - 1), 22);

    private static Node Head(string text) =>
        new Label(text) { Size = 14, Color = Faint, Align = Edge.Centre };

    private static Node Tabs(params string[] names)
    {
        // All tabs share this group, which ties their toggles together.
        var together = new ToggleGroup();
        var row = Row(2, [.. names.Select(name => (Node)Tab(name, together))]).Pad(4).Stretch();
        // Needs at least one name, since the first tab is switched on without a check.
        row.Children[0].Get<Toggle>()!.IsOn = true;
        return Picture("tabs-well", row).Size(290, 52);
    }

    private void Say(bool on) => Said.Text = on ? "On." : "Off.";
}
