/*
 * Keeps colours as four floats and converts them at both ends: hex text becomes bytes that are
 * divided by 255, and Packed turns the floats back into bytes for drawing. Nothing limits the
 * channels in between, so Lerp or a product may leave 0 to 1 until Packed clamps them.
 */
using System.Globalization;

namespace engine.draw;

/// <summary>A colour with straight alpha; channels run from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Red = new(1, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#rgb", "#rrggbb" or "#rrggbbaa"; the sign may be missing. Anything else is an error.</summary>
    public static Color Hex(string text) =>
        TryHex(text, out var color) ? color : throw new FormatException($"'{text}' is no colour");

    public static bool TryHex(ReadOnlySpan<char> text, out Color color)
    {
        // White stays in the result when this returns false.
        color = White;
        text = text.TrimStart('#');
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;

        switch (text.Length)
        {
            case 3:
                // Times 17 repeats a hex digit, as 8 * 17 = 136 = 0x88, so "#f80" equals
                // "#ff8800".
                color = FromBytes((value >> 8 & 15) * 17, (value >> 4 & 15) * 17, (value & 15) * 17, 255);
                return true;
            case 6:
                color = FromBytes(value >> 16 & 255, value >> 8 & 255, value & 255, 255);
                return true;
            case 8:
                color = FromBytes(value >> 24, value >> 16 & 255, value >> 8 & 255, value & 255);
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// t is not limited; outside 0 to 1 the line is carried on past both colours.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) => new(
        from.R + (to.R - from.R) * t,
        from.G + (to.G - from.G) * t,
        from.B + (to.B - from.B) * t,
        from.A + (to.A - from.A) * t);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>The colour as the graphics card wants it: premultiplied, one byte a channel, red first.</summary>
    internal uint Packed(float opacity)
    {
        if (R >= 1 && G >= 1 && B >= 1 && A >= 1 && opacity >= 1) return uint.MaxValue;
        // Clamped first, so that opacity can't brighten a channel: (1, 0.5, 0) at opacity 0.5
        // packs to 0x80004080.
        var a = Math.Clamp(A * opacity, 0, 1);
        return Byte(R * a) | Byte(G * a) << 8 | Byte(B * a) << 16 | Byte(a) << 24;
    }

    private static Color FromBytes(uint r, uint g, uint b, uint a) =>
        new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>
    /// The cast cuts off the fraction, so adding 0.5 rounds to the nearest byte.
    /// </summary>
    private static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
}
