using SkiaSharp;

namespace engine.draw.pictures;

/// <summary>
/// Pixels on their way to a place in a texture. Once the graphics card has them, no copy stays behind.
/// </summary>
internal sealed class Delivery(int x, int y, int width, int height) : IDisposable
{
    // What has fewer pixels isn't worth another thread. Of larger pictures each
    // thread draws so many rows at a time.
    private const int LeastShared = 48 * 48, BandHeight = 64;

    private readonly SKBitmap pixels = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels);

    /// <summary>Ends when other threads have drawn its pixels.</summary>
    public Task Drawing { get; private set; } = Task.CompletedTask;

    public int X => x;
    public int Y => y;
    public int Width => width;
    public int Height => height;

    /// <summary>Where the finished pixels are.</summary>
    public nint Address
    {
        get
        {
            Drawing.Wait();
            return pixels.GetPixels();
        }
    }

    /// <summary>Notes what a drawer asks for, so that any thread can draw it.</summary>
    public static SKPicture Record(int width, int height, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true));
        return recorder.EndRecording();
    }

    /// <summary>
    /// Begins to draw all but a clear border. The drawer is called once, and unless it may work anywhere, at once and on this thread.
    /// </summary>
    public Delivery Draw(Action<SKCanvas> draw, int border = 0, bool anywhere = false)
    {
        var (columns, rows) = (width - 2 * border, height - 2 * border);
        if (columns * rows < LeastShared)
        {
            DrawRows(draw, 0, rows);
            return this;
        }
        var noted = anywhere ? null : Record(columns, rows, draw);
        Drawing = Task.Run(() =>
        {
            using (var picture = noted ?? Record(columns, rows, draw))
                Parallel.For(0, (rows + BandHeight - 1) / BandHeight, band =>
                    DrawRows(canvas => canvas.DrawPicture(picture), band * BandHeight, Math.Min(BandHeight, rows - band * BandHeight)));
        });
        return this;

        void DrawRows(Action<SKCanvas> drawer, int top, int count)
        {
            var corner = pixels.GetPixels() + ((border + top) * width + border) * 4;
            using var surface = SKSurface.Create(pixels.Info.WithSize(columns, count), corner, width * 4);
            surface.Canvas.Translate(0, -top);
            drawer(surface.Canvas);
        }
    }

    public void Dispose()
    {
        Drawing.Wait();
        pixels.Dispose();
    }
}
