using System.Globalization;
using System.Text.Json;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace engine.draw.pictures;

/// <summary>Makes sprites from files: vector art, and pictures made of pixels.</summary>
internal static class SpriteFiles
{
    public static readonly string[] Endings = [".svg", ".png", ".jpg", ".jpeg"];

    private const string Frames = "slices.json";

    /// <summary>Reads the file. What is damaged throws.</summary>
    public static Sprite Read(string name, string path) =>
        path.EndsWith(".svg", StringComparison.OrdinalIgnoreCase) ? Vector(name, File.ReadAllText(path)) : Pixels(name, path);

    /// <summary>Its size in units is that of its view box.</summary>
    public static Sprite Vector(string name, string text)
    {
        var picture = KeptDrawings.Get(text, ReadSvg);
        var whole = picture.CullRect;
        if (whole.Width <= 0 || whole.Height <= 0) throw new InvalidDataException("It has no size.");

        return new Sprite(name, ViewBox(text) ?? new Vector2(whole.Width, whole.Height), default, default, (canvas, pixels) =>
        {
            canvas.Scale(pixels.X / whole.Width, pixels.Y / whole.Height);
            canvas.Translate(-whole.Left, -whole.Top);
            canvas.DrawPicture(picture);
        });
    }

    private static SKPicture ReadSvg(string text)
    {
        var svg = new SKSvg();
        svg.Settings.TypefaceProviders?.Insert(0, new ShippedFonts());
        return svg.FromSvg(text) ?? throw new InvalidDataException("There is nothing in it to draw.");
    }

    private static Sprite Pixels(string name, string path)
    {
        using var data = SKData.Create(path);
        var image = SKImage.FromEncodedData(data) is { } lazy ? lazy.ToRasterImage(true) : throw new InvalidDataException("It is no picture.");
        var (scale, shadow, cut) = Frame(path);
        return new Sprite(name, new Vector2(image.Width, image.Height) / scale, shadow, cut,
            (canvas, pixels) => Raster.Draw(canvas, image, pixels));
    }

    private static Vector2? ViewBox(string text)
    {
        using var reader = XmlReader.Create(new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Ignore });
        reader.MoveToContent();
        var box = reader.GetAttribute("viewBox")?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        return box is [_, _, var width, var height]
            ? new Vector2(float.Parse(width, CultureInfo.InvariantCulture), float.Parse(height, CultureInfo.InvariantCulture))
            : null;
    }

    /// <summary>A list beside the picture tells which part of it is a frame. Such pictures have 2 pixels for each unit.</summary>
    private static (float Scale, Insets Shadow, Insets Cut) Frame(string path)
    {
        var list = Path.Combine(Path.GetDirectoryName(path)!, Frames);
        if (!File.Exists(list)) return (1, default, default);
        using var all = JsonDocument.Parse(File.ReadAllText(list));
        return all.RootElement.TryGetProperty(Path.GetFileNameWithoutExtension(path), out var frame)
            ? (2, Sides(frame.GetProperty("shadow")), Sides(frame.GetProperty("cut")))
            : (1, default, default);
    }

    private static Insets Sides(JsonElement list) =>
        new(list[0].GetSingle(), list[1].GetSingle(), list[2].GetSingle(), list[3].GetSingle());
}
