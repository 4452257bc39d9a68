using core.models.casino;

namespace client.games.casino.videopoker;

/// <summary>
/// What each hand pays at the chosen bet. The hand that won is marked, and the amounts count to a new bet.
/// </summary>
public sealed class VideoPokerPayTable : Component
{
    private const float CountSeconds = 1, LabelSize = 17, TextRoom = 240;

    private readonly List<(Image Ground, Label Name, Label Amount)> listRows = [];
    private double[] paytable_displayed = [];
    private int paytable_displayed_idx;
    private Routine? paytableAnimator;
    private Node ListContent = null!;

    /// <summary>Makes the rows of a variant.</summary>
    public void Fill(VideoPoker machine)
    {
        Stop(paytableAnimator);
        foreach (var row in listRows) row.Ground.Show(false).Node.Destroy();
        listRows.Clear();
        var lines = machine.payout_table;
        foreach (var line in lines) listRows.Add(ListItemPrefab(line.hand_rank));
        foreach (var row in listRows) ListContent.Holding(row.Ground);
        paytable_displayed = [.. lines.Select(line => line.amount)];
        paytable_displayed_idx = machine.bet_idx;
        WriteAmounts();
        UpdatePaytable(machine);
    }

    public void UpdatePaytable(VideoPoker machine)
    {
        var hue = VideoPokerSkinData.Of(machine.manager).Hue;
        foreach (var (i, (ground, name, amount)) in listRows.Index())
        {
            var won = i == machine.win_table_row;
            ground.Color = won ? hue : Color.Clear;
            name.Color = won ? Look.On(hue) : Look.Ivory;
            amount.Color = won ? Look.On(hue) : Look.Brass;
        }
        if (paytable_displayed_idx == machine.bet_idx) return;
        paytable_displayed_idx = machine.bet_idx;
        Stop(paytableAnimator);
        paytableAnimator = Run(AnimatePaytable(CountSeconds, machine.payout_table));
    }

    protected override void Build()
    {
        Node.Add(new Image("plate"));
        Compose(ListContent = Column(0).Fill().Stretch(18, 24, 18, 24));
    }

    private (Image Ground, Label Name, Label Amount) ListItemPrefab(string rank)
    {
        var name = Kit.Strong(Localized.Get("game", rank), LabelSize).At(Edge.Left, 14).Named("LabelText");
        var amount = Kit.Amount("", 28).At(Edge.Right, 14, -2).Named("AmountText");
        var ground = new Image { Corners = 7 }.Holding(name, amount).Grow().Named(rank);
        if (listRows.Count > 0)
        {
            // A fine line between two rows.
            var rule = Kit.Rule().Stretch(6, 0, 6, 0);
            rule.Node.Rect.SetInset(Edge.Top, -1, 1);
            ground.Holding(rule);
        }
        return (ground, name, amount);
    }

    private Steps AnimatePaytable(float duration, List<WinTable> lines)
    {
        var from = paytable_displayed.ToArray();
        for (var time = 0f; time < duration;)
        {
            yield return Wait.Frame;
            time += Clock.Delta;
            var way = MoneyIterator.QuintEaseInOut(MathF.Min(time / duration, 1));
            for (var i = 0; i < from.Length; i++)
                paytable_displayed[i] = double.Lerp(from[i], lines[i].amount, way);
            WriteAmounts();
        }
    }

    private void WriteAmounts()
    {
        foreach (var (i, (_, name, amount)) in listRows.Index())
        {
            amount.Text = paytable_displayed[i].WholeChips();
            name.FitInto(TextRoom - amount.Wish.X, LabelSize);
        }
    }
}
