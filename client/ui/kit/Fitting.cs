namespace client.ui.kit;

/// <summary>Names shrink first where a screen is narrow.</summary>
public static class Fitting
{
    private const float LeastSize = 13;

    /// <summary>
    /// Writes it so large, or as much smaller as it needs to fit into this width. What would become
    /// unreadable ends in an ellipsis.
    /// </summary>
    public static void FitInto(this Label label, float width, float size)
    {
        label.Size = size;
        label.MostWidth = float.PositiveInfinity;
        var wish = label.Wish.X;
        if (wish <= width || width <= 0) return;
        var least = MathF.Min(size, MathF.Max(LeastSize, size / 2));
        label.Size = MathF.Max(least, MathF.Floor(size * width / wish * 4) / 4);
        label.MostWidth = width;
    }

    /// <summary>For texts from outside: whatever is wider than this ends in an ellipsis.</summary>
    public static Label AtMost(this Label label, float width)
    {
        label.MostWidth = width;
        return label;
    }

    /// <summary>The same for a text of several lines: its longest word decides.</summary>
    public static void FitWords(this Label label, float width, float size)
    {
        label.Size = size;
        var text = label.Text;
        var widest = 0f;
        foreach (var word in text.Split(' ', '\n'))
        {
            label.Text = word;
            widest = MathF.Max(widest, label.Wish.X);
        }
        label.Text = text;
        if (widest > width) label.Size = MathF.Floor(size * width / widest * 4) / 4;
    }

    /// <summary>
    /// Figures of the display font stand high in their line. Beside other things
    /// they look level when they are lowered.
    /// </summary>
    public static Label Lowered(this Label label)
    {
        var point = label.Align.Point();
        label.Align = point.X < 0.5f ? Edge.BottomLeft : point.X > 0.5f ? Edge.BottomRight : Edge.Bottom;
        LayoutElement.Of(label).Height = label.LineHeight + label.Size * 0.16f;
        return label;
    }
}
