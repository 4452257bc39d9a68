/*
 * Builds the widgets of a window out of nodes, pictures and texts. Each method makes a new widget,
 * adds the components and children it needs here, and keeps in the widget's properties those it
 * works with later. A starting value is set before the caller's handler is added. Loose puts the
 * result in the middle of its parent, from where the caller may chain Size, At or Stretch. Scroll
 * and List share Frame, which lays viewport, track and thumb around the content.
 */
namespace engine.build;

// What the player operates.
public static partial class Ui
{
    /// <summary>A slate button; its children are named "Image" and "Text".</summary>
    public static Button Button(string text, Action? click = null)
    {
        var button = new Button();
        button.Node.Add(new Image());
        button.Node.Add(new RowColumn { Gap = 9, Padding = new Padding(20, 0, 20, 0) });
        // Each assignment is an argument, too: the chained words return the type they were given,
        // so one object is both kept by the button and hung below it.
        button.Compose(
            button.Image = new Image { TakesClicks = false }.Size(24, 24).Named("Image").Show(false),
            button.Text = new Label { Text = text, Size = 16, Bold = true, Align = Edge.Centre }.Named("Text").Show(text != ""));
        // Only the height is fixed. The width is left to the row, so a longer text makes a wider
        // button.
        LayoutElement.Of(button).Height = 48;
        if (click != null) button.Clicked.Add(click);
        return button.Loose().Look("slate");
    }

    /// <summary>A square button with a picture such as "icons/gift".</summary>
    public static Button IconButton(string picture, Action? click = null)
    {
        // The empty text stays hidden. The padding has to go: 20 on either side would leave 8 of
        // the 48 units for a picture that is 24 wide.
        var button = Button("", click).Pad(0).Size(48, 48);
        button.Image!.SpriteName = picture;
        return button;
    }

    public static TextInput Input(string placeholder = "")
    {
        var input = new TextInput();
        input.Node.Add(new Image());
        // The margins of 14 and 4 leave 242 by 42 units for the text when the input has its usual
        // 270 by 50.
        var area = Box(
            input.Selection = new Image { Color = Palette.Current.Selection, TakesClicks = false }.Named("Selection").Show(false),
            input.Label = new Label { Size = 17 }.Named("Text").Stretch(),
            input.Placeholder = new Label { Text = placeholder, Size = 17, Color = Palette.Current.Hint }.Named("Placeholder").Stretch(),
            input.Caret = new Image { Color = Palette.Current.Caret, TakesClicks = false }.Named("Caret").Show(false))
            .Named("Area").Stretch(14, 4, 14, 4);
        // Cuts off what a long text has beyond the area.
        area.Add(new Mask());
        input.Compose(area);
        var element = LayoutElement.Of(input);
        (element.Width, element.Height) = (270, 50);
        return input.Loose();
    }

    /// <summary>A switch.</summary>
    public static Toggle Toggle(bool on = false, Action<bool>? changed = null)
    {
        var toggle = new Toggle();
        // No handler is there yet, so the starting value isn't reported as a change.
        toggle.SetSilently(on);
        if (changed != null) toggle.Changed.Add(changed);
        return toggle.Loose().Look("switch");
    }

    /// <summary>A toggle that looks like a tab; put several into one <see cref="ToggleGroup"/>.</summary>
    public static Toggle Tab(string text, ToggleGroup? together = null)
    {
        var tab = new Toggle();
        // Not seen, but it gives the tab a surface over its whole size, not just where the letters
        // are.
        tab.Node.Add(new Image { Color = Color.Clear });
        tab.Node.Add(new RowColumn { Padding = new Padding(22, 0, 22, 0) });
        tab.Compose(new Label { Text = text, Size = 17, Bold = true, Align = Edge.Centre, Color = Palette.Current.Tab }.Named("Text"));
        LayoutElement.Of(tab).Height = 44;
        tab.Together = together;
        return tab.Loose().Look("tab");
    }

