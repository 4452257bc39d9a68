namespace client.ui.layout;

/// <summary>
/// A grid whose columns together are always as wide as the group, padding or not.
/// The cells keep their height.
/// </summary>
public sealed class ScalableGridLayoutGroup : LayoutGroup
{
    // Cells that fit exactly must not be lost to rounding.
    private const float Slack = 0.001f;

    private Corner m_StartCorner;
    private Axis m_StartAxis;
    private Vector2 m_CellSize = new(100), m_Spacing;
    private Constraint m_Constraint;
    private int m_ConstraintCount = 2;

    public ScalableGridLayoutGroup() => Align = Edge.TopLeft;

    public enum Corner { UpperLeft, UpperRight, LowerLeft, LowerRight }

    /// <summary>Horizontal fills the rows first, Vertical the columns.</summary>
    public enum Axis { Horizontal, Vertical }

    public enum Constraint { Flexible, FixedColumnCount, FixedRowCount }

    [Given] public Corner startCorner { get => m_StartCorner; set => Set(ref m_StartCorner, value); }
    [Given] public Axis startAxis { get => m_StartAxis; set => Set(ref m_StartAxis, value); }
    public Vector2 cellSize { get => m_CellSize; set => Set(ref m_CellSize, value); }
    public Vector2 spacing { get => m_Spacing; set => Set(ref m_Spacing, value); }
    public Constraint constraint { get => m_Constraint; set => Set(ref m_Constraint, value); }
    public int constraintCount
    {
        get =>
        m_ConstraintCount; set => Set(ref m_ConstraintCount, Math.Max(1, value));
    }

    private int Columns => m_Constraint switch
    {
        Constraint.FixedColumnCount => m_ConstraintCount,
        Constraint.FixedRowCount => LinesOf(m_ConstraintCount),
        _ => Fitting(0),
    };

    private int Rows => m_Constraint switch
    {
        Constraint.FixedColumnCount => LinesOf(m_ConstraintCount),
        Constraint.FixedRowCount => m_ConstraintCount,
        _ => Fitting(1),
    };

    public void CalculateLayoutInputHorizontal()
    {
        var flexible = m_Constraint == Constraint.Flexible;
        var least = flexible ? 1 : Columns;
        var wished = flexible ? (int)MathF.Ceiling(MathF.Sqrt(Items.Length)) : Columns;
        SetWish(0, Padding.Both(0) + Length(0, least), Padding.Both(0) + Length(0, wished));
    }

    /// <summary>
    /// The cells get their stretched width here already, because what is in them is laid out for it next.
    /// </summary>
    public void SetLayoutHorizontal() => PlaceCells(false);

    public void CalculateLayoutInputVertical()
    {
        var height = Padding.Both(1) + Length(1, m_Constraint == Constraint.Flexible ? LinesOf(Columns) : Rows);
        SetWish(1, height, height);
    }

    public void SetLayoutVertical() => PlaceCells(true);

    protected override void MeasureWidth() => CalculateLayoutInputHorizontal();
    protected override void PlaceWidth() => SetLayoutHorizontal();
    protected override void MeasureHeight() => CalculateLayoutInputVertical();
    protected override void PlaceHeight() => SetLayoutVertical();

    private void PlaceCells(bool alsoHeights)
    {
        if (Items.IsEmpty) return;
        var rowsFirst = m_StartAxis == Axis.Horizontal;
        var perLine = Math.Max(1, rowsFirst ? Columns : Rows);
        var lines = Math.Max(1, LinesOf(perLine));
        var across = Math.Clamp(Columns, 1, rowsFirst ? Items.Length : lines);
        var down = Math.Clamp(Rows, 1, rowsFirst ? lines : Items.Length);
        var left = StartOf(0, Length(0, across));
        var top = StartOf(1, Length(1, down));
        var width = (Rect.Width - m_Spacing.X * (across - 1)) / across;
        for (var i = 0; i < Items.Length; i++)
        {
            var x = rowsFirst ? i % perLine : i / perLine;
            var y = rowsFirst ? i / perLine : i % perLine;
            if (m_StartCorner is Corner.UpperRight or Corner.LowerRight) x = across - 1 - x;
            if (m_StartCorner is Corner.LowerLeft or Corner.LowerRight) y = down - 1 - y;
            Put(Items[i], 0, left + (width + m_Spacing.X) * x, width);
            if (alsoHeights) Put(Items[i], 1, top + (m_CellSize.Y + m_Spacing.Y) * y, m_CellSize.Y);
        }
    }

    private int LinesOf(int cellsInLine) => (int)Math.Ceiling((double)Items.Length / cellsInLine);

    private int Fitting(int axis)
    {
        var step = m_CellSize[axis] + m_Spacing[axis];
        return step <= 0
            ? int.MaxValue
            : Math.Max(1, (int)((Rect.Size[axis] - Padding.Both(axis) + m_Spacing[axis] + Slack) / step));
    }

    private float Length(int axis, int cells) =>
        cells == 0 ? 0 : (m_CellSize[axis] + m_Spacing[axis]) * cells - m_Spacing[axis];
}
