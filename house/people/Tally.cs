using System.Text.Json.Serialization;

namespace house.people;

/// <summary>How a player has done at one game, or at several together.</summary>
/// <param name="Staked">In big blinds at poker, so that a large table counts no
/// more than a small one.</param>
/// <param name="Returned">All that came back, in the same measure.</param>
public readonly record struct Tally(int Rounds, int RoundsWon, int Showdowns, int ShowdownsWon,
    decimal Staked, decimal Returned)
{
    /// <summary>
    /// How many of a hundred rounds bring something back; the same figure that a host may ask of the guests.
    /// </summary>
    [JsonIgnore]
    public decimal Efficiency => Ratio(100m * RoundsWon, Rounds);

    /// <summary>What comes back for each chip that is staked: above 1 the player is ahead.</summary>
    [JsonIgnore]
    public decimal WinRatio => Ratio(Returned, Staked);

    /// <summary>How many of a hundred showdowns the player wins.</summary>
    [JsonIgnore]
    public decimal Strength => Ratio(100m * ShowdownsWon, Showdowns);

    public static Tally Of(Account player, IEnumerable<string> games) =>
        games.Distinct().Aggregate(default(Tally), (sum, game) => sum + player.Tallies.GetValueOrDefault(game));

    public static Tally operator +(Tally a, Tally b) => new(a.Rounds + b.Rounds, a.RoundsWon + b.RoundsWon,
        a.Showdowns + b.Showdowns, a.ShowdownsWon + b.ShowdownsWon, a.Staked + b.Staked, a.Returned + b.Returned);

    private static decimal Ratio(decimal part, decimal whole) =>
        whole == 0 ? 0 : Math.Round(part / whole, 2, MidpointRounding.ToZero);
}
