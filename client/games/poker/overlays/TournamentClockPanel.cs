using core.models.poker;

namespace client.games.poker.overlays;

/// <summary>The stakes of a tournament table, how long they last, and what follows.</summary>
public sealed class TournamentClockPanel : Component
{
    private const float Width = 184, Margin = 12;

    public Label Blinds = null!, Ante = null!, Time = null!, Next = null!;

    public void Put(TexasHoldem table, string time)
    {
        Write(Blinds, 26, "BLINDS", new LParams { ["blinds"] = Pair(table.sblind, table.bblind) });
        Write(Ante.Show(table.ante > 0), 21, "ANTE", new LParams { ["ante"] = table.ante.MoneyFormat() });
        // A level ends in the middle of a hand, whose blinds have been paid.
        Write(Time, 16, (int)table.tour_timer.left > 0 ? "TOUR_BET_LEVEL_ENDS_IN" : "TOUR_BET_LEVEL_ENDED", new LParams { ["time"] = time });
        Write(Next, 14, "TOUR_BLINDS_WILL_BE", new LParams { ["blinds"] = Pair(table.tour_next_sblind, table.tour_next_bblind) });
    }

    protected override void Build()
    {
        this.Size(Width, 0);
        Node.Add(new Image("seat-plate") { TakesClicks = false });
        Node.Add(new RowColumn { Vertical = true, Gap = 2, Align = Edge.TopLeft, Padding = new Padding(Margin, 10, Margin, 10) });
        Compose(Blinds = Kit.Amount(), Ante = Kit.Amount("", 21), Time = Kit.Line(), Next = Kit.Note());
    }

    private static string Pair(double small, double big) => small.MoneyFormat() + "/" + big.MoneyFormat();

    private static void Write(Label label, float size, string key, LParams values)
    {
        label.Text = Localized.Get("game", key, values);
        label.FitInto(Width - 2 * Margin, size);
    }
}
