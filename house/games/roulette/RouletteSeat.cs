namespace house.games.roulette;

/// <summary>A chair at a roulette table, with its bets by key.</summary>
public sealed class RouletteSeat(int chair, Account player) : Seat(chair, player)
{
    public Dictionary<string, decimal> Bets { get; set; } = [];

    /// <summary>Those of the last spin in which the seat had any.</summary>
    public Dictionary<string, decimal> PreviousBets { get; set; } = [];
}
