using System.Security.Cryptography;
using System.Text;

namespace tests.client.restless;

/// <summary>Pointer and keyboard, used without a plan.</summary>
internal sealed class Hands(SteppedWire wire, Watchdog dog, Random random)
{
    private static readonly Key[] keys =
        [Key.Escape, Key.Escape, Key.Enter, Key.Enter, Key.Tab, Key.Space, Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Up, Key.Down, Key.End];

    private static readonly string[] texts =
    [
        "", " ", "0", "-1", "7", "250", "5000", "1,5", "1.000,50", "1e309", "NaN", "99999999999999999999999", "a", "an", "ann",
        "guest", "Hello there",
        "Árvíztűrő tükörfúrógép", "你好 🎲👩‍👩‍👧", "a|b\\", "<b><color=#f00>", "</size>", "{0} %s #key# $name", "\"'; --", "../../x", "me@example.com",
        "\u202eabc\u0301", new('W', 600),
    ];

    // How often a control was clicked, by its window and its place in it.
    private readonly Dictionary<long, int> clicks = [];

    private static InputQueue Input => App.Current.Input;

    /// <summary>The player has made up their mind, by what is on the screen now.</summary>
    public event Action? Aiming;

    /// <summary>These keys are about to be pressed.</summary>
    public event Action<Key[]>? Pressing;

    public int Clicks { get; private set; }

    /// <summary>When a key was pressed last.</summary>
    public double PressedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>How many pixels lie between the press that is being let go and the pointer.</summary>
    public float Dragged { get; private set; }

    /// <summary>Uses one of these controls, so that the far corners are reached.</summary>
    public void UseAny(List<Node> controls)
    {
        if (controls.Count == 0)
        {
            dog.Pass(0.5);
            return;
        }
        var control = Choose(controls);
        if (control.Get<IDrag>() != null && control.Get<TextInput>() == null && random.Next(2) == 0)
            Drag(Middle(control));
        else Click(control);
        if (control.Get<TextInput>() != null) TypeAnything();
        else if (random.Next(12) == 0) Tap();
    }

    /// <summary>One of these controls; of a few, the one that was used least.</summary>
    public Node Choose(List<Node> controls)
    {
        var control = random.GetItems<Node>([.. controls], 3).MinBy(each => clicks.GetValueOrDefault(KeyOf(each)))!;
        clicks[KeyOf(control)] = clicks.GetValueOrDefault(KeyOf(control)) + 1;
        return control;
    }

    public void Click(IHasNode control)
    {
        dog.Note("click " + Sight.Describe(control.Node));
        Click(Middle(control.Node));
    }

    public void ClickAnywhere() => ClickAt(Anywhere());

    public void ClickAt(Vector2 point, string what = "")
    {
        dog.Note($"click at {point} {what}");
        Click(point);
    }

    public void DragAnywhere() => Drag(Anywhere());

    public void Scroll()
    {
        dog.Note("scroll");
        MoveTo(Anywhere());
        Input.Wheel(0, random.Next(-12, 6));
        Frame();
    }

    public void PressAnyKey() => Press(random.Pick(keys));

    public void Press(params Key[] together)
    {
        dog.Note("press " + string.Join('+', together));
        PressedAt = dog.Now;
        Aiming?.Invoke();
        Pressing?.Invoke(together);
        foreach (var key in together) Input.KeyDown(key);
        Frame();
        foreach (var key in together) Input.KeyUp(key);
        Frame();
    }

    public void TypeAnything()
    {
        if (random.Next(2) == 0) Press(Key.LeftControl, Key.A);
        Type(random.Pick(texts));
        if (random.Next(2) == 0) Press(Key.Enter);
    }

    public void Fill(TextInput field, string text)
    {
        Click(field);
        Press(Key.LeftControl, Key.A);
        Type(text);
    }

    private void Type(string text)
    {
        dog.Note($"type '{text[..Math.Min(text.Length, 30)]}'");
        Input.Type(text);
        Frame();
    }

    private void Click(Vector2 point)
    {
        Aiming?.Invoke();
        MoveTo(point);
        Tap();
    }

    private void Tap()
    {
        Clicks++;
        Input.Press();
        Frame();
        Input.Release();
        Frame();
    }

    private void Drag(Vector2 from)
    {
        var to = Anywhere();
        dog.Note($"drag from {from} to {to}");
        MoveTo(from);
        Input.Press();
        Frame();
        MoveTo((from + to) / 2);
        MoveTo(to);
        Dragged = Vector2.Distance(from, to);
        Input.Release();
        Frame();
        Dragged = 0;
    }

    private void MoveTo(Vector2 point)
    {
        Input.Move(point.X, point.Y);
        Frame();
    }

    // Nobody waits for the house here: its answers come in between, as they do on a real connection.
    private void Frame()
    {
        if (random.Next(2) == 0) wire.Carry();
        App.Current.Step(0);
    }

    private Vector2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));

    public static Vector2 Middle(Node node)
    {
        var (x, y, width, height) = node.Rect.Pixels;
        return new Vector2(x + width / 2f, y + height / 2f);
    }

    // A text's own hash code differs from run to run.
    private static long KeyOf(Node control) =>
        BitConverter.ToInt64(SHA256.HashData(Encoding.UTF8.GetBytes($"{Sight.Current} {control.Path} {Math.Min(control.Index, 12)}")));
}
