namespace engine.input;

/// <summary>What the player did since the last frame, in order.</summary>
public sealed class InputQueue
{
    private readonly List<InputEvent> events = [];

    public int Count => events.Count;

    public InputEvent this[int index] => events[index];

    public void Add(InputEvent item) => events.Add(item);

    /// <summary>Forgets the oldest ones.</summary>
    internal void Drop(int count) => events.RemoveRange(0, count);

    public void Move(float x, float y) => Add(new(InputKind.Move, new Vector2(x, y)));
    public void Press(int button = 0) => Add(new(InputKind.Press, Number: button));
    public void Release(int button = 0) => Add(new(InputKind.Release, Number: button));
    public void Wheel(float x, float y) => Add(new(InputKind.Wheel, new Vector2(x, y)));
    public void KeyDown(Key key) => Add(new(InputKind.KeyDown, Key: key));
    public void KeyRepeat(Key key) => Add(new(InputKind.KeyRepeat, Key: key));
    public void KeyUp(Key key) => Add(new(InputKind.KeyUp, Key: key));

    public void Type(string text)
    {
        foreach (var letter in text.EnumerateRunes()) Add(new(InputKind.Letter, Letter: letter));
    }

    public void Touch(InputKind kind, int finger, float x, float y) =>
        Add(new(kind, new Vector2(x, y), finger));

    /// <summary>Focus, Blur, Minimise, Restore or Close.</summary>
    public void Window(InputKind kind) => Add(new(kind));
}
