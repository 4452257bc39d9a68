using System.Buffers;
using System.Runtime.InteropServices;
using System.Text;

namespace engine.text;

/// <summary>A text set in lines: where each letter stands. Its lists are used again for the next text.</summary>
internal sealed class TextLines
{
    private readonly List<Line> lines = [];
    private readonly List<Spot> spots = [];

    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);
    public ReadOnlySpan<Spot> Spots => CollectionsMarshal.AsSpan(spots);

    /// <summary>The width of the widest line.</summary>
    public float Width { get; private set; }

    /// <summary>Something was dropped for an ellipsis.</summary>
    public bool IsCut { get; private set; }

    /// <summary>
    /// Sets the text. A line ends at a line feed, and before a word that would pass the greatest width.
    /// </summary>
    public void Set(string text, Font font, float size, float greatest = float.PositiveInfinity)
    {
        lines.Clear();
        spots.Clear();
        MakeRoom(text.Length);
        Width = 0;

        // A rounding error must not break a line whose width was measured from the same text.
        greatest += 0.01f;
        int start = 0, gap = -1;
        var pen = 0f;
        var before = default(Letter);
        for (int i = 0, length; i < text.Length; i += length)
        {
            if (Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out length) != OperationStatus.Done)
                rune = Rune.ReplacementChar;
            if (rune.Value == '\n')
            {
                End(start, spots.Count, i, false);
                (start, gap, pen, before) = (spots.Count, -1, 0, default);
                continue;
            }

            var letter = font.Find(rune.Value);
            var width = letter.Width * size;
            var x = pen + letter.After(before) * size;
            var space = Rune.IsWhiteSpace(rune) && rune.Value != 0xA0;
            if (!space && x + width > greatest && spots.Count > start)
            {
                // Back to the last gap between two words; without one, the word itself is parted here.
                var next = gap > start ? gap : spots.Count;
                End(start, next, next < spots.Count ? spots[next].Index : i, true);
                x = MoveToBegin(next, x);
                (start, gap) = (next, -1);
            }
            spots.Add(new Spot(i, letter, x, width, space));
            (pen, before) = (x + width, letter);
            if (space || rune.Value == '-') gap = spots.Count;
        }
        End(start, spots.Count, text.Length, false);
    }

    /// <summary>
    /// Drops the lines beyond a number and the letters beyond a width, and puts an
    /// ellipsis where something is missing.
    /// </summary>
    public void Cut(int mostLines, float mostWidth, Font font, float size)
    {
        mostWidth += 0.01f;
        IsCut = lines.Count > mostLines || Width > mostWidth;
        if (!IsCut) return;
        var dots = font.Find('…');
        var dotsWidth = dots.Width * size;
        Spot[] whole = [.. spots];
        var dropped = lines.Count > mostLines;
        if (dropped) lines.RemoveRange(mostLines, lines.Count - mostLines);
        spots.Clear();
        Width = 0;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var (first, end, width) = (spots.Count, line.End, line.Width);
            var shortened = width > mostWidth || dropped && i == lines.Count - 1;
            while (shortened && end > line.First && (whole[end - 1].Space || Behind(end) + dotsWidth > mostWidth))
                end--;
            spots.AddRange(whole.AsSpan(line.First..end));
            if (shortened)
            {
                var x = end > line.First ? Behind(end) : 0;
                spots.Add(new Spot(end > line.First ? whole[end - 1].Index : line.Index, dots, x, dotsWidth, false));
                width = x + dotsWidth;
            }
            lines[i] = line with { First = first, End = spots.Count, Width = width };
            Width = Math.Max(Width, width);
        }

        float Behind(int end) => whole[end - 1].X + whole[end - 1].Width;
    }

    /// <summary>The line of a place between two letters.</summary>
    public int LineOf(int index)
    {
        var line = lines.Count - 1;
        while (line > 0 && lines[line].Index > index) line--;
        return line;
    }

    /// <summary>How far from the begin of its line a place between two letters lies.</summary>
    public float X(int index)
    {
        var line = lines[LineOf(index)];
        var letters = Spots[line.First..line.End];
        foreach (var spot in letters)
            if (spot.Index >= index) return spot.X;
        return letters is [.., var last] ? last.X + last.Width : 0;
    }

    /// <summary>The place between two letters of a line that is nearest to a distance from its begin.</summary>
    public int IndexAt(int number, float x)
    {
        var line = lines[number];
        foreach (var spot in Spots[line.First..line.End])
            if (x < spot.X + spot.Width / 2) return spot.Index;

        // Behind the last letter; where the line was broken, that place is the next line's begin already.
        return line.Wrapped && line.End > line.First ? spots[line.End - 1].Index : line.Last;
    }

    // Thousands of labels each have such a list, so none keeps the room of a long text that it once showed.
    private void MakeRoom(int letters)
    {
        const int Spare = 4, MostIdle = 16;
        if (spots.Capacity < letters || spots.Capacity > 2 * letters + MostIdle)
            spots.Capacity = letters + Spare;
    }

    private void End(int first, int end, int last, bool wrapped)
    {
        var seen = end;
        while (wrapped && seen > first && spots[seen - 1].Space) seen--;
        var width = seen > first ? spots[seen - 1].X + spots[seen - 1].Width : 0;
        var index = lines is [.., var before] ? before.Wrapped ? before.Last : before.Last + 1 : 0;
        lines.Add(new Line(first, end, index, last, width, wrapped));
        Width = Math.Max(Width, width);
    }

    private float MoveToBegin(int next, float pen)
    {
        if (next == spots.Count) return 0;
        var shift = spots[next].X;
        foreach (ref var spot in CollectionsMarshal.AsSpan(spots)[next..]) spot.X -= shift;
        return pen - shift;
    }
}

/// <summary>The letters from First up to End, and the places in the text from Index up to Last.</summary>
internal readonly record struct Line(int First, int End, int Index, int Last, float Width, bool Wrapped);

/// <summary>One letter: its place in the text, and where it stands in its line.</summary>
internal struct Spot(int index, Letter letter, float x, float width, bool space)
{
    public readonly int Index = index;
    public readonly Letter Letter = letter;
    public float X = x;
    public readonly float Width = width;
    public readonly bool Space = space;
}
