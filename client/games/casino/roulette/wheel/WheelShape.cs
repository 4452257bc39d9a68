namespace client.games.casino.roulette.wheel;

/// <summary>
/// The measures that a wheel's meshes, its paint and the way of its ball share, as shares of its radius.
/// </summary>
public static class WheelShape
{
    /// <summary>In the table's own lengths.</summary>
    public const float Radius = 0.84f;

    /// <summary>
    /// From the outside in: where the rim, the ball's track, the apron, the numbers and the pockets end.
    /// </summary>
    public const float Rim = 0.895f, Track = 0.835f, Apron = 0.728f, Numbers = 0.6f, Pockets = 0.468f;

    public const float Ball = 0.028f;

    /// <summary>The brass diamonds on the apron, one of which throws the ball off its course.</summary>
    public const int Diamonds = 8;
    public const float DiamondsAt = 0.782f;

    public const float PocketFloor = 0.028f, FretTop = 0.047f;

    /// <summary>Where it stands on the table.</summary>
    public static readonly Vector3 Centre = new(-0.1f, 0, -2.62f);

    /// <summary>The inside of the bowl, as radius and height.</summary>
    internal static readonly Vector2[] Bowl =
        [new(0.891f, 0.122f), new(0.885f, 0.112f), new(0.868f, 0.105f), new(Track, 0.098f), new(DiamondsAt, 0.082f), new(Apron, 0.07f)];

    /// <summary>The part that turns: numbers, pockets and cone.</summary>
    internal static readonly Vector2[] Rotor =
    [
        new(Apron, 0.069f), new(Numbers, 0.055f), new(0.59f, 0.054f), new(0.578f, PocketFloor), new(0.478f, PocketFloor), new(Pockets, 0.058f),
        new(0.4f, 0.072f), new(0.3f, 0.096f), new(0.2f, 0.116f), new(0.12f, 0.127f),
    ];

    private static readonly Vector2[] ground = [.. Bowl, .. Rotor];

    /// <summary>How high the wheel is at a radius, without its brass.</summary>
    public static float HeightAt(float radius)
    {
        for (var i = 1; i < ground.Length; i++)
        {
            var outer = ground[i - 1];
            var inner = ground[i];
            if (radius >= inner.X)
                return float.Lerp(inner.Y, outer.Y, Math.Min(1, (radius - inner.X) / (outer.X - inner.X)));
        }
        return ground[^1].Y;
    }

    /// <summary>How high the ball's middle is while it lies at a radius, so far beside the nearest fret.</summary>
    public static float BallHeight(float radius, float besideFret)
    {
        const int touches = 6;
        var height = 0f;
        for (var i = -touches; i <= touches; i++)
        {
            var aside = Ball * i / (touches + 0.5f);
            height = Math.Max(height, HeightAt(radius + aside) + Under(aside));
        }
        return radius is > Pockets and < Numbers && besideFret < Ball
            ? Math.Max(height, FretTop + Under(besideFret))
            : height;

        static float Under(float aside) => MathF.Sqrt(Ball * Ball - aside * aside);
    }
}
