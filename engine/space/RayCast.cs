namespace engine.space;

/// <summary>A straight line from a point into a direction, to find what it meets.</summary>
public readonly record struct RayCast(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>The nearest active box on the way, or none.</summary>
    public BoxCollider? Nearest() => Nearest(out _);

    public BoxCollider? Nearest(out Vector3 point)
    {
        BoxCollider? found = null;
        var nearest = float.PositiveInfinity;
        foreach (var box in SpaceScene.Now.Boxes)
            if (box.IsLive && box.Distance(this) is { } distance && distance < nearest)
                (found, nearest) = (box, distance);
        point = found is null ? default : At(nearest);
        return found;
    }
}
