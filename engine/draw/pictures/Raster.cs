using SkiaSharp;

namespace engine.draw.pictures;

/// <summary>Draws pictures made of pixels at other sizes.</summary>
internal static class Raster
{
    private static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    public static void Draw(SKCanvas canvas, SKImage image, Vector2 pixels)
    {
        // Halved until one more step is less than a half, or pixels in between would be left out.
        SKImage? half = null;
        for (; image.Width >= pixels.X * 2.2f && image.Height >= pixels.Y * 2.2f;)
        {
            var info = new SKImageInfo(image.Width / 2, image.Height / 2, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(info);
            surface.Canvas.DrawImage(image, new SKRect(0, 0, info.Width, info.Height), smooth);
            half?.Dispose();
            image = half = surface.Snapshot();
        }
        canvas.DrawImage(image, new SKRect(0, 0, pixels.X, pixels.Y), smooth);
        half?.Dispose();
    }

    public static unsafe void Draw(SKCanvas canvas, Texture texture, Vector2 pixels)
    {
        if (texture.Freed) return;
        var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        fixed (byte* data = texture.Data)
        {
            using var image = SKImage.FromPixels(info, (nint)data, texture.Width * 4);
            Draw(canvas, image, pixels);
            canvas.Flush();
        }
    }
}
