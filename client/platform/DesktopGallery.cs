using SkiaSharp;

namespace client.platform;

/// <summary>The desktop's file dialog as a gallery. Pictures come upright: they are turned as their file says.</summary>
public sealed class DesktopGallery : IGallery
{
    // A photo is shrunk here, with all its pixels counted: sampled straight down to
    // a thumbnail it would be grainy. A JPEG can be read smaller, which does the same.
    private const int Side = 200, LeastRead = 4 * Side;
    private const long MostPixels = 100_000_000, MostBytes = 64 << 20;

    public void Browse(IGallery.IListener listener) => FileDialog.Open(Localized.Get("profile", "PICTURE_FILES"), ["png", "jpg", "jpeg"], choice =>
    {
        if (choice.IsUnavailable) listener.OnBrowseError(Localized.Get("profile", "NO_FILE_DIALOG"));
        else if (choice.Path == null) listener.OnBrowseCancel();
        else Load(choice.Path, listener);
    });

    /// <summary>Hands the square in the middle of a picture file over.</summary>
    public static void Load(string path, IGallery.IListener listener)
    {
        listener.OnBrowseImage(path, PictureOrientation.Upright);
        Workers.Run(() =>
        {
            var square = TryRead(path);
            App.Post(() =>
            {
                if (square != null) listener.OnBrowseLoad(path, Texture.Read(square), PictureOrientation.Upright);
                else listener.OnBrowseError(Localized.Get("profile", "PICTURE_UNREADABLE"));
            });
            return Task.CompletedTask;
        });
    }

    private static byte[]? TryRead(string path)
    {
        try
        {
            return ReadSquare(path);
        }
        catch (Exception error)
        {
            Log.Exception(error, "reading a picture");
            return null;
        }
    }

    // As a PNG; nothing when the file is no picture, too large, or cut off.
    private static byte[]? ReadSquare(string path)
    {
        if (new FileInfo(path) is not { Exists: true, Length: > 0 and <= MostBytes }) return null;
        using var file = SKData.Create(path);
        using var codec = file == null ? null : SKCodec.Create(file);
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > MostPixels) return null;
        var size = codec.GetScaledDimensions(Math.Min(1f, (float)LeastRead / Math.Min(codec.Info.Width, codec.Info.Height)));
        using var pixels = new SKBitmap(new SKImageInfo(size.Width, size.Height));
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success) return null;
        using var image = SKImage.FromBitmap(pixels);
        var side = Math.Min(image.Width, image.Height);
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        // A JPEG has nothing transparent.
        surface.Canvas.Clear(SKColors.White);
        Turn(surface.Canvas, codec.EncodedOrigin);
        surface.Canvas.DrawImage(image, SKRect.Create((image.Width - side) / 2f, (image.Height - side) / 2f, side, side), SKRect.Create(Side, Side),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var square = surface.Snapshot();
        using var png = square.Encode();
        return png.ToArray();
    }

    // The square turns about its middle.
    private static void Turn(SKCanvas canvas, SKEncodedOrigin origin)
    {
        var (degrees, mirrored) = origin switch
        {
            SKEncodedOrigin.TopRight => (0, true),
            SKEncodedOrigin.BottomRight => (180, false),
            SKEncodedOrigin.BottomLeft => (180, true),
            SKEncodedOrigin.LeftTop => (90, true),
            SKEncodedOrigin.RightTop => (90, false),
            SKEncodedOrigin.RightBottom => (270, true),
            SKEncodedOrigin.LeftBottom => (270, false),
            _ => (0, false),
        };
        if (mirrored) canvas.Scale(-1, 1, Side / 2f, Side / 2f);
        canvas.RotateDegrees(degrees, Side / 2f, Side / 2f);
    }
}
