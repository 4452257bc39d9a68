namespace engine.app;

/// <summary>Something that was posted by name, by whom, and what came with it.</summary>
public readonly record struct Notice(string Name, object? Sender, object? Data);
