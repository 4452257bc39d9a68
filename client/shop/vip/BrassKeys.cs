namespace client.shop.vip;

/// <summary>The brass key, which is this house's crown for its VIPs.</summary>
public static class BrassKeys
{
    // Of a key's height: how far below it the keys meet, from blossom to blossom, a blossom, and the widest fan.
    private const float Radius = 1.48f, Pitch = 0.36f, Blossom = 0.48f, Widest = 1.24f;
    private const float Spread = 12, Shade = 0.2f, Swell = 1.2f;

    /// <summary>Keys that spread upwards from one point, for the middle of a box; the middle one lies on top.</summary>
    public static Node[] Fan(int count, float height)
    {
        height *= MathF.Min(1, Widest / ((count - 1) * Pitch + Blossom));
        var places = Enumerable.Range(0, count).Select(i => i - (count - 1) / 2f);
        return [.. places.OrderByDescending(MathF.Abs).Select(place => Key(place, height))];
    }

    /// <summary>Starts a fifth too large and settles.</summary>
    public static Steps SuccessAnim(Node crown, float duration)
    {
        for (var start = Clock.Now; Clock.Now - start < duration;)
        {
            var size = Ease.SmoothStep(1, Swell, 1 - (float)(Clock.Now - start) / duration);
            crown.Scale = new Vector3(size, size, 1);
            yield return Wait.Frame;
        }
        crown.Scale = Vector3.One;
    }

    // The outer ones lie in the shade of the inner.
    private static Node Key(float place, float height)
    {
        var turn = place * Spread;
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        var key = new Image("shop/key") { TakesClicks = false }.In(Color.Lerp(Color.White, Look.BrassDeep, MathF.Abs(place) * Shade))
            .Named("Key").Size(height / 2, height).Node;
        key.At(Edge.Centre, sin * height * Radius, (cos - 1) * height * Radius);
        key.Euler = new Vector3(0, 0, -turn);
        return key;
    }
}
