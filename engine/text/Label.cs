using Letters = engine.text.Font;

namespace engine.text;

/// <summary>A text. Its letters are drawn at exactly the size they have on the screen.</summary>
public class Label : Graphic
{
    private static readonly TextLines measure = new();

    private string content = "";
    private FontName font;
    private float size = 24, lineSpacing = 1;
    private float mostWidth = float.PositiveInfinity;
    private int mostLines = int.MaxValue;
    private bool bold, italic, wrap, markup;
    private Edge align = Edge.Left;

    private readonly TextLines lines = new();
    private readonly List<(int From, Color? Color)> colours = [];
    private string shown = "";
    private Letters? letters;

    // The size in pixels it was last drawn with, and that of the letters it was drawn from.
    private float lastPixels, lastMade;

    // The width the lines were set for and the width of the unbroken text; below 0 they are out of date.
    private float setFor = -1, natural = -1;

    public Label() { }

    public Label(string text) => Text = text;

    public string Text
    {
        get => content;
        set => Set(ref content, value ?? "");
    }

    /// <summary>Height of the letters in units.</summary>
    public float Size
    {
        get => size;
        set => Set(ref size, value);
    }

    public FontName Font
    {
        get => font;
        set => Set(ref font, value);
    }

    public bool Bold
    {
        get => bold;
        set => Set(ref bold, value);
    }

    public bool Italic
    {
        get => italic;
        set => Set(ref italic, value);
    }

    /// <summary>Distance of the lines; 1 is the font's own.</summary>
    public float LineSpacing
    {
        get => lineSpacing;
        set => Set(ref lineSpacing, value);
    }

    /// <summary>Breaks lines that are wider than the rectangle.</summary>
    public bool Wrap
    {
        get => wrap;
        set => Set(ref wrap, value);
    }

    /// <summary>A line that is wider than this ends in an ellipsis.</summary>
    public float MostWidth
    {
        get => mostWidth;
        set => Set(ref mostWidth, value);
    }

    /// <summary>A text of more lines than this ends in an ellipsis.</summary>
    public int MostLines
    {
        get => mostLines;
        set => Set(ref mostLines, Math.Max(1, value));
    }

    /// <summary>Whether "&lt;color=#f80&gt;...&lt;/color&gt;" colours a part.</summary>
    public bool Markup
    {
        get => markup;
        set => Set(ref markup, value);
    }

    /// <summary>Where in its rectangle the text stands.</summary>
    public Edge Align
    {
        get => align;
        set => Change(ref align, value);
    }

    /// <summary>The font it is written with.</summary>
    public Letters Letters => letters ??= Letters.Get(font, bold, italic);

    /// <summary>It ends in an ellipsis, because something didn't fit.</summary>
    public bool IsShortened => Lines.IsCut;

    public int LineCount => Lines.Lines.Length;

    /// <summary>From one line to the next, in units.</summary>
    public float LineHeight => Letters.LineHeight * size * lineSpacing;

    /// <summary>The width of its unbroken lines, and the height it needs at the width it has.</summary>
    public override Vector2 Wish
    {
        get
        {
            var height = LineCount * LineHeight;
            if (natural < 0)
            {
                if (wrap) measure.Set(shown, Letters, size);
                natural = wrap ? MathF.Min(measure.Width, mostWidth) : lines.Width;
            }
            return new Vector2(natural, height);
        }
    }

    private TextLines Lines
    {
        get
        {
            var width = wrap && Rect.Width > 0 ? Rect.Width : float.PositiveInfinity;
            if (setFor == width) return lines;
            if (setFor < 0) shown = markup ? engine.text.Markup.Read(content, colours) : content;
            lines.Set(shown, Letters, size, width);
            lines.Cut(mostLines, lines.Lines.Length > mostLines ? MathF.Min(mostWidth, width) : mostWidth, Letters, size);
            setFor = width;
            return lines;
        }
    }

    /// <summary>Where a caret before the letter with this index stands, seen from the pivot.</summary>
    public float CaretX(int index)
    {
        var all = Lines;
        return Left(all.Lines[all.LineOf(index)]) + all.X(index);
    }

    /// <summary>The line that holds the letter with this index, from 0 at the top.</summary>
    public int LineOf(int index) => Lines.LineOf(index);

    /// <summary>The upper edge of a line, seen from the pivot.</summary>
    public float LineTop(int line) => Top - line * LineHeight;

    /// <summary>The index of the letter before which a caret at a point stands, seen from the pivot.</summary>
    public int IndexAt(Vector2 point)
    {
        var all = Lines;
        var line = Math.Clamp((int)MathF.Floor((Top - point.Y) / LineHeight), 0, all.Lines.Length - 1);
        return all.IndexAt(line, point.X - Left(all.Lines[line]));
    }

    public override void Draw(Painter painter)
    {
        var all = Lines;
        if (all.Spots.IsEmpty) return;

        // While its size changes it is drawn from the letters it has, or each frame would make new ones.
        var pixels = size * painter.PixelsPerUnit;
        var stretch = lastMade > 0 && pixels != lastMade && Screen.IsResizing;
        var settled = !stretch && (lastPixels == 0 || MathF.Abs(pixels - lastPixels) < 0.01f);
        painter.Unsettled |= !settled && !stretch;
        var made = !stretch && (settled || pixels > lastMade * 1.5f || pixels < lastMade * 0.6f)
            ? pixels
            : lastMade;
        (lastPixels, lastMade) = (pixels, made);

        var pen = new GlyphPen(painter, made, size / made, settled);
        var own = Color.Packed(painter.Alpha);
        var colour = own;
        var next = 0;
        var line = 0;
        foreach (ref readonly var row in all.Lines)
        {
            var left = Left(row);
            // The letters stand in the middle of their line.
            var middle = Top - (line++ + 0.5f) * LineHeight;
            pen.Start(left, middle - (Letters.Ascent - Letters.Descent) * size / 2);
            foreach (ref readonly var spot in all.Spots[row.First..row.End])
            {
                while (markup && next < colours.Count && colours[next].From <= spot.Index)
                    colour = colours[next++].Color is { } part
                        ? (part with { A = part.A * Color.A }).Packed(painter.Alpha)
                        : own;
                if (spot.Letter.Face != null) pen.Write(spot.Letter, spot.X, colour);
            }
        }
    }

    private float Top
    {
        get
        {
            var spare = Rect.Height - LineCount * LineHeight;
            return Rect.Max.Y - spare * (1 - align.Point().Y);
        }
    }

    private float Left(in Line line) => Rect.Min.X + (Rect.Width - line.Width) * align.Point().X;

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        letters = null;
        (setFor, natural) = (-1, -1);
        Change(ref field, value, true);
    }
}
