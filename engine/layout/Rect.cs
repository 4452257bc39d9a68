namespace engine.layout;

/// <summary>
/// The rectangle of an object. Its size is a share of the parent's plus <see cref="SizeDelta"/>; its pivot
/// lies <see cref="AnchoredPosition"/> away from the same point of the anchor area. y grows upwards.
/// </summary>
public sealed class Rect
{
    private readonly Node node;

    // The place comes first: thousands may be set in every frame, and memory is read line by line.
    private Vector2 anchored, anchorMin = Vector2.Zero, anchorMax = Vector2.One, pivot = new(0.5f), delta, size, min;

    /// <summary>What the layout found out about the wishes of the content.</summary>
    internal Vector2 Least = Vector2.Zero, Wish = Vector2.Zero;

    /// <summary>The SizeDelta that code asked for; a group may have given another. NaN where nobody asked.</summary>
    internal Vector2 Asked = new(float.NaN);

    /// <summary>The size for which the content was laid out last.</summary>
    internal Vector2 LaidOut = new(float.NaN);

    // Sides that follow the content, outside of groups.
    private bool fitX, fitY;

    internal Rect(Node node) => this.node = node;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value);
    }

    public Vector2 AnchoredPosition
    {
        get => anchored;
        set
        {
            if (anchored == value) return;
            var by = value - anchored;
            anchored = value;
            node.Drift(by);
        }
    }

    public Vector2 SizeDelta
    {
        get => delta;
        set
        {
            fitX = fitY = false;
            Asked = value;
            Set(ref delta, value);
        }
    }

    /// <summary>The lower left corner, seen from the lower left of the anchor area.</summary>
    public Vector2 OffsetMin
    {
        get => anchored - delta * pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The upper right corner, seen from the upper right of the anchor area.</summary>
    public Vector2 OffsetMax
    {
        get => anchored + delta * (Vector2.One - pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The size it really has; setting it leaves the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            node.Refresh();
            return size;
        }
        set => SizeDelta = delta + value - Size;
    }

    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>The lower left corner, seen from the pivot.</summary>
    public Vector2 Min
    {
        get
        {
            node.Refresh();
            return min;
        }
    }

    /// <summary>The upper right corner, seen from the pivot.</summary>
    public Vector2 Max => Min + size;

    /// <summary>Whether width or height follow the content while no group decides.</summary>
    public bool FitWidth
    {
        get => fitX;
        set => SetFit(ref fitX, value);
    }

    public bool FitHeight
    {
        get => fitY;
        set => SetFit(ref fitY, value);
    }

    internal bool Fits => fitX || fitY;

    /// <summary>Tells whether a point, seen from the pivot, lies inside.</summary>
    public bool Contains(Vector2 local)
    {
        Vector2 min = Min, max = Max;
        return local.X >= min.X && local.Y >= min.Y && local.X < max.X && local.Y < max.Y;
    }

    /// <summary>Tells whether a point of the screen, in pixels, lies inside.</summary>
    public bool Covers(Vector2 pixel) => HitTest.Covers(node, pixel);

    /// <summary>Lies along an edge of the parent, so far inside and so wide or high.</summary>
    public void SetInset(Edge edge, float inset, float length)
    {
        var axis = edge is Edge.Left or Edge.Right ? 0 : 1;
        var end = edge is Edge.Right or Edge.Top;
        anchorMin[axis] = anchorMax[axis] = end ? 1 : 0;
        var wanted = delta;
        wanted[axis] = length;
        SizeDelta = wanted;
        anchored[axis] = end ? -inset - length * (1 - pivot[axis]) : inset + length * pivot[axis];
        node.Moved();
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void Corners(Span<Vector3> corners)
    {
        Vector2 min = Min, max = Max;
        ref readonly var world = ref node.World;
        corners[0] = Vector3.Transform(new Vector3(min.X, min.Y, 0), world);
        corners[1] = Vector3.Transform(new Vector3(min.X, max.Y, 0), world);
        corners[2] = Vector3.Transform(new Vector3(max.X, max.Y, 0), world);
        corners[3] = Vector3.Transform(new Vector3(max.X, min.Y, 0), world);
    }

    /// <summary>The part of the screen that it covers, in whole pixels from the lower left.</summary>
    public (int X, int Y, int Width, int Height) Pixels
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            Corners(corners);
            var low = Vector3.Min(Vector3.Min(corners[0], corners[1]), Vector3.Min(corners[2], corners[3])) * Screen.PixelsPerUnit;
            var high = Vector3.Max(Vector3.Max(corners[0], corners[1]), Vector3.Max(corners[2], corners[3])) * Screen.PixelsPerUnit;
            int x = (int)MathF.Round(low.X), y = (int)MathF.Round(low.Y);
            return (x, y, (int)MathF.Round(high.X) - x, (int)MathF.Round(high.Y) - y);
        }
    }

    internal void Shift(Vector2 by) => anchored += by;

    /// <summary>Works out the size and returns the place of the pivot, seen from the parent's pivot.</summary>
    internal Vector2 Resolve(Rect? parent, out bool resized)
    {
        var whole = parent?.size ?? Screen.Units;
        var corner = parent?.min ?? Vector2.Zero;
        var (oldSize, oldMin) = (size, min);
        size = (anchorMax - anchorMin) * whole + delta;
        min = -pivot * size;
        resized = size != oldSize || min != oldMin;
        return corner + whole * (anchorMin + (anchorMax - anchorMin) * pivot) + anchored;
    }

    /// <summary>Puts it where a group wants it, seen from the left or the top of the parent.</summary>
    internal void Put(int axis, float start, float length)
    {
        var anchor = axis == 0 ? 0 : 1;
        var place = axis == 0 ? start + length * pivot.X : -start - length * (1 - pivot.Y);
        if (anchorMin[axis] == anchor && anchorMax[axis] == anchor && delta[axis] == length
            && anchored[axis] == place)
            return;
        anchorMin[axis] = anchorMax[axis] = anchor;
        delta[axis] = length;
        anchored[axis] = place;
        node.Moved();
    }

    /// <summary>Gives a side the size of its content.</summary>
    internal void FitTo(int axis, float length)
    {
        if (delta[axis] == length) return;
        delta[axis] = length;
        node.Moved();
    }

    /// <summary>Sets the places and sizes of the builder's words, without asking for a size.</summary>
    internal void Place(Vector2 min, Vector2 max, Vector2 at, Vector2 position, Vector2 sizeDelta)
    {
        if ((anchorMin, anchorMax, pivot, anchored, delta) == (min, max, at, position, sizeDelta)) return;
        (anchorMin, anchorMax, pivot, anchored, delta) = (min, max, at, position, sizeDelta);
        node.Moved();
        node.Rearrange();
    }

    public void CopyFrom(Rect other)
    {
        (anchorMin, anchorMax, pivot, anchored, delta) = (other.anchorMin, other.anchorMax, other.pivot, other.anchored, other.delta);
        (fitX, fitY, Asked) = (other.fitX, other.fitY, other.Asked);
    }

    private void SetFit(ref bool side, bool value)
    {
        if (side == value) return;
        side = value;
        node.Rearrange();
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        node.Moved();
        node.Rearrange();
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + (max - min) * pivot;
    }
}
