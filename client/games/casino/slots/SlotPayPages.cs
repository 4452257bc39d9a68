using core.models.casino;
using core.state.catalogue;

namespace client.games.casino.slots;

/// <summary>
/// What a machine pays, on pages in place of its reels: the best symbols, the others, and the lines.
/// </summary>
public sealed class SlotPayPages : Component
{
    private const int BestThings = 3, FirstOfLines = 2, LinesOnPage = 15;

    // A page of lines shows hundreds.
    private static readonly Sprite place = Assets.Draw("a place on a line",
        """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 18 22"><rect width="18" height="22" rx="4" fill="#fff"/></svg>""");

    private Label title = null!, counter = null!;
    private int page;

    public Node[] PayTables = [];
    public Button[] HidePayTableButtons = [], HelpNextButtons = [], HelpPrevButtons = [];

    public required Slot Machine { get; init; }

    public required SlotSkinControls Skin { get; init; }

    protected override void Build()
    {
        Node.Add(new Image { Color = Skin.Palette.Trim, Corners = 16 });
        PayTables = [BestPage(), OthersPage(), .. Enumerable.Range(0, Machine.bet_line_pos_matrix.Count).Chunk(LinesOnPage).Select(LinesPage)];
        HelpPrevButtons = [IconButton("icons/back", () => Turn(-1)).Named("PreviousPage")];
        HelpNextButtons = [IconButton("icons/fwd", () => Turn(1)).Named("NextPage")];
        HidePayTableButtons = [IconButton("icons/close").Named("ClosePayTable")];
        HidePayTableButtons[0].Node.Add(new GameCancelButton());
        counter = Kit.Amount("", 21).In(Look.Mist).Align(Edge.Centre).Size(52, 0);
        Compose(
            title = Kit.Title().At(Edge.TopLeft, 28, 18),
            Row(8, HelpPrevButtons[0], counter, HelpNextButtons[0], Space(8), HidePayTableButtons[0]).Loose().At(Edge.TopRight, 16, 14),
            Box(PayTables).Stretch(24, 76, 24, 16));
        ShowPage();
    }

    private void Turn(int step)
    {
        page = (page + step + PayTables.Length) % PayTables.Length;
        ShowPage();
    }

    private void ShowPage()
    {
        for (var i = 0; i < PayTables.Length; i++) PayTables[i].Active = i == page;
        title.Key("slot", page >= FirstOfLines ? "PAYTABLE_LINES" : "PAYTABLE_TITLE");
        counter.Text = $"{page + 1} / {PayTables.Length}";
    }

    private Node BestPage() => Column(12,
        Ground(Row(20, Pays(SlotPays.Wild, 120), Column(6,
            Kit.Strong().In(Skin.Palette.Glow).Key("slot", "PAYTABLE_WILD"),
            Kit.Paragraph("", 500).Key("slot", "PAYTABLE_JACKPOT")).Align(Edge.Left).Loose()).Stretch()).Size(796, 136),
        Row(11, [.. SlotPays.Symbols[..BestThings].Select(symbol => Ground(Pays(symbol, 104)).Size(258, 124).Node)]).Loose(),
        Kit.Paragraph("", 780).In(Look.Mist).Key("slot", "PAYTABLE_TEXT"));

    private Node OthersPage() =>
        Grid(4, 190, 160, 12, [.. SlotPays.Symbols[BestThings..^1].Select(symbol => Ground(Pays(symbol, 84)).Node)]).Align(Edge.Centre);

    private Node LinesPage(int[] lines) =>
        Grid(5, 150, 104, 11, [.. lines.Select(line => Ground(Diagram(line)).Node)]).Align(Edge.Centre);

    private Image Ground(Node content) =>
        new Image { Color = Color.Lerp(Skin.Palette.Trim, Skin.Palette.Reel, 0.4f), Corners = 10 }.Holding(content);

    private Node Pays(char symbol, float size)
    {
        var rows = Enumerable.Range(SlotPays.Fewest, SlotPays.Most - SlotPays.Fewest + 1).Reverse().Select(count => Row(6,
            Kit.Line(count + "×").In(Look.Ivory),
            Kit.Amount(((double)SlotPays.Of(symbol, count)).WholeChips()).In(Skin.Palette.Glow).Lowered().Named($"Pays{count}")).Loose());
        var picture = new Image(Skin.GetSymbol(symbol.ToString())).Size(size, size);
        return Row(10, picture, Column(0, [.. rows]).Align(Edge.Left).Loose()).Loose().Named("Symbol-" + symbol);
    }

    private Node Diagram(int line)
    {
        var cells = Machine.bet_line_pos_matrix[line];
        var colour = WinLineDrawing.ColourOf(line);
        var dots = Enumerable.Range(0, SlotCabinet.Reels * SlotCabinet.Rows)
            .Select(cell => new Image(place) { Color = cells.Contains((uint)cell) ? colour : Skin.Palette.Trim }.Node);
        var number = Kit.Amount(Values.Text(line + 1)!).In(colour).Align(Edge.Centre).Size(26, 0);
        return Row(6, number, Grid(SlotCabinet.Reels, 18, 22, 3, [.. dots]).Size(102, 72)).Loose();
    }
}
