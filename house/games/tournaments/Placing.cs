namespace house.games.tournaments;

/// <summary>How a poker tournament has ended for a player.</summary>
public sealed record Placing(Account Player, int Place, Payout? Prize, DateTimeOffset Date);
