namespace house.games.tournaments.casino;

/// <summary>A tournament over one kind of casino game; one run follows the other.</summary>
/// <param name="Game">What the managers of its games begin with.</param>
/// <param name="Pace">About how many points a regular makes in a minute.</param>
public sealed record CasinoTournamentPlan(string Game, decimal Fee, decimal[] ChipPrizes, int Pace)
{
    public const int Minutes = 20;

    public static readonly CasinoTournamentPlan
        Slots = new("slot", 200, [5000, 2500, 1000], 80),
        VideoPoker = new("vpoker", 0, [2000, 1000, 500], 20),
        Roulette = new("roulette", 100, [3000, 1500, 750], 40);

    public static IReadOnlyList<CasinoTournamentPlan> All => [Slots, VideoPoker, Roulette];

    /// <summary>The name under which clients know its runs.</summary>
    public string Template => Game + "_cup";

    /// <summary>Its line in the catalogue.</summary>
    public (string Name, string Manager) Entry => ("Tournament", Game + "*");

    public bool Covers(string manager) => manager.StartsWith(Game, StringComparison.Ordinal);
}
