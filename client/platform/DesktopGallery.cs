using SkiaSharp;

namespace client.platform;

/// <summary>
/// The desktop's file dialog as a gallery. Pictures come upright: the decoder turns them as their file says.
/// </summary>
public sealed class DesktopGallery : IGallery
{
    // A photo is shrunk here, with all its pixels counted: sampled straight down to
    // a thumbnail it would be grainy.
    private const int Side = 200;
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
        if (ReadSquare(path) is { } square) listener.OnBrowseLoad(path, square, PictureOrientation.Upright);
        else listener.OnBrowseError(Localized.Get("profile", "PICTURE_UNREADABLE"));
    }

    private static Texture? ReadSquare(string path)
    {
        if (new FileInfo(path) is not { Exists: true, Length: > 0 and <= MostBytes }) return null;
        using var file = SKData.Create(path);
        using var image = file == null ? null : SKImage.FromEncodedData(file);
        if (image == null || (long)image.Width * image.Height > MostPixels) return null;
        var side = Math.Min(image.Width, image.Height);
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        // A JPEG has nothing transparent.
        surface.Canvas.Clear(SKColors.White);
        surface.Canvas.DrawImage(image, SKRect.Create((image.Width - side) / 2f, (image.Height - side) / 2f, side, side), SKRect.Create(Side, Side),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var square = surface.Snapshot();
        using var png = square.Encode();
        return Texture.Read(png.AsSpan());
    }
}