    public static Slider Slider(float min = 0, float max = 1, Action<float>? changed = null)
    {
        var slider = new Slider { Min = min, Max = max };
        // Min and Max come first, so that the value starts at the lower end of the range asked
        // for.
        slider.SetSilently(min);
        if (changed != null) slider.Changed.Add(changed);
        return slider.Loose().Look("slider");
    }

    /// <summary>A slider that only shows how far something is.</summary>
    public static Slider Bar(float part = 0)
    {
        var bar = new Slider { Interactable = false };
        bar.SetSilently(part);
        return bar.Loose().Look("bar");
    }

    public static Dropdown Dropdown(params IEnumerable<Option> options)
    {
        var dropdown = new Dropdown();
        dropdown.Node.Add(new Image());
        // The arrow takes the units from 14 to 36, counted from the right edge. The text ends at
        // 44, which keeps 8 between them.
        dropdown.Compose(
            dropdown.Text = new Label { Size = 17 }.Named("Text").Stretch(14, 0, 44, 0),
            dropdown.Arrow = new Image("icons/down") { TakesClicks = false }.Named("Arrow").Size(22, 22).At(Edge.Right, 14));
        var element = LayoutElement.Of(dropdown);
        (element.Width, element.Height) = (270, 50);
        // Copied into a collection of its own, after the children that show the choice are in
        // place.
        dropdown.Options = [.. options];
        return dropdown.Loose();
    }

    /// <summary>Shows a part of the content, which is as high as it needs.</summary>
    public static ScrollView Scroll(Node content, bool horizontal = false) =>
        Frame(new ScrollView(), content, horizontal);

    /// <summary>A list of which only the visible rows exist.</summary>
    public static RecyclingList List(IListSource? source = null, float gap = 0)
    {
        // The content starts empty. The source is set last, when the list has its viewport and
        // content.
        var list = Frame(new RecyclingList { Gap = gap }, new Node("Content"), false);
        list.Source = source;
        return list;
    }

    /// <summary>
    /// Scrolls in one direction only. Returns the type it was given, so that List can go on with
    /// its own properties.
    /// </summary>
    private static T Frame<T>(T view, Node content, bool horizontal) where T : ScrollView
    {
        (view.Horizontal, view.Vertical) = (horizontal, !horizontal);
        var rect = content.Rect;
        (rect.FitWidth, rect.FitHeight) = (horizontal, !horizontal);
        // Along the scrolling the content is as long as it needs, across it as wide as the
        // viewport. It hangs from the upper left corner, and any place or size the caller gave it
        // is overwritten.
        rect.Place(horizontal ? Vector2.Zero : new Vector2(0, 1), horizontal ? new Vector2(0, 1) : Vector2.One, new Vector2(0, 1), default, default);

        // An empty picture, so that the view is dragged between its contents, too.
        view.Node.Add(new Image { Color = Color.Clear });
        view.Viewport = Box(content).Named("Viewport");
        view.Viewport.Add(new Mask());
        view.Content = content;
        view.Thumb = new Image { Color = Palette.Current.ScrollThumb, Corners = 4 }.Named("Thumb").Stretch();
        view.Thumb.Add(new ScrollThumb());
        var track = new Image { Color = Palette.Current.ScrollTrack, Corners = 4 }.Named("Track").Show(false);
        track.Compose(view.Thumb);
        // The track lies along the bottom or the right edge, 8 units thick. It covers that strip
        // of the viewport instead of narrowing it.
        if (horizontal) track.Rect.Place(Vector2.Zero, new Vector2(1, 0), new Vector2(0.5f, 0), default, new Vector2(0, 8));
        else track.Rect.Place(new Vector2(1, 0), Vector2.One, new Vector2(1, 0.5f), default, new Vector2(8, 0));
        view.Compose(view.Viewport, track);
        return view;
    }
}
