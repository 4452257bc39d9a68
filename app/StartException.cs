namespace app;

/// <summary>Why the game can't start, in one sentence for the player.</summary>
public sealed class StartException(string message) : Exception(message);
