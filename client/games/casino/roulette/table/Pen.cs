using SkiaSharp;

namespace client.games.casino.roulette.table;

/// <summary>
/// Paints the pictures that lie on the table's meshes. Its y runs down the picture,
/// and its turns are clockwise.
/// </summary>
internal readonly struct Pen(SKCanvas canvas)
{
    // Letters are shaped at an ordinary size, however small the units are. At that
    // size a figure is this high.
    private const float LetterSize = 100, FigureHeight = 70;

    public SKCanvas Canvas => canvas;

    /// <summary>Paints a new texture that shows a square about the origin.</summary>
    public static Texture Square(int pixels, float radius, Action<Pen> paint) => Texture.PaintLater(pixels, pixels, canvas =>
    {
        canvas.Scale(pixels / (2 * radius));
        canvas.Translate(radius, radius);
        paint(new Pen(canvas));
    });

    /// <summary>Moves, turns and scales what is painted until the result is disposed of.</summary>
    public SKAutoCanvasRestore At(float x, float y, float degrees = 0, float scale = 1)
    {
        var back = new SKAutoCanvasRestore(canvas);
        canvas.Translate(x, y);
        canvas.RotateDegrees(degrees);
        canvas.Scale(scale);
        return back;
    }

    /// <summary>Fills a shape with straight sides, and draws a line around it.</summary>
    public void Shape(ReadOnlySpan<Vector2> corners, Color fill, Color line = default, float width = 0)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(corners[0].X, corners[0].Y);
        foreach (var corner in corners[1..]) outline.LineTo(corner.X, corner.Y);
        outline.Close();
        using var path = outline.Detach();
        using var inside = Paint(fill);
        canvas.DrawPath(path, inside);
        if (width <= 0) return;
        using var around = Paint(line, width);
        canvas.DrawPath(path, around);
    }

    public void Line(Vector2 from, Vector2 to, Color color, float width)
    {
        using var paint = Paint(color, width);
        canvas.DrawLine(from.X, from.Y, to.X, to.Y, paint);
    }

    /// <summary>A band about the origin, or a part of it; 0 degrees is at the top.</summary>
    public void Band(float inner, float outer, Color color, float from = 0, float sweep = 360)
    {
        var middle = (inner + outer) / 2;
        using var paint = Paint(color, outer - inner);
        canvas.DrawArc(new SKRect(-middle, -middle, middle, middle), from - 90, sweep, false, paint);
    }

    /// <summary>A band about the origin whose colour changes from its inner to its outer edge.</summary>
    public void Shade(float inner, float outer, params Color[] colors)
    {
        var stops = colors.Select((_, i) => float.Lerp(inner / outer, 1, (float)i / (colors.Length - 1)));
        using var shader = SKShader.CreateRadialGradient(default, outer, [.. colors.Select(Skia)], [.. stops], SKShaderTileMode.Clamp);
        using var paint = Paint(Color.White, inner > 0 ? outer - inner : 0);
        paint.Shader = shader;
        canvas.DrawCircle(0, 0, inner > 0 ? (inner + outer) / 2 : outer, paint);
    }

    /// <summary>Writes around a point, with figures so high, and smaller where the room is too narrow.</summary>
    public void Write(string text, float x, float y, float height, Color color, Font font,
        float room = float.MaxValue)
    {
        using var letters = new SKFont(font.Typeface, LetterSize) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };
        using var paint = Paint(color);
        using var moved = At(x, y, 0, Math.Min(height / FigureHeight, room / letters.MeasureText(text)));
        canvas.DrawText(text, 0, FigureHeight / 2, SKTextAlign.Center, letters, paint);
    }

    private static SKPaint Paint(Color color, float width = 0) =>
        new() { Color = Skia(color), IsAntialias = true, IsStroke = width > 0, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };

    private static SKColor Skia(Color color) => (SKColor)new SKColorF(color.R, color.G, color.B, color.A);
}
