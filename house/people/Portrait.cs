using SkiaSharp;

namespace house.people;

/// <summary>
/// A picture that a player has uploaded. The version tells clients that the one they have kept is old.
/// </summary>
public sealed record Portrait(byte[] Jpeg, long Version)
{
    private const int MostBytes = 14_500, LargestSide = 512, Side = 100, Quality = 92;

    /// <summary>
    /// Decodes an upload and encodes it anew, so that nothing but its pixels is ever handed to others.
    /// </summary>
    public static Portrait From(string base64, long version)
    {
        var bytes = new byte[base64.Length];
        if (!Convert.TryFromBase64String(base64, bytes, out var length)) throw new Refusal("PARAM");
        if (length > MostBytes) throw new Refusal("SIZE", MostBytes, length);
        using var codec = SKCodec.Create(new MemoryStream(bytes, 0, length));
        // The size is looked at first: a few bytes can claim more pixels than any memory holds.
        if (codec is not { EncodedFormat: SKEncodedImageFormat.Jpeg, Info: { Width: <= LargestSide, Height: <= LargestSide } })
            throw new Refusal("FORMAT");
        using var picture = new SKBitmap(codec.Info);
        if (codec.GetPixels(picture.Info, picture.GetPixels()) != SKCodecResult.Success)
            throw new Refusal("FORMAT");
        using var small = picture.Resize(new SKSizeI(Side, Side), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var jpeg = small.Encode(SKEncodedImageFormat.Jpeg, Quality);
        return new Portrait(jpeg.ToArray(), version);
    }
}
