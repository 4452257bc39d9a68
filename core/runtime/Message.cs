namespace core.runtime;

/// <summary>What every subscriber of an event receives: who raised it, its name and its payload.</summary>
public sealed class Message(object emitter, string? type, object? data)
{
    public object emitter { get; } = emitter;

    public string? type { get; } = type;

    public object? data { get; } = data;
}
