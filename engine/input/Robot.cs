namespace engine.input;

/// <summary>
/// Plays like a person, but by a hand-driven clock: finds things by name, moves a
/// real pointer over them, clicks and types. For tests.
/// </summary>
public sealed class Robot(App app)
{
    /// <summary>Length of the frames it steps.</summary>
    public float Frame { get; set; } = 1f / 30;

    /// <summary>Steps so many frames.</summary>
    public Robot Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++) app.Step(Frame);
        return this;
    }

    /// <summary>Steps as many frames as these seconds take.</summary>
    public Robot Wait(float seconds) => Step(Math.Max(1, (int)MathF.Ceiling(seconds / Frame - 0.001f)));

    /// <summary>Steps until something holds; fails after these seconds of the app's time.</summary>
    public Robot Until(Func<bool> holds, float seconds = 10)
    {
        for (var left = seconds; !holds(); left -= Frame)
        {
            if (left <= 0) throw new TimeoutException($"It still doesn't hold after {seconds} s. To be seen: {Seen()}");
            app.Step(Frame);
        }
        return this;
    }

    /// <summary>
    /// An active object: by name, by a path such as "/Root/Child" or "Row/Text", or by the text it shows.
    /// </summary>
    public Node Find(string what) =>
        TryFind(what) ?? throw new KeyNotFoundException($"There is no '{what}'. To be seen: {Seen()}");

    public Node? TryFind(string what)
    {
        if (Scenes.Find(what) is { } named) return named;
        if (what.Contains('/'))
            foreach (var root in Scenes.Loaded.SelectMany(scene => scene.Roots))
                if (Below(root, what) is { } it) return it;
        return Scenes.All<Label>().FirstOrDefault(label => label.Text == what)?.Node;
    }

    /// <summary>The first active component of a kind.</summary>
    public T Find<T>() where T : class =>
        Scenes.All<T>().FirstOrDefault() ?? throw new KeyNotFoundException($"There is no {typeof(T).Name}.");

    /// <summary>
    /// Moves the pointer to the middle of an object, follows it until it can be read, and
    /// clicks, over three frames or more.
    /// </summary>
    public Robot Click(IHasNode it, int button = 0)
    {
        Point(it);
        for (var looked = 0f; !Pointer.IsSettled && looked < 1; looked += Frame) Point(it);
        app.Input.Press(button);
        Step();
        app.Input.Release(button);
        return Step();
    }

    public Robot Click(string what) => Click(Find(what));

    /// <summary>Moves the pointer to the middle of an object.</summary>
    public Robot Point(IHasNode it)
    {
        Layout.Now();
        var (x, y, width, height) = it.Node.Rect.Pixels;
        app.Input.Move(x + width / 2f, y + height / 2f);
        return Step();
    }

    /// <summary>Presses on an object and pulls so many pixels, over some frames.</summary>
    public Robot Drag(IHasNode it, float x, float y, int frames = 4)
    {
        Point(it);
        return Drag(x, y, frames);
    }

    /// <summary>Presses where the pointer is, and pulls so many pixels.</summary>
    public Robot Drag(float x, float y, int frames = 4)
    {
        var from = Pointer.Position;
        app.Input.Press();
        for (var i = 1; i <= frames; i++)
        {
            var at = from + new Vector2(x, y) * i / frames;
            app.Input.Move(at.X, at.Y);
            Step();
        }
        app.Input.Release();
        return Step();
    }

    /// <summary>Types a text into whatever has the focus.</summary>
    public Robot Type(string text)
    {
        app.Input.Type(text);
        return Step();
    }

    /// <summary>Presses keys together and lets them go again.</summary>
    public Robot Press(params ReadOnlySpan<Key> keys)
    {
        foreach (var key in keys) app.Input.KeyDown(key);
        Step();
        for (var i = keys.Length - 1; i >= 0; i--) app.Input.KeyUp(keys[i]);
        return Step();
    }

    private static Node? Below(Node node, string path)
    {
        if (!node.ActiveInScene) return null;
        if (node.Find(path) is { ActiveInScene: true } it) return it;
        return node.Children.Select(child => Below(child, path)).FirstOrDefault(found => found != null);
    }

    private static string Seen() =>
        string.Join(", ", Scenes.All<Label>().Where(label => label.Text != "").Select(label => $"'{label.Text}'").Take(40));
}
