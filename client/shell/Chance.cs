namespace client.shell;

/// <summary>
/// What the game leaves to chance by itself: an advert, a sound, the way of a ball.
/// Nothing that is won or lost.
/// </summary>
public static class Chance
{
    /// <summary>For the main thread. A test that is to be repeated puts in one with a seed.</summary>
    public static Random Source { get; set; } = Random.Shared;
}
