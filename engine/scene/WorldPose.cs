namespace engine.scene;

/// <summary>Where an object stands in the world, to put it there again below another parent.</summary>
internal readonly record struct WorldPose(Vector3 Position, Quaternion Rotation, Vector3 Scale, Vector2 Size)
{
    public static WorldPose Of(Node node) =>
        new(node.WorldPosition, node.WorldRotation, ScaleOf(node), node.HasRect ? node.Rect.Size : default);

    public void PutOn(Node node)
    {
        node.WorldRotation = Rotation;
        node.Scale = Vector3.One;
        var above = ScaleOf(node);
        node.Scale = new Vector3(Ratio(Scale.X, above.X), Ratio(Scale.Y, above.Y), Ratio(Scale.Z, above.Z));
        if (node.HasRect) node.Rect.Size = Size;
        node.WorldPosition = Position;
    }

    private static float Ratio(float whole, float part) => part == 0 ? 0 : whole / part;

    private static Vector3 ScaleOf(Node node)
    {
        var all = node.Scale;
        for (var above = node.IsSpace ? null : node.Parent; above != null; above = above.IsSpace
            ? null
            : above.Parent)
            all *= above.Scale;
        return all;
    }
}
