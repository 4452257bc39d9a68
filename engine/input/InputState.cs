namespace engine.input;

/// <summary>Takes the events of a frame: keeps what is held, and sends the rest to the objects.</summary>
internal sealed class InputState
{
    public HashSet<Key> Held { get; } = [];
    public HashSet<Key> Down { get; } = [];
    public HashSet<Key> Up { get; } = [];

    public void Take(InputQueue input)
    {
        Down.Clear();
        Up.Clear();
        for (var i = 0; i < input.Count; i++)
        {
            var item = input[i];
            if (item.Kind == InputKind.KeyDown && Held.Add(item.Key)) Down.Add(item.Key);
            if (item.Kind == InputKind.KeyUp && Held.Remove(item.Key)) Up.Add(item.Key);
        }
        input.Clear();
    }
}
