namespace engine.motion;

/// <summary>
/// A value over time, given by keys. Before the first and after the last key it stays as it is there.
/// </summary>
public sealed class Curve
{
    private readonly float[] times;
    private readonly float[] values;
    private readonly float[] slopes;
    private readonly Join join;

    private enum Join { Smooth, Straight, Held }

    private Curve(Join join, ReadOnlySpan<(float Time, float Value)> keys)
    {
        if (keys.Length == 0)
            throw new ArgumentException("A curve needs at least one key.", nameof(keys));
        this.join = join;
        times = new float[keys.Length];
        values = new float[keys.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            (times[i], values[i]) = keys[i];
            if (i > 0 && times[i] <= times[i - 1])
                throw new ArgumentException($"Key {i} at {times[i]} s doesn't come after the one before it.", nameof(keys));
        }
        slopes = join == Join.Smooth ? Slopes() : [];
    }

    /// <summary>Starts and ends at rest, passes the keys without a kink and never swings beyond them.</summary>
    public static Curve Smooth(params ReadOnlySpan<(float Time, float Value)> keys) => new(Join.Smooth, keys);

    /// <summary>Straight lines from key to key.</summary>
    public static Curve Straight(params ReadOnlySpan<(float Time, float Value)> keys) =>
        new(Join.Straight, keys);

    /// <summary>Keeps each key's value until the next key.</summary>
    public static Curve Held(params ReadOnlySpan<(float Time, float Value)> keys) => new(Join.Held, keys);

    public float Length => times[^1];

    public float At(float time)
    {
        var last = times.Length - 1;
        if (time >= times[last])
            return values[last];
        if (!(time > times[0]))
            return values[0];

        var i = 0;
        while (times[i + 1] <= time)
            i++;
        if (join == Join.Held)
            return values[i];

        var span = times[i + 1] - times[i];
        var t = (time - times[i]) / span;
        if (join == Join.Straight)
            return float.Lerp(values[i], values[i + 1], t);

        var rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * values[i] + t * span * slopes[i])
             + t * t * ((3 - 2 * t) * values[i + 1] - rest * span * slopes[i + 1]);
    }

    /// <summary>
    /// The harmonic mean of the neighbouring slopes, or level at a peak: that keeps a cubic between its keys.
    /// </summary>
    private float[] Slopes()
    {
        var result = new float[times.Length];
        for (var i = 1; i < times.Length - 1; i++)
        {
            var before = (values[i] - values[i - 1]) / (times[i] - times[i - 1]);
            var after = (values[i + 1] - values[i]) / (times[i + 1] - times[i]);
            if (before * after > 0)
                result[i] = 2 * before * after / (before + after);
        }
        return result;
    }
}
