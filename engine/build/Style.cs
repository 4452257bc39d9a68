namespace engine.build;

/// <summary>Chained words for the looks of texts and pictures.</summary>
public static class Style
{
    /// <summary>Colours the text or picture of an object.</summary>
    public static T In<T>(this T it, Color color) where T : IHasNode
    {
        if ((it as Graphic ?? it.Node.Get<Graphic>()) is { } graphic) graphic.Color = color;
        return it;
    }

    /// <summary>The same, by "#rrggbb" or "#rrggbbaa".</summary>
    public static T In<T>(this T it, string hex) where T : IHasNode => it.In(Color.Hex(hex));

    /// <summary>Puts a picture such as "icons/gift" before the text of a button.</summary>
    public static Button Icon(this Button button, string picture)
    {
        if (button.Image != null) button.Image.SpriteName = picture;
        return button;
    }

    public static Label Bold(this Label label)
    {
        label.Bold = true;
        return label;
    }

    public static Label Font(this Label label, FontName font, bool bold = false)
    {
        (label.Font, label.Bold) = (font, bold);
        return label;
    }

    /// <summary>Breaks into lines of this width.</summary>
    public static Label Wrap(this Label label, float width)
    {
        label.Wrap = true;
        return label.Size(width, 0);
    }
}
