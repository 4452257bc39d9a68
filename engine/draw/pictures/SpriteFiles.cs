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
    public static Sprite Read(string name, string path)
    {
        var frame = Frame(name, path);
        return path.EndsWith(".svg", StringComparison.OrdinalIgnoreCase)
            ? Vector(name, File.ReadAllText(path), frame)
            : Pixels(name, path, frame);
    }

    /// <summary>Its size in units is that of its view box.</summary>
    public static Sprite Vector(string name, string text, (Insets Shadow, Insets Cut)? frame = null)
    {
        var picture = KeptDrawings.Get(text, ReadSvg);
        var whole = picture.CullRect;
        if (whole.Width <= 0 || whole.Height <= 0) throw new InvalidDataException("It has no size.");

        var (shadow, cut) = frame ?? default;
        return new Sprite(name, ViewBox(text) ?? new Vector2(whole.Width, whole.Height), shadow, cut, (canvas, pixels) =>
        {
            canvas.Scale(pixels.X / whole.Width, pixels.Y / whole.Height);
            canvas.Translate(-whole.Left, -whole.Top);
            canvas.DrawPicture(picture);
        });
    }

    /// <summary>A widget's picture, lighter or darker and perhaps faint: how it looks in a state that has no picture of its own.</summary>
    public static Sprite Shade(string name, Sprite rest, float light, float alpha) =>
        new(name, rest.Whole, rest.Shadow, rest.Cut, (canvas, pixels) =>
        {
            using var filter = SKColorFilter.CreateColorMatrix([light, 0, 0, 0, 0, 0, light, 0, 0, 0, 0, 0, light, 0, 0, 0, 0, 0, alpha, 0]);
            using var paint = new SKPaint { ColorFilter = filter };
            canvas.SaveLayer(paint);
            rest.Paint(canvas, pixels);
            canvas.Restore();
        });

    internal static SKPicture ReadSvg(string text)
    {
        var svg = new SKSvg();
        svg.Settings.TypefaceProviders?.Insert(0, new ShippedFonts());
        return svg.FromSvg(text) ?? throw new InvalidDataException("There is nothing in it to draw.");
    }

    // Pictures with a frame have 2 pixels for each unit.
    private static Sprite Pixels(string name, string path, (Insets Shadow, Insets Cut)? frame)
    {
        using var data = SKData.Create(path);
        var image = SKImage.FromEncodedData(data) is { } lazy ? lazy.ToRasterImage(true) : throw new InvalidDataException("It is no picture.");
        var (shadow, cut) = frame ?? default;
        return new Sprite(name, new Vector2(image.Width, image.Height) / (frame == null ? 1 : 2), shadow, cut,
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

    /// <summary>
    /// A list beside the picture tells which part of it is a frame. A brand's picture of a widget has that of the built-in one without it.
    /// </summary>
    private static (Insets Shadow, Insets Cut)? Frame(string name, string path)
    {
        var isWidget = !name.Contains('/');
        foreach (var folder in (string?[])[Path.GetDirectoryName(path), isWidget ? Path.Combine(Assets.Folders[0], "slices") : null])
        {
            var list = Path.Combine(folder ?? "", Frames);
            if (folder == null || !File.Exists(list)) continue;
            using var all = JsonDocument.Parse(File.ReadAllText(list));
            if (all.RootElement.TryGetProperty(Path.GetFileNameWithoutExtension(path), out var frame))
                return (Sides(frame.GetProperty("shadow")), Sides(frame.GetProperty("cut")));
        }
        return null;
    }

    private static Insets Sides(JsonElement list) =>
        new(list[0].GetSingle(), list[1].GetSingle(), list[2].GetSingle(), list[3].GetSingle());
}
