/*
 * Lists factories for the two roulette windows; each call builds a new one.
 */
namespace client.games.casino.roulette;

/// <summary>The windows of roulette.</summary>
public static class RouletteScene
{
    public static readonly Func<IHasNode>[] Parts = [() => new RouletteChooserWindow(), () => new RouletteGameWindow()];
}
