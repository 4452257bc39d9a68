using System.Collections.Concurrent;
using SkiaSharp;
using Svg.Skia;

namespace house.web;

/// <summary>Turns the drawings that the house carries into pictures.</summary>
public static class Drawings
{
    private const int SmallWidth = 256, PromotionWidth = 1080;

    // Drawing takes long, so each is drawn once, however many ask for it at once.
    private static readonly ConcurrentDictionary<string, Lazy<byte[]>> Drawn = new();

    /// <summary>The picture of a gift, an article or a promotion; null when there is no such drawing.</summary>
    public static byte[]? Find(string folder, string name) =>
        Read($"{folder}/{name}.svg") is { } drawing ? ToPng($"{folder}/{name}", drawing, folder == "promotions" ? PromotionWidth : SmallWidth) : null;

    internal static string? Read(string path)
    {
        using var stream = typeof(Drawings).Assembly.GetManifestResourceStream(path);
        return stream == null ? null : new StreamReader(stream).ReadToEnd();
    }

    internal static byte[] ToPng(string name, string drawing, int width) => Drawn.GetOrAdd(name, _ => new(() => Draw(drawing, width))).Value;

    private static byte[] Draw(string drawing, int width)
    {
        using var svg = new SKSvg();
        svg.FromSvg(drawing);
        using var picture = new MemoryStream();
        var scale = width / svg.Picture!.CullRect.Width;
        svg.Picture.ToImage(picture, SKColors.Transparent, SKEncodedImageFormat.Png, 100, scale, scale, SKColorType.Rgba8888, SKAlphaType.Premul,
            SKColorSpace.CreateSrgb());
        return picture.ToArray();
    }
}
