namespace engine.motion;

/// <summary>
/// A motion that is described once and played on any object: properties of it and of its children along
/// curves, a function of time, and events. Paths lead downwards from the object that plays it; an empty one
/// means itself.
/// </summary>
public sealed class Clip(string name, float length = 0)
{
    internal readonly List<Track> Tracks = [];
    internal readonly List<(float Time, Action<Node> Act)> Events = [];

    public string Name { get; } = name;

    /// <summary>In seconds: as given, or up to the last key or event.</summary>
    public float Length { get; private set; } = length;

    /// <summary>Begins again at its end.</summary>
    public bool Loops { get; init; }

    /// <summary>
    /// Sets anything that a node or component has: <c>Set&lt;Image&gt;("Bar", curve,
    /// (bar, x) => bar.FillAmount = x)</c>.
    /// </summary>
    public Clip Set<T>(string path, Curve curve, Action<T, float> set) where T : class =>
        Add(new Track<T>(path, (target, time) => set(target, curve.At(time))), curve.Length);

    public Clip MoveX(string path, Curve curve) =>
        Set<Node>(path, curve, (node, x) => node.Rect.AnchoredPosition = node.Rect.AnchoredPosition with { X = x });

    public Clip MoveY(string path, Curve curve) =>
        Set<Node>(path, curve, (node, y) => node.Rect.AnchoredPosition = node.Rect.AnchoredPosition with { Y = y });

    public Clip Scale(string path, Curve curve) =>
        Set<Node>(path, curve, (node, scale) => node.Scale = new Vector3(scale, scale, 1));

    /// <summary>Turns about the upright axis, the flat one or the line of sight, in degrees.</summary>
    public Clip Turn(string path, Vector3 axis, Curve degrees) =>
        Set<Node>(path, degrees, (node, angle) => node.Rotation = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(angle)));

    /// <summary>The opacity of a group and all it holds.</summary>
    public Clip Opacity(string path, Curve curve) =>
        Set<Group>(path, curve, (group, alpha) => group.Alpha = alpha);

    public Clip Tint(string path, Gradient gradient, float seconds) =>
        Add(new Track<Graphic>(path, (graphic, time) => graphic.Color = gradient.At(time / seconds)), seconds);

    /// <summary>Switches an object on where the curve is above a half, and off elsewhere.</summary>
    public Clip Show(string path, Curve curve) =>
        Set<Node>(path, curve, (node, on) => node.Active = on > 0.5f);

    /// <summary>Calls a function of time in each frame.</summary>
    public Clip Each(Action<Node, float> step) => Add(new Track<Node>("", step), 0);

    /// <summary>Calls something when the clip passes a time.</summary>
    public Clip Event(float time, Action<Node> act)
    {
        var at = Events.FindIndex(other => other.Time > time);
        Events.Insert(at < 0 ? Events.Count : at, (time, act));
        Length = Math.Max(Length, time);
        return this;
    }

    private Clip Add(Track track, float length)
    {
        Tracks.Add(track);
        Length = Math.Max(Length, length);
        return this;
    }

    /// <summary>One thing that the clip changes; it is looked up when the clip starts.</summary>
    internal abstract class Track
    {
        public abstract object Find(Node root);
        public abstract void Apply(object target, float time);
    }

    private sealed class Track<T>(string path, Action<T, float> set) : Track where T : class
    {
        public override object Find(Node root) =>
            path.Length > 0 ? root.Child<T>(path)
            : root as T ?? root.Get<T>() ?? throw new InvalidOperationException($"'{root.Name}' has no {typeof(T).Name}.");

        public override void Apply(object target, float time) => set((T)target, time);
    }
}
