using client.lobby.tournaments;
using core.models.poker;
using core.state;

namespace client.games.poker.overlays;

/// <summary>How a tournament stands, told over its table: the stakes and the time, a break, or the three who won.</summary>
public sealed class TournamentOverlay : Component
{
    private int toldSeconds = -1;
    private TournamentState toldState;

    public Node Warmup = null!, Playing = null!, Break = null!, WaitingBreak = null!, WaitingBubble = null!, End = null!;
    public TournamentWinner[] Winners = [new(), new(), new()];

    private static TexasHoldem Table => PokerGameWindow.game;

    /// <summary>Shows the stage of the table's tournament; nothing at any other table.</summary>
    public void ShowStage()
    {
        foreach (var stage in Node.Children) stage.Active = false;
        if (!Table.is_tournament || StageOf(Table.tour_state) is not { } shown) return;
        // The stakes or the language may have changed within the second.
        toldSeconds = -1;
        shown.Active = true;
        if (shown == End) ShowWinners();
    }

    protected override void Build() => this.Stretch().Compose(
        Playing = new TournamentClockPanel().Built().At(Edge.BottomLeft, 16, 56),
        Warmup = Notice("icons/trophy", Kit.Title("", 34)),
        Break = Notice("icons/clock", Kit.Title("", 34)),
        WaitingBreak = Notice("icons/clock", Kit.Title("", 27).Key("game", "TOUR_WAITING_BREAK").Wrap(400)),
        WaitingBubble = Notice("icons/chips", Kit.Title("", 27).Key("game", "TOUR_WAITING_BUBBLE").Wrap(400)),
        End = BuildEnd());

    // The texts change once a second.
    protected override void OnFrame()
    {
        if (!Table.is_tournament) return;
        // The winners wait behind the player's own result.
        if (Table.tour_state == TournamentState.END) End.Active = TourWinPanel.instance is not { IsExpected: true };
        var seconds = (int)Table.tour_timer.left;
        if (seconds == toldSeconds && Table.tour_state == toldState) return;
        (toldSeconds, toldState) = (seconds, Table.tour_state);
        var time = $"{seconds / 60 % 60:00}:{seconds % 60:00}";
        if (toldState == TournamentState.PLAYING) Playing.Get<TournamentClockPanel>()!.Put(Table, time);
        if (toldState == TournamentState.WARMUP) Tell(Warmup, "TOUR_STARTS_IN", time);
        if (toldState == TournamentState.BREAK) Tell(Break, "TOUR_BREAK_ENDS_IN", time);
    }

    private static void Tell(Node stage, string key, string time) =>
        stage.Below<Label>()!.Text = Localized.Get("game", key, new LParams { ["time"] = time });

    private static Node Notice(string icon, Label text)
    {
        text.Align = Edge.Centre;
        return Kit.Plate(Column(8, Picture(icon).In(Look.Brass).Size(36, 36), text)).Size(480, 160).At(Edge.Centre, 0, 78);
    }

    private static void LeaveFinishedTable()
    {
        // A reconnect has closed it already.
        if (MultiTable.Instance.IsValidGame(Table.iname!)) MultiTable.Instance.CloseGame(Table.iname!);
        WindowManager.Instance.CloseWindow(WindowID.PokerGame);
    }

    private Node BuildEnd()
    {
        var leave = Kit.MainButton("…", LeaveFinishedTable).Key("menu", "QUIT_TABLE").Named("LeaveTable");
        leave.Node.Add(new GameEnterButton());
        var plate = Kit.Plate(
            Kit.Title("", 46).Key("game", "TOUR_END"),
            Row(12, [.. Winners.Select(winner => winner.Built().Node)]).Align(Edge.Top).Loose(),
            leave)
            .Size(720, 0).At(Edge.Centre, 0, 44);
        plate.Node.Add(new RowColumn { Vertical = true, Gap = 16, Padding = new Padding(32, 28, 32, 28) });
        return plate;
    }

    private Node? StageOf(TournamentState state) => state switch
    {
        TournamentState.WARMUP => Warmup,
        TournamentState.PLAYING => Playing,
        TournamentState.BREAK => Break,
        TournamentState.WAITING_BREAK => WaitingBreak,
        TournamentState.WAITING_BUBBLE => WaitingBubble,
        TournamentState.END => End,
        _ => null,
    };

    private void ShowWinners()
    {
        foreach (var slot in Winners) slot.Show(false);
        var winners = TexasHoldem.get_tour_winners(GameManager.getManagerFromIname(Table.iname)) ?? [];
        var first = QuorraObj.GetArray<WinnerItemObj>(winners).OrderBy(winner => winner.place);
        foreach (var (slot, winner) in Winners.Zip(first))
            slot.Show().Setup(winner);
    }
}
