namespace client.games.casino.roulette.wheel;

/// <summary>
/// The ways in which a ball gets from a diamond to its pocket. The first hop of
/// each is the place of the diamond.
/// </summary>
internal static class Fall
{
    /// <summary>Over the frets like a stone over water.</summary>
    public static readonly Hop[] Skipping =
    [
        new(0, 21, 0.8f, 0), new(0.22f, 17, 0.745f, 0.05f), new(0.18f, 13.7f, 0.67f, 0.028f), new(0.17f, 10.7f, 0.555f, 0.018f),
        new(0.31f, 6.7f, 0.51f, 0.1f), new(0.27f, 3.7f, 0.55f, 0.075f), new(0.23f, 1.7f, 0.515f, 0.052f), new(0.19f, 0.66f, 0.54f, 0.034f),
        new(0.22f, -0.15f, 0.525f, 0.016f),
    ];

    /// <summary>Thrown up the cone, from where it rolls back.</summary>
    public static readonly Hop[] UpTheCone =
    [
        new(0, 17.5f, 0.8f, 0), new(0.25f, 13.6f, 0.69f, 0.07f), new(0.19f, 10.7f, 0.55f, 0.03f), new(0.3f, 7.4f, 0.41f, 0.085f),
        new(0.16f, 5.8f, 0.365f, 0.02f), new(0.2f, 4.2f, 0.36f, 0), new(0.17f, 3.05f, 0.4f, 0), new(0.2f, 1.7f, 0.52f, 0.012f),
        new(0.23f, 0.68f, 0.55f, 0.048f), new(0.21f, -0.15f, 0.53f, 0.022f),
    ];

    /// <summary>Stopped short by the diamond, and knocked back by the frets.</summary>
    public static readonly Hop[] Plunge =
    [
        new(0, 7.5f, 0.8f, 0), new(0.3f, 4.6f, 0.68f, 0.1f), new(0.2f, 2.7f, 0.54f, 0.035f), new(0.34f, -1.3f, 0.6f, 0.125f),
        new(0.17f, -2.2f, 0.53f, 0.025f), new(0.25f, -0.7f, 0.515f, 0.06f), new(0.22f, 0.15f, 0.535f, 0.024f),
    ];

    /// <summary>Out of the pockets again, for a long roll over the numbers.</summary>
    public static readonly Hop[] AlongTheNumbers =
    [
        new(0, 27, 0.8f, 0), new(0.19f, 23.2f, 0.76f, 0.035f), new(0.2f, 19.3f, 0.67f, 0.02f), new(0.14f, 16.7f, 0.56f, 0.01f),
        new(0.28f, 12.6f, 0.67f, 0.08f), new(0.17f, 10.3f, 0.69f, 0.024f), new(0.24f, 7.3f, 0.675f, 0), new(0.22f, 4.8f, 0.63f, 0),
        new(0.18f, 2.7f, 0.545f, 0.008f), new(0.26f, 0.7f, 0.51f, 0.062f), new(0.2f, -0.15f, 0.53f, 0.028f),
    ];

    /// <summary>All but at rest in the neighbour, then over one more fret.</summary>
    public static readonly Hop[] Teeter =
    [
        new(0, 16, 0.8f, 0), new(0.24f, 12.2f, 0.72f, 0.06f), new(0.24f, 8.7f, 0.55f, 0.035f), new(0.3f, 4.7f, 0.56f, 0.095f),
        new(0.25f, 2.3f, 0.51f, 0.062f), new(0.18f, 1.1f, 0.53f, 0.03f), new(0.12f, 0.66f, 0.535f, 0.006f), new(0.24f, 0.52f, 0.535f, 0),
        new(0.2f, 0.42f, 0.533f, 0), new(0.15f, -0.15f, 0.53f, 0),
    ];
}
