namespace engine.layout;

/// <summary>Distances from the four edges of a rectangle.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }

    public float Before(int axis) => axis == 0 ? Left : Top;
    public float Both(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}
