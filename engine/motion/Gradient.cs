namespace engine.motion;

/// <summary>A colour over 0 to 1, given by keys and mixed between them.</summary>
public sealed class Gradient
{
    private readonly (float At, Color Color)[] keys;

    public Gradient(params ReadOnlySpan<(float At, Color Color)> keys)
    {
        if (keys.Length == 0)
            throw new ArgumentException("A gradient needs at least one key.", nameof(keys));
        this.keys = keys.ToArray();
        Array.Sort(this.keys, (a, b) => a.At.CompareTo(b.At));
    }

    public Color At(float t)
    {
        if (!(t > keys[0].At))
            return keys[0].Color;
        for (var i = 1; i < keys.Length; i++)
            if (t < keys[i].At)
                return Color.Lerp(keys[i - 1].Color, keys[i].Color, (t - keys[i - 1].At) / (keys[i].At - keys[i - 1].At));
        return keys[^1].Color;
    }

    /// <summary>A colour from its hue, saturation and brightness, each 0 to 1; the hue goes round.</summary>
    public static Color Hsv(float hue, float saturation, float value, float alpha = 1)
    {
        return new Color(Channel(5), Channel(3), Channel(1), alpha);

        float Channel(float shift)
        {
            var k = (shift + (hue - MathF.Floor(hue)) * 6) % 6;
            return value - value * saturation * Math.Clamp(Math.Min(k, 4 - k), 0, 1);
        }
    }
}
