using System.Runtime.InteropServices;

namespace engine.layout;

/// <summary>
/// Places the children of its object. The four passes run in order: measure widths, place widths, measure
/// heights, place heights. Own groups override them and use the helpers.
/// </summary>
public abstract class LayoutGroup : Component
{
    private readonly List<Node> items = [];
    private Edge align = Edge.Centre;
    private Padding padding;
    private float shift;

    /// <summary>Room between the edges and the children.</summary>
    public Padding Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    /// <summary>Where the children stand when there is room to spare.</summary>
    public Edge Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>Moves all children down by so much, as on a button that is pressed.</summary>
    internal float Shift
    {
        get => shift;
        set => Set(ref shift, value);
    }

    /// <summary>The children that take part, in their order.</summary>
    protected ReadOnlySpan<Node> Items => CollectionsMarshal.AsSpan(items);

    protected abstract void MeasureWidth();
    protected abstract void PlaceWidth();
    protected abstract void MeasureHeight();
    protected abstract void PlaceHeight();

    internal void Measure(int axis)
    {
        if (axis == 0) Collect();
        if (axis == 0) MeasureWidth();
        else MeasureHeight();
    }

    internal void Place(int axis)
    {
        if (axis == 0) PlaceWidth();
        else PlaceHeight();
    }

    private void Collect()
    {
        items.Clear();
        foreach (var child in Node.ChildList)
            if (child is { Active: true, HasRect: true } && child.Element is not { Ignored: true })
                items.Add(child);
    }

    /// <summary>Tells how wide (0) or high (1) the group must and would like to be, its padding included.</summary>
    protected void SetWish(int axis, float least, float wish)
    {
        Rect.Least[axis] = least;
        Rect.Wish[axis] = MathF.Max(least, wish);
    }

    /// <summary>The size below which a child shouldn't fall.</summary>
    protected static float LeastOf(Node child, int axis) => child.Rect.Least[axis];

    /// <summary>The size that a child would like to have.</summary>
    protected static float WishOf(Node child, int axis) => child.Rect.Wish[axis];

    /// <summary>Places and sizes a child, seen from the left (0) or the top (1) of the group.</summary>
    protected static void Put(Node child, int axis, float start, float length) =>
        child.Rect.Put(axis, start, length);

    /// <summary>Where the first child begins when all together need so much room.</summary>
    protected float StartOf(int axis, float needed)
    {
        var part = axis == 0 ? align.Point().X : 1 - align.Point().Y;
        return padding.Before(axis) + (Rect.Size[axis] - needed - padding.Both(axis)) * part + (axis == 1 ? shift : 0);
    }

    /// <summary>Keeps a value that the layout depends on.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (HasNode) Node.Rearrange();
    }
}
