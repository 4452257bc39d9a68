namespace engine.layout;

/// <summary>Cells of one size in rows: so many columns as told, or as many as fit.</summary>
public sealed class Grid : LayoutGroup
{
    private int columns;
    private Vector2 cell = new(100), gap;

    /// <summary>How many cells stand in a row; 0 takes as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, Math.Max(0, value)); }
    public Vector2 Cell { get => cell; set => Set(ref cell, value); }
    public Vector2 Gap { get => gap; set => Set(ref gap, value); }

    protected override void MeasureWidth()
    {
        var wished = columns > 0 ? columns : (int)MathF.Ceiling(MathF.Sqrt(Items.Length));
        SetWish(0, Padding.Both(0) + Length(0, columns > 0 ? columns : 1), Padding.Both(0) + Length(0, wished));
    }

    protected override void PlaceWidth()
    {
        var across = Math.Min(Across, Math.Max(1, Items.Length));
        var start = StartOf(0, Length(0, across));
        for (var i = 0; i < Items.Length; i++)
            Put(Items[i], 0, start + i % Across * (cell.X + gap.X), cell.X);
    }

    protected override void MeasureHeight()
    {
        var height = Padding.Both(1) + Length(1, Rows);
        SetWish(1, height, height);
    }

    protected override void PlaceHeight()
    {
        var start = StartOf(1, Length(1, Rows));
        for (var i = 0; i < Items.Length; i++)
            Put(Items[i], 1, start + i / Across * (cell.Y + gap.Y), cell.Y);
    }

    private int Rows => (Items.Length + Across - 1) / Across;

    private int Across => columns > 0 ? columns
        : cell.X + gap.X <= 0 ? Math.Max(1, Items.Length)
        : Math.Max(1, (int)((Rect.Width - Padding.Both(0) + gap.X + 0.001f) / (cell.X + gap.X)));

    private float Length(int axis, int count) =>
        count == 0 ? 0 : count * (cell[axis] + gap[axis]) - gap[axis];
}
