using client.ui.kit;

namespace gallery;

/// <summary>What the pages share: headings, captions and their colours.</summary>
public static class Parts
{
    public static readonly Color Ivory = Look.Ivory, Second = Look.Mist, Faint = Look.Haze, Brass = Look.Brass, Ink = Look.OnBrass;

    /// <summary>A heading with what belongs to it below.</summary>
    public static Node Section(string title, params ReadOnlySpan<Node> parts) =>
        Column(10, [new Label(title) { Font = FontName.Title, Size = 22, Bold = true, Color = Brass }.Loosely(), .. parts]).Align(Edge.TopLeft);

    public static Label Caption(string text) => new Label(text) { Size = 14, Color = Faint }.Loosely();

    public static Label Line(string text, float size = 16, bool bold = false) =>
        new Label(text) { Size = size, Bold = bold, Color = Ivory }.Loosely();

    /// <summary>Hangs something on it.</summary>
    public static T With<T>(this T it, Node part) where T : IHasNode
    {
        part.SetParent(it.Node);
        return it;
    }

    /// <summary>Without a picture of its own.</summary>
    public static Image Clear(this Image image)
    {
        image.Color = Color.Clear;
        return image;
    }

    /// <summary>As large as its content.</summary>
    public static T Loosely<T>(this T it) where T : IHasNode => it.Size(0, 0);

    /// <summary>Sections side by side over the whole page.</summary>
    public static Node Sheet(float gap, params ReadOnlySpan<Node> columns) =>
        Row(gap, columns).Align(Edge.Top).Stretch(28, 12, 28, 20);
}
