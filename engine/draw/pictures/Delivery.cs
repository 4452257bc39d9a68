using SkiaSharp;

namespace engine.draw.pictures;

/// <summary>Pixels on their way to a place in a texture. Once the graphics card has them, no copy stays behind.</summary>
internal sealed class Delivery(int x, int y, int width, int height) : IDisposable
{
    private const int BandHeight = 64;

    private readonly SKBitmap pixels = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels);

    public int X => x;
    public int Y => y;
    public int Width => width;
    public int Height => height;
    public nint Address => pixels.GetPixels();

    /// <summary>Draws all but a clear border. When the drawer is <paramref name="shareable"/>, several threads take some rows each.</summary>
    public Delivery Draw(Action<SKCanvas> draw, int border = 0, bool shareable = false)
    {
        var rows = height - 2 * border;
        var bands = (rows + BandHeight - 1) / BandHeight;
        if (shareable) Parallel.For(0, bands, band => DrawRows(band * BandHeight, Math.Min(BandHeight, rows - band * BandHeight)));
        else DrawRows(0, rows);
        return this;

        void DrawRows(int top, int count)
        {
            var corner = Address + ((border + top) * width + border) * 4;
            using var surface = SKSurface.Create(pixels.Info.WithSize(width - 2 * border, count), corner, width * 4);
            surface.Canvas.Translate(0, -top);
            draw(surface.Canvas);
        }
    }

    public void Dispose() => pixels.Dispose();
}
