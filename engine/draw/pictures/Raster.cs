using System.Runtime.InteropServices;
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

    /// <summary>Draws a PNG or JPEG; one that is damaged leaves the canvas as it is.</summary>
    public static void Draw(SKCanvas canvas, byte[] file, Vector2 pixels)
    {
        using var packed = SKImage.FromEncodedData(file);
        using var bitmap = new SKBitmap(packed.Width, packed.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        if (!packed.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes, 0, 0, SKImageCachingHint.Disallow))
            return;
        bitmap.SetImmutable();
        using var image = SKImage.FromBitmap(bitmap);
        Draw(canvas, image, pixels);
    }

    public static void Draw(SKCanvas canvas, Texture texture, Vector2 pixels)
    {
        if (texture.Freed) return;
        var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);

        // A canvas that only notes what it is asked to draw needs the pixels later still.
        var pin = GCHandle.Alloc(texture.Data, GCHandleType.Pinned);
        using var source = new SKPixmap(info, pin.AddrOfPinnedObject());
        using var image = SKImage.FromPixels(source, (_, _) => pin.Free());
        Draw(canvas, image, pixels);
    }
}
