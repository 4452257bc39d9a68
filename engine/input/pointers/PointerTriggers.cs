namespace engine.input.pointers;

/// <summary>A list of actions for what the pointer does here, which code may rewrite.</summary>
public sealed class PointerTriggers : Component
{
    public List<PointerTrigger> Entries { get; } = [];

    public void Add(PointerKind kind, Action<PointerEvent> act) => Entries.Add(new PointerTrigger(kind, act));

    internal bool Has(PointerKind kind)
    {
        foreach (var entry in Entries)
            if (entry.Kind == kind) return true;
        return false;
    }

    internal void Call(PointerEvent e)
    {
        foreach (var (kind, act) in Entries.ToArray())
            if (kind == e.Kind) act(e);
    }
}
