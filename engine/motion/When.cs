namespace engine.motion;

/// <summary>A condition of a rule between two states.</summary>
public readonly record struct When
{
    internal enum Kind { Value, Trigger, Ended }

    internal Kind Is { get; private init; }
    internal string Name { get; private init; }
    internal int Value { get; private init; }

    /// <summary>The state's clip has come to its end.</summary>
    public static readonly When Ended = new() { Is = Kind.Ended, Name = "" };

    public static When Flag(string name, bool on = true) => new() { Name = name, Value = on ? 1 : 0 };

    public static When Integer(string name, int value) => new() { Name = name, Value = value };

    /// <summary>The trigger was set; the rule uses it up.</summary>
    public static When Trigger(string name) => new() { Is = Kind.Trigger, Name = name, Value = 1 };
}
