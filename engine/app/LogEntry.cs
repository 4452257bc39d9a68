namespace engine.app;

/// <summary>One line of the log, with the stack of an exception.</summary>
public readonly record struct LogEntry(LogKind Kind, string Text, string Stack);
