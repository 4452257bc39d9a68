namespace client.games.casino.roulette.board;

/// <summary>A place of the cloth that takes chips, in the table's x and z.</summary>
/// <param name="Position">Its key, as the server knows it.</param>
/// <param name="Chips">Where its chips stand.</param>
/// <param name="From">One corner of what counts as a tap on it.</param>
/// <param name="To">The opposite one.</param>
public sealed record BetSpot(string Position, Vector2 Chips, Vector2 From, Vector2 To);
