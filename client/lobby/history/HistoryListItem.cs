namespace client.lobby.history;

/// <summary>One row of the play history: six columns, and a click that looks closer.</summary>
public sealed class HistoryListItem : ListRow
{
    public const float Height = 74;

    private const int Count = 6;
    private const float Left = 24, Right = 48, TextSize = 17, AmountSize = 26;

    private static readonly Columns columns = new(0, 1 / 6f, 2 / 6f, 3 / 6f, 4 / 6f, 5 / 6f);

    private Action? click;

    public Label[] Texts = [];

    /// <summary>Six texts side by side: the cells of a row, or the captions above them.</summary>
    public static Node InLine(IEnumerable<Label> texts) => columns.Put(texts).Stretch(Left, 0, Right, 0);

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
            label.FitInto((width - Left - Right) / Count - 12, isAmount ? AmountSize : TextSize);
        }
    }

    protected override void Build()
    {
        base.Build();
        Texts = [.. Enumerable.Range(0, Count).Select(_ => Kit.Line())];
        Compose(InLine(Texts), Picture("icons/fwd").In(Look.Mist).Size(24, 24).At(Edge.Right, 18));
    }

    protected override void OnCreated() => this.OnClick(() => click?.Invoke());
}
