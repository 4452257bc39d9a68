namespace engine.app;

/// <summary>No window can be opened here; the message is one sentence for the player.</summary>
public sealed class DisplayException(string message) : Exception(message);
