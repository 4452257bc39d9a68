namespace house.games.roulette;

/// <summary>What a roulette table tells of one player's round: the number, 37 for "00", and the bets by key.</summary>
public sealed record RouletteSpin(int Number, IReadOnlyDictionary<string, decimal> Bets);
