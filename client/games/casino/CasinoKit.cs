namespace client.games.casino;

/// <summary>The large controls of roulette and the machines.</summary>
public static class CasinoKit
{
    /// <summary>The height of every button here.</summary>
    public const float Side = 72;

    /// <summary>A square button with a picture.</summary>
    public static Button BigIcon(string picture, Action? click = null)
    {
        var button = IconButton(picture, click).Size(Side, Side);
        button.Image!.Size(38, 38);
        return button;
    }

    /// <summary>A small brass picture above its caption; the text comes with <c>Key</c>.</summary>
    public static Button CaptionedIcon(string picture, Action? click = null)
    {
        var button = Button("…", click).Icon(picture).Size(0, Side).Pad(18, 0, 18, 0);
        var parts = button.Node.Get<RowColumn>()!;
        parts.Vertical = true;
        parts.Gap = 4;
        button.Image!.Size(28, 28).In(Look.Brass);
        button.Text!.Size = 15;
        return button;
    }

    /// <summary>A button whose text breaks into lines.</summary>
    public static Button BigButton(float width, Action? click = null)
    {
        var button = Button("…", click).Size(width, Side).Pad(6, 0, 6, 0);
        button.Text!.Wrap(width - 12);
        return button;
    }

    /// <summary>The brass button that a round begins with.</summary>
    public static Button PlayButton(float width, Action? click = null)
    {
        var button = Kit.BrassButton("…", click).Size(width, Side).Pad(0, 4, 0, 0);
        button.Text!.Font(FontName.Amount).Size = 38;
        return button;
    }

    /// <summary>The number of a <see cref="Captioned"/> place.</summary>
    public static Label Figure()
    {
        var figure = Kit.Amount("0", 32).In(Look.Ivory).Align(Edge.Centre);
        figure.Node.Add(new WholeFigure());
        return figure;
    }

    /// <summary>A number, or a stepper, below its caption.</summary>
    public static Node Captioned(Label caption, Node content) =>
        Column(4, caption, content).Align(Edge.Centre).Loose();

    /// <summary>A number between minus and plus, which keep away from those of the next one.</summary>
    public static Node Stepper(Button minus, Label value, Button plus, float width = 58) =>
        Row(4, minus, value.Size(width, 0).Lowered(), plus).Pad(7, 0, 7, 0).Loose();

    /// <summary>
    /// Makes an object a hollow as high as the buttons, with so much room at both sides of its content.
    /// </summary>
    public static void Strip(Component it, float margin, Node content)
    {
        it.Size(0, Side).Node.Add(new Image { Color = Look.Well, Corners = 9 });
        it.Node.Add(new RowColumn { Padding = new Padding(margin, 0, margin, 0) });
        it.Compose(content);
    }

    /// <summary>The button that leaves a game from its tile in the overview.</summary>
    public static Node TileCloseButton()
    {
        var cross = Picture("icons/close").In(Look.Ivory).Size(22, 22).At(Edge.Centre);
        var button = Picture("", cross).In(Look.Night950.WithAlpha(0.63f)).Size(40, 40).Named("CloseButton").At(Edge.TopRight, 8, 8);
        button.Corners = 8;
        button.Node.Add(new Button());
        return button;
    }
}
