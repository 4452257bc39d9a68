namespace engine.layout;

/// <summary>
/// The rectangle of an object. Its size is a share of the parent's plus <see cref="SizeDelta"/>; its pivot lies
/// <see cref="AnchoredPosition"/> away from the same point of the anchor area. y grows upwards.
/// </summary>
public sealed class Rect
{
    private readonly Node node;
    private Vector2 anchorMin = Vector2.Zero, anchorMax = Vector2.One, pivot = new(0.5f), anchored, delta, size;

    // Sides that follow the content: outside of a group the layout gives them the size they wish for.
    internal bool FitX, FitY;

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
            anchored = value;
            node.Moved();
        }
    }

    public Vector2 SizeDelta
    {
        get => delta;
        set
        {
            FitX = FitY = false;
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
        set => SizeDelta += value - Size;
    }

    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>The lower left corner, seen from the pivot.</summary>
    public Vector2 Min => -pivot * Size;

    /// <summary>The upper right corner, seen from the pivot.</summary>
    public Vector2 Max => (Vector2.One - pivot) * Size;

    public bool Contains(Vector2 local)
    {
        Vector2 min = Min, max = Max;
        return local.X >= min.X && local.Y >= min.Y && local.X < max.X && local.Y < max.Y;
    }

    internal void Shift(Vector2 by) => anchored += by;

    /// <summary>Works out the size and returns the place of the pivot, seen from the parent's pivot.</summary>
    internal Vector2 Fit(Rect? parent)
    {
        var whole = parent?.size ?? Screen.Units;
        var corner = parent != null ? -parent.pivot * whole : Vector2.Zero;
        size = (anchorMax - anchorMin) * whole + delta;
        return corner + whole * (anchorMin + (anchorMax - anchorMin) * pivot) + anchored;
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
