namespace engine.draw.rendering;

/// <summary>
/// What masks leave to see: a rectangle of the screen, in units. Pieces are cut by it before they are drawn,
/// so that a mask needs no draw call of its own.
/// </summary>
internal readonly record struct Cut(Vector2 Min, Vector2 Max)
{
    public bool Empty => Min.X >= Max.X || Min.Y >= Max.Y;

    public Cut And(Cut other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>
    /// How far inside one of the four edges a corner lies. A corner behind the plane of the screen is seen
    /// nearer to the middle, which makes the edge a slanted plane; so one rule serves flat and tilted pieces.
    /// </summary>
    public float Inside(int edge, in Vector3 at, Vector3 eye)
    {
        var depth = 1 - at.Z / eye.Z;
        return edge switch
        {
            0 => at.X - eye.X - (Min.X - eye.X) * depth,
            1 => (Max.X - eye.X) * depth - (at.X - eye.X),
            2 => at.Y - eye.Y - (Min.Y - eye.Y) * depth,
            _ => (Max.Y - eye.Y) * depth - (at.Y - eye.Y),
        };
    }
}
