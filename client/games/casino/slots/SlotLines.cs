using core.models.casino;

namespace client.games.casino.slots;

/// <summary>
/// What lies behind the symbols and beside the reels: the lines, their numbers, and the lit cells of a win.
/// </summary>
public sealed class SlotLines : Component
{
    private const int Count = 15, AtLeft = 8;
    private const float TagStep = 53.7f, TagInset = 18, LineEnd = 378, CellSide = 134, Unplayed = 0.35f, AtRest = 0.15f;

    private SlotPalette palette;

    public WinLineDrawing[] WinLines = [];
    public Image[] Numbers = [];

    /// <summary>One for each reel; it stands in the row that won.</summary>
    public Image[] LitCells = [];

    /// <summary>Told with the number of a tag that is pressed, and let go.</summary>
    public Action<int>? NumberDown { get; set; }

    /// <inheritdoc cref="NumberDown"/>
    public Action<int>? NumberUp { get; set; }

    public void Dress(Slot machine, SlotPalette colours)
    {
        palette = colours;
        for (var line = 0; line < Count; line++)
        {
            var known = line < machine.bet_line_pos_matrix.Count;
            WinLines[line].Put(line, known ? Way(machine, line) : []);
            Numbers[line].Show(known);
        }
        foreach (var cell in LitCells)
        {
            var ground = cell.Node.Children[0].In(palette.ReelShade);
            ground.Children[0].In(palette.Glow);
        }
        ShowFirst(0);
    }

    /// <summary>The numbers of lines that aren't played are dim.</summary>
    public void MarkPlayed(uint lines)
    {
        for (var line = 0; line < Count; line++)
            Numbers[line].Node.Get<Group>()!.Alpha = line < lines ? 1 : Unplayed;
    }

    /// <summary>Shows so many lines, and nothing else.</summary>
    public void ShowFirst(int count)
    {
        for (var line = 0; line < Count; line++) Light(line, line < count);
        foreach (var cell in LitCells) cell.Show(false);
    }

    /// <summary>
    /// Shows one line that has won, with the cells that count. Its drawing is none
    /// for a line that the frame has no room for.
    /// </summary>
    public WinLineDrawing? ShowWin(WinLine win)
    {
        ShowFirst(0);
        var line = (int)win.bet_line;
        foreach (var (x, y) in win.matched_symbols)
            LitCells[x - 1].Show().In(WinLineDrawing.ColourOf(line)).Rect.AnchoredPosition = SlotCabinet.Middle(x - 1, y - 1);
        if (line >= Count) return null;
        Light(line, true);
        return WinLines[line];
    }

    protected override void Build()
    {
        WinLines = [.. Enumerable.Range(0, Count).Select(_ => new WinLineDrawing().Stretch().Show(false))];
        LitCells = [.. Enumerable.Range(0, SlotCabinet.Reels).Select(_ => LitCell())];
        Numbers = [.. Enumerable.Range(0, Count).Select(Tag)];
        foreach (var part in (Graphic[])[.. WinLines, .. LitCells, .. Numbers]) Compose(part);
    }

    // Lines that share cells run side by side.
    private static IEnumerable<Vector2> Way(Slot machine, int line)
    {
        var aside = new Vector2(0, line < 3 ? 0 : (line % 2 == 0 ? 1 : -1) * ((line - 1) / 2 * 6));
        var cells = machine.getBetLineCoords(line).ConvertAll(cell => SlotCabinet.Middle(cell.x - 1, cell.y - 1) + aside);
        return [cells[0] with { X = -LineEnd }, .. cells, cells[^1] with { X = LineEnd }];
    }

    // A lamp behind the symbol, which grows faint and bright before it.
    private static Image LitCell() => new Image { Corners = 10, TakesClicks = false }
        .Holding(new Image { Corners = 7, TakesClicks = false }.Stretch(3, 3, 3, 3)
            .Holding(new Image("glow") { TakesClicks = false }.Stretch()))
        .Size(CellSide, CellSide).At(Edge.Centre).Show(false);

    private Image Tag(int line)
    {
        var number = Kit.Amount(Values.Text(line + 1)!, 23).In(Look.Night950).At(Edge.Centre, 0, -2);
        var tag = new Image { Corners = 7 }.Holding(number).Size(38, 44).Named("Line" + (line + 1));
        if (line < AtLeft) tag.At(Edge.TopLeft, TagInset, TagInset + line * TagStep);
        else tag.At(Edge.TopRight, TagInset, TagInset + (line - AtLeft + 0.5f) * TagStep);
        tag.Node.Add(new Group());
        var pointer = tag.Node.Add(new PointerTriggers());
        pointer.Add(PointerKind.Press, _ => NumberDown?.Invoke(line + 1));
        pointer.Add(PointerKind.Release, _ => NumberUp?.Invoke(line + 1));
        return tag;
    }

    private void Light(int line, bool on)
    {
        WinLines[line].Show(on).Color = Color.White;
        Numbers[line].Color = Color.Lerp(WinLineDrawing.ColourOf(line), palette.Trim, on ? 0 : AtRest);
        Numbers[line].Node.Scale = new Vector3(on ? 1.14f : 1);
    }
}
