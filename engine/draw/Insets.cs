namespace engine.draw;

/// <summary>Distances from the four edges, in units.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Vector2 LowerLeft => new(Left, Bottom);
    public Vector2 UpperRight => new(Right, Top);
    public Vector2 Sum => LowerLeft + UpperRight;
}
