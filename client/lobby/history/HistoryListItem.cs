namespace client.lobby.history;

/// <summary>One row of the play history: six columns, and a click that looks closer.</summary>
public sealed class HistoryListItem : ListRow
{
    public const float Height = 74;

    private const int Columns = 6;
    private const float Left = 24, Right = 48, TextSize = 17, AmountSize = 26;

    private Action? click;

    public Label[] Texts = [];

    /// <summary>Lays six texts out as the columns of a row, so that captions and cells agree.</summary>
    public static Node InColumns(Label[] texts)
    {
        for (var i = 0; i < texts.Length; i++)
        {
            var rect = texts[i].Align(Edge.Left).Stretch().Rect;
            rect.AnchorMin = new Vector2((float)i / Columns, 0);
            rect.AnchorMax = new Vector2((i + 1f) / Columns, 1);
            rect.OffsetMin = rect.OffsetMax = Vector2.Zero;
        }
        return Box([.. texts.Select(text => text.Node)]).Stretch(Left, 0, Right, 0);
    }

    /// <param name="cells">Texts, and numbers for amounts of chips.</param>
    /// <param name="width">That of the whole row.</param>
    public void Setup(object[] cells, float width, Action onClick)
    {
        click = onClick;
        foreach (var (label, cell) in Texts.Zip(cells))
        {
            var isAmount = cell is double;
            label.Text = cell is double chips ? chips.MoneyFormat() : (string)cell;
            label.Font(isAmount ? FontName.Amount : FontName.Text).In(isAmount ? Look.Brass : Look.Ivory);
            label.FitInto((width - Left - Right) / Columns - 12, isAmount ? AmountSize : TextSize);
        }
    }

    protected override void Build()
    {
        base.Build();
        Texts = [.. Enumerable.Range(0, Columns).Select(_ => Kit.Line())];
        Compose(InColumns(Texts), Picture("icons/fwd").In(Look.Mist).Size(24, 24).At(Edge.Right, 18));
    }

    protected override void OnCreated() => this.OnClick(() => click?.Invoke());
}
