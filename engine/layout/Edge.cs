namespace engine.layout;

/// <summary>An edge, a corner or the centre of a rectangle; also the nine ways to align something in it.</summary>
public enum Edge { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight }

/// <summary>Where an edge lies in a rectangle.</summary>
public static class Edges
{
    /// <summary>The point as parts of width and height, 0,0 at the lower left.</summary>
    public static Vector2 Point(this Edge edge) => new((int)edge % 3 * 0.5f, 1 - (int)edge / 3 * 0.5f);
}
