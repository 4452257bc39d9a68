namespace house.games;

/// <summary>One player's part in a round that has been decided, in any game.</summary>
/// <param name="StartChips">What the seat had before it bet.</param>
/// <param name="Won">All that came back, the stake included.</param>
/// <param name="Details">What the game itself knows of the round: at poker the
/// hand, with its cards still on the seats.</param>
public sealed record PlayedRound(
    GameInstance Game, Account Player, long Id, DateTimeOffset Begun, decimal StartChips, decimal Bet, decimal Won, object? Details = null);
