namespace client.games.casino.slots;

/// <summary>One line of a slot machine, drawn through its cells: a bright thread with a dark edge.</summary>
public sealed class WinLineDrawing : Graphic
{
    private static readonly Color[] WinlineColors =
        [.. "F29AC0 FF8A78 7FD6C2 B9A8FF F5A65B 8FD0A4 FFD75E 9CC8FF E8E29A FFB0A0 79C7E8 D3B0F2 C7E07A F0C7A0 A0E0D8"
            .Split(' ').Select(hex => Color.Hex("#" + hex))];

    private Vector2[] points = [];
    private Color hue;

    /// <summary>Each line has its colour, on every machine.</summary>
    public static Color ColourOf(int line) => WinlineColors[line % WinlineColors.Length];

    /// <summary>The points are seen from the middle of its rectangle.</summary>
    public void Put(int line, IEnumerable<Vector2> way)
    {
        hue = ColourOf(line);
        points = [.. way];
        Redraw();
    }

    public override void Draw(Painter painter)
    {
        Stroke(painter, 16, hue.WithAlpha(0.25f));
        Stroke(painter, 8, Color.Lerp(hue, Color.Black, 0.78f));
        Stroke(painter, 5, hue);
    }

    private void Stroke(Painter painter, float width, Color colour)
    {
        colour *= Color;
        var clear = colour.WithAlpha(0);
        var soft = 0.5f / painter.PixelsPerUnit;
        float inner = width / 2 - soft, outer = width / 2 + soft;
        for (var i = 0; i + 1 < points.Length; i++)
        {
            Band(i, -outer, clear, -inner, colour);
            Band(i, -inner, colour, inner, colour);
            Band(i, inner, colour, outer, clear);
        }

        void Band(int i, float near, Color nearColour, float far, Color farColour)
        {
            Vector2 here = Mitre(i), next = Mitre(i + 1);
            painter.Quad(null, new(points[i] + here * near, nearColour), new(points[i + 1] + next * near, nearColour),
                new(points[i + 1] + next * far, farColour), new(points[i] + here * far, farColour));
        }
    }

    // From a point to the line's edge, for a half width of 1: further at a bend.
    private Vector2 Mitre(int i)
    {
        Vector2 before = Across(Math.Max(i - 1, 0)), after = Across(Math.Min(i, points.Length - 2));
        return (before + after) / (1 + Vector2.Dot(before, after));
    }

    private Vector2 Across(int i)
    {
        var along = Vector2.Normalize(points[i + 1] - points[i]);
        return new Vector2(-along.Y, along.X);
    }
}
