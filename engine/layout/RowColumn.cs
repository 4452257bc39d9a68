namespace engine.layout;

/// <summary>Children side by side, or one below the other.</summary>
public sealed class RowColumn : LayoutGroup
{
    private bool vertical, stretch, keepSizes;
    private float gap;

    public bool Vertical { get => vertical; set => Set(ref vertical, value); }
    public float Gap { get => gap; set => Set(ref gap, value); }

    /// <summary>Children take the whole height of a row, or the whole width of a column.</summary>
    public bool Stretch { get => stretch; set => Set(ref stretch, value); }

    /// <summary>Only places the children and leaves their sizes alone.</summary>
    public bool KeepSizes { get => keepSizes; set => Set(ref keepSizes, value); }

    protected override void MeasureWidth() => MeasureAll(0);
    protected override void PlaceWidth() => PlaceAll(0);
    protected override void MeasureHeight() => MeasureAll(1);
    protected override void PlaceHeight() => PlaceAll(1);

    private bool IsAlong(int axis) => vertical == (axis == 1);

    private void MeasureAll(int axis)
    {
        float least = 0, wish = 0;
        foreach (var child in Items)
        {
            var (childLeast, childWish) = keepSizes
                ? (child.Rect.Size[axis], child.Rect.Size[axis])
                : (LeastOf(child, axis), WishOf(child, axis));
            least = IsAlong(axis) ? least + childLeast : MathF.Max(least, childLeast);
            wish = IsAlong(axis) ? wish + childWish : MathF.Max(wish, childWish);
        }
        var extra = Padding.Both(axis) + (IsAlong(axis) ? gap * Math.Max(0, Items.Length - 1) : 0);
        SetWish(axis, least + extra, wish + extra);
    }

    private void PlaceAll(int axis)
    {
        if (keepSizes) PlaceOnly(axis);
        else if (IsAlong(axis)) PlaceAlong(axis);
        else PlaceAcross(axis);
    }

    // Each child gets its least size, then fills up to its wish in proportion; what
    // is left goes to those that grow.
    private void PlaceAlong(int axis)
    {
        float least = 0, wish = 0, grow = 0;
        foreach (var child in Items)
        {
            least += LeastOf(child, axis);
            wish += WishOf(child, axis);
            grow += child.Element?.Grow ?? 0;
        }
        var gaps = gap * Math.Max(0, Items.Length - 1);
        var room = Rect.Size[axis] - Padding.Both(axis) - gaps;
        var fill = wish > least ? Math.Clamp((room - least) / (wish - least), 0, 1) : 1;
        var spare = grow > 0 ? MathF.Max(0, room - wish) : 0;
        var start = StartOf(axis, least + (wish - least) * fill + spare + gaps);
        foreach (var child in Items)
        {
            var length = LeastOf(child, axis) + (WishOf(child, axis) - LeastOf(child, axis)) * fill;
            if (spare > 0) length += spare * (child.Element?.Grow ?? 0) / grow;
            Put(child, axis, start, length);
            start += length + gap;
        }
    }

    private void PlaceAcross(int axis)
    {
        var room = Rect.Size[axis] - Padding.Both(axis);
        foreach (var child in Items)
        {
            var length = stretch
                ? room
                : MathF.Max(LeastOf(child, axis), MathF.Min(WishOf(child, axis), room));
            Put(child, axis, StartOf(axis, length), length);
        }
    }

    private void PlaceOnly(int axis)
    {
        var needed = gap * Math.Max(0, Items.Length - 1);
        foreach (var child in Items) needed += child.Rect.Size[axis];
        var start = StartOf(axis, needed);
        foreach (var child in Items)
        {
            var length = child.Rect.Size[axis];
            Put(child, axis, IsAlong(axis) ? start : StartOf(axis, length), length);
            start += length + gap;
        }
    }
}
