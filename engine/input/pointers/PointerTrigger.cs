namespace engine.input.pointers;

/// <summary>What happens when the pointer does something of a kind.</summary>
public readonly record struct PointerTrigger(PointerKind Kind, Action<PointerEvent> Act);
