using SkiaSharp;

namespace client.games.casino.slots;

/// <summary>The measures of a slot machine's frame, and its drawing in a skin's colours.</summary>
internal static class SlotCabinet
{
    public const int Reels = 5, Rows = 3;
    public const float Width = 868, Height = 456, Cell = 140, ReelStep = 148;

    /// <summary>The drawing reaches so far beyond the frame, for the shadow.</summary>
    public const float Margin = 48;

    /// <summary>The middle of a cell, seen from the middle of the frame; reels and rows count from 0.</summary>
    public static Vector2 Middle(int reel, int row) =>
        new((reel - Reels / 2) * ReelStep, (Rows / 2 - row) * Cell);

    public static Sprite Draw(string name, SlotPalette colours) => Assets.Draw(name, Width + 2 * Margin, Height + 2 * Margin, canvas =>
    {
        canvas.Translate(Margin, Margin);
        var frame = new SKRect(0, 0, Width, Height);
        var edge = Color.Lerp(colours.FrameDeep, Color.Black, 0.6f);
        Shadow(canvas, frame);
        Fill(canvas, SKRect.Inflate(frame, 2, 2), 28, (0, edge), (1, edge));
        Fill(canvas, frame, 26, (0, Color.Lerp(colours.Frame, Color.White, 0.6f)), (0.008f, colours.Frame),
            (0.4f, Color.Lerp(colours.Frame, colours.FrameDeep, 0.45f)), (1, colours.FrameDeep));
        Fill(canvas, SKRect.Inflate(frame, -10, -10), 18, (0, edge), (1, edge));
        Fill(canvas, SKRect.Inflate(frame, -12, -12), 16, (0, colours.Trim), (1, colours.Trim));
        var between = Color.Lerp(colours.ReelShade, colours.Reel, 0.65f);
        for (var reel = 0; reel < Reels; reel++)
        {
            var place = SKRect.Create(Width / 2 + Middle(reel, 0).X - Cell / 2, (Height - Rows * Cell) / 2, Cell, Rows * Cell);
            Fill(canvas, place, 8, (0, colours.ReelShade), (0.22f, between), (0.5f, colours.Reel), (0.78f, between), (1, colours.ReelShade));
        }
    });

    /// <summary>The frame with symbols in it, row by row.</summary>
    public static Sprite DrawReels(Sprite cabinet, List<List<Sprite?>> rows) => new("slot reels", Width, Height, canvas =>
    {
        const float side = Cell * SlotColumn.SymbolScale;
        canvas.Translate(-Margin, -Margin);
        cabinet.DrawOn(canvas, cabinet.Size);
        canvas.Translate(Margin + (Width - side) / 2, Margin + (Height - side) / 2);
        foreach (var (y, row) in rows.Index())
            foreach (var (x, symbol) in row.Index())
            {
                var middle = Middle(x, y);
                using var placed = new SKAutoCanvasRestore(canvas);
                canvas.Translate(middle.X, -middle.Y);
                symbol?.DrawOn(canvas, new Vector2(side));
            }
    });

    private static void Shadow(SKCanvas canvas, SKRect frame)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 12);
        using var paint = new SKPaint { Color = new SKColor(2, 8, 18, 165), MaskFilter = blur };
        frame.Offset(0, 12);
        canvas.DrawRoundRect(frame, 26, 26, paint);
    }

    private static void Fill(SKCanvas canvas, SKRect place, float corner,
        params (float At, Color Colour)[] stops)
    {
        using var downwards = SKShader.CreateLinearGradient(new SKPoint(0, place.Top), new SKPoint(0, place.Bottom),
            Array.ConvertAll(stops, stop => (SKColor)new SKColorF(stop.Colour.R, stop.Colour.G, stop.Colour.B)),
            Array.ConvertAll(stops, stop => stop.At), SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = downwards, IsAntialias = true, IsDither = true };
        canvas.DrawRoundRect(place, corner, corner, paint);
    }
}
