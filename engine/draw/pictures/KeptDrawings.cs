using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace engine.draw.pictures;

/// <summary>
/// Vector art as Skia itself writes it down. Reading that takes a hundredth of the time that reading the SVG takes, so
/// each drawing is kept in the game's cache folder, when it has one.
/// </summary>
internal static class KeptDrawings
{
    // Each copy begins with its checksum.
    private const int SumLength = SHA256.HashSizeInBytes;

    /// <summary>The last copy that is being written.</summary>
    public static Task Writing { get; private set; } = Task.CompletedTask;

    public static SKPicture Get(string svg, Func<string, SKPicture> read)
    {
        if (Files.CacheIfOpen is not { } folder) return read(svg);
        var name = $"drawings/{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(svg)))}-{SkiaSharpVersion.Native}.skp";
        if (Load(folder, name) is { } kept) return kept;

        var picture = read(svg);
        var data = picture.Serialize();
        Writing = Writing.ContinueWith(_ => Keep(folder, name, picture, data), TaskScheduler.Default);
        return picture;
    }

    /// <summary>
    /// Whether what was written down looks like the drawing, pixel by pixel. Some gradients don't: Skia forgets a first stop
    /// that it has added itself.
    /// </summary>
    public static bool IsFaithful(SKPicture picture, SKData data)
    {
        using var copy = SKPicture.Deserialize(data);
        using SKBitmap drawn = Draw(picture), read = Draw(copy);
        return drawn.GetPixelSpan().SequenceEqual(read.GetPixelSpan());
    }

    private static SKBitmap Draw(SKPicture picture)
    {
        const int Side = 128;
        var bitmap = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(Side / picture.CullRect.Width, Side / picture.CullRect.Height);
        canvas.Translate(-picture.CullRect.Left, -picture.CullRect.Top);
        canvas.DrawPicture(picture);
        return bitmap;
    }

    private static SKPicture? Load(DataFolder folder, string name)
    {
        // A flipped bit would still be a drawing, but not this one.
        var kept = folder.ReadIfPossible(name).AsSpan();
        return kept.Length > SumLength && kept[..SumLength].SequenceEqual(SHA256.HashData(kept[SumLength..]))
            ? SKPicture.Deserialize(kept[SumLength..])
            : null;
    }

    private static void Keep(DataFolder folder, string name, SKPicture picture, SKData data)
    {
        try
        {
            if (!IsFaithful(picture, data)) return;
            folder.Write(name, [.. SHA256.HashData(data.AsSpan()), .. data.AsSpan()], flush: false);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A full disk or a folder that is just being emptied: the drawing is read from its SVG again next time.
            Log.Plain("A drawing can't be kept: " + error.Message);
        }
        finally
        {
            data.Dispose();
        }
    }
}
