namespace client.shop.vip;

/// <summary>The brass key, which is this house's crown for its VIPs.</summary>
public static class BrassKeys
{
    private const float Spread = 15, Swell = 1.2f;

    /// <summary>Keys that spread upwards from one point, for the middle of a box; the middle one lies on top.</summary>
    public static Node[] Fan(int count, float height)
    {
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

    private static Node Key(float place, float height)
    {
        var key = new Image("shop/key") { TakesClicks = false }.Named("Key").Size(height / 2, height).Node;
        key.At(Edge.Centre, place * height * 0.13f, -place * place * height * 0.025f);
        key.Euler = new Vector3(0, 0, -place * Spread);
        return key;
    }
}
