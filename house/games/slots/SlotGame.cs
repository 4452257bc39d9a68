using core.models.casino;
using core.state;

namespace house.games.slots;

/// <summary>One slot machine. All titles play alike; only their pictures differ.</summary>
public sealed class SlotGame(Casino casino, string manager, string name) : Machine(casino, manager, name)
{
    private static readonly decimal HighestBet = SlotRules.LineBets[^1] * SlotRules.Lines.Count;

    // Before the first spin the reels show all of their things, and no win.
    private string[] grid = ["aehfc", "bgwdb", "jdcke"];
    private int betIndex;
    private int lines = SlotRules.Lines.Count;

    /// <summary>Where the reels stop next, when the operator has said so.</summary>
    public int[]? NextStops { get; set; }

    public override decimal GreatestBuyIn => 100_000;

    public override Record Parameters => new()
    {
        ["discs_n"] = SlotRules.Reels,
        ["betlines_n"] = SlotRules.Lines.Count,
        ["linebets"] = SlotRules.LineBets,
        ["betlines"] = SlotRules.Lines.Select(rows => rows.Select((row, reel) => row * SlotRules.Reels + reel)),
    };

    private IEnumerable<IEnumerable<string>> Figures =>
        grid.Select(row => row.Select(symbol => symbol.ToString()));

    public void ChooseBet(Account player, int index)
    {
        Ready(player);
        betIndex = index < SlotRules.LineBets.Count ? index : throw new Refusal("PARAM");
        Audience.Send("SLOT_SET_LINEBET_IDX_ACK", betIndex);
    }

    public void ChooseLines(Account player, int count)
    {
        Ready(player);
        lines = count <= SlotRules.Lines.Count ? count : throw new Refusal("PARAM");
        SendLines();
    }

    public void Spin(Account player)
    {
        var seat = Ready(player);
        Play(seat, SlotRules.LineBets[betIndex] * lines, Round(seat));
    }

    protected override void SatIn(Seat seat) => SendLines();

    protected override void SendState(Account viewer)
    {
        var state = Snapshot(viewer, (seat, described) => described["bet_total"] = Wire.Text(seat.Paid));
        state["linebet_idx"] = betIndex;
        state["xs"] = SlotRules.Reels;
        state["ys"] = SlotRules.Rows;
        state["figures"] = Figures;
        Audience.SendTo(viewer, "GAME_STATE", state);
        if (SeatOf(viewer) != null) SendLines();
    }

    // It also makes a client choose its first bet: without it the spin button stays dead.
    private void SendLines() => Audience.Send("SLOT_SET_BETLINES_N_ACK", lines);

    private IEnumerable<Wait> Round(Seat seat)
    {
        var random = BeginRound();
        grid = SlotRules.Grid(NextStops ?? [.. SlotRules.Strips.Select(strip => random.Next(strip.Length))]);
        NextStops = null;
        Audience.Advance(SlotServerState.STATE_ANIM);
        Audience.Send("SLOT_SPIN_ACK", new Record { ["figures"] = Figures });
        yield return Shown(seat);

        var (bet, lineBet) = (seat.Paid, SlotRules.LineBets[betIndex]);
        var wins = SlotRules.Wins(grid, lines);
        var won = wins.Sum(win => win.Pays * lineBet);
        Settle(seat, won);
        Audience.Send("WINNINGS", new Record { ["won"] = won, ["winning_betlines"] = wins.Select(win => Describe(win, lineBet)) });
        SendChips();
        if (wins.Exists(win => win.IsJackpot))
            Casino.Jackpots.Hit(GameManager.JACKPOT_GROUP_SLOT, seat.Player, bet / HighestBet);
    }

    private static Record Describe(LineWin win, int lineBet) => new()
    {
        ["betline"] = win.Line,
        ["pattern"] = win.Count,
        ["won"] = win.Pays * lineBet,
        ["match_flags"] = Enumerable.Range(0, SlotRules.Reels).Select(reel => Wire.Text(reel < win.Count)),
    };
}
