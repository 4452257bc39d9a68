namespace engine.input.pointers;

/// <summary>Something that the pointer did to an object. Points are pixels from the lower left.</summary>
/// <param name="Target">The object of the graphic that was hit, which may lie below
/// the one that hears of it.</param>
/// <param name="Clicks">1 for a press or click, 2 for the second of a double click, and so on.</param>
public readonly record struct PointerEvent(PointerKind Kind, Node Target, int Button, Vector2 Point,
    Vector2 Moved, int Clicks = 0)
{
    /// <summary>The point in the space of an object, seen from its pivot.</summary>
    public Vector2 On(IHasNode it) => HitTest.ToLocal(it.Node, Point) ?? default;
}
