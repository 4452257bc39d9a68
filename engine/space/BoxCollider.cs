namespace engine.space;

/// <summary>A box in space that a <see cref="RayCast"/> can hit. Its object's name tells what it stands for.</summary>
public sealed class BoxCollider : Component
{
    public BoxCollider() { }

    public BoxCollider(Vector3 size, Vector3 center = default) => (Size, Center) = (size, center);

    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Where a ray enters the box, in lengths of its direction; none when it misses.</summary>
    internal float? Distance(in RayCast ray)
    {
        if (!Matrix4x4.Invert(Node.World, out var back))
            return null;
        var from = Vector3.Transform(ray.Origin, back) - Center;
        var way = Vector3.TransformNormal(ray.Direction, back);
        float enter = 0, leave = float.PositiveInfinity;
        for (var axis = 0; axis < 3; axis++)
        {
            var half = Math.Abs(Size[axis]) / 2;
            if (Math.Abs(way[axis]) < 1e-9f)
            {
                if (Math.Abs(from[axis]) > half)
                    return null;
                continue;
            }
            var (a, b) = ((-half - from[axis]) / way[axis], (half - from[axis]) / way[axis]);
            enter = Math.Max(enter, Math.Min(a, b));
            leave = Math.Min(leave, Math.Max(a, b));
        }
        return enter <= leave ? enter : null;
    }
}
