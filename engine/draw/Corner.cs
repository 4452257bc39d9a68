namespace engine.draw;

/// <summary>
/// A corner of a piece that a graphic writes: a point seen from the pivot, its
/// place in the texture, its colour.
/// </summary>
public readonly record struct Corner(Vector2 At, Vector2 Uv, Color Color)
{
    public Corner(Vector2 at, Color color) : this(at, default, color) { }
}
