namespace engine.draw;

/// <summary>Cuts everything below its object to its rectangle.</summary>
public sealed class Mask : Component
{
    internal Mask? Outer;

    /// <summary>What it and the masks around it leave to see.</summary>
    internal Cut Seen { get; private set; }

    internal void Refresh()
    {
        ref readonly var world = ref Node.World;
        Vector2 min = Rect.Min, max = Rect.Max;
        Vector2 a = At(world, min), b = At(world, max), c = At(world, new Vector2(min.X, max.Y)), d = At(world, new Vector2(max.X, min.Y));
        var own = new Cut(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        Seen = Outer != null ? own.And(Outer.Seen) : own;
    }

    private static Vector2 At(in Matrix4x4 world, Vector2 corner)
    {
        var at = Vector3.Transform(new Vector3(corner, 0), world);
        return new Vector2(at.X, at.Y);
    }
}
