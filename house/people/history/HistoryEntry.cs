namespace house.people.history;

/// <summary>
/// One line of a player's history file. What it holds is new, or takes the place of what has the same id.
/// </summary>
public sealed record HistoryEntry(Visit? Visit = null, Sitting? Sitting = null, KeptRound? Round = null);
