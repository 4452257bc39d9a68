/*
 * Builds what lies over the table and shows the overlay that fits the tournament's state.
 * BuildOverlays makes the nodes, and CreateOverlays loads the kick frames and ties the window to
 * the multi-table view. After that, TournamentOverlays may be called at any change: it hides all
 * overlays and then shows at most one. The winners are filled in only when the tournament has
 * ended.
 */
using client.games.poker.tile;
using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using client.social;
using core.models.poker;
using core.state;

namespace client.games.poker;

// What lies over the table of a tournament, and how all that lies over a table is built.
public sealed partial class PokerGameWindow
{
    public TournamentWinner[] TournamentWinners = [];

    /// <summary>Shows how the tournament stands. Between its hands no card stays on the table.</summary>
    public void TournamentOverlays()
    {
        // The list is made anew on each call, since the fields are null until BuildOverlays has
        // run.
        Node?[] overlays = [TournamentWarmup, TournamentPlaying, TournamentBreak, TournamentWaitingBreak, TournamentWaitingBubble, TournamentEnd];
        // Comes before the test for a tournament, so that an ordinary table shown in the same
        // window keeps no overlay from an earlier one.
        foreach (var overlay in overlays) overlay!.Active = false;
        if (!game.is_tournament) return;
        // The stakes or the language may have changed within the second.
        toldSeconds = -1;
        Log.Plain("Tournament overlay: " + game.tour_state);
        if (game.tour_state != TournamentState.PLAYING)
        {
            // Everything left from the last hand goes: cards at the seats and on the board, flying
            // objects and the names of hands. The seats are drawn anew after that, not before.
            foreach (var seat in Players) DropCards(seat);
            CardHandler.HideAllCards();
            DropTempObjects();
            WinningHand.Active = false;
            HideBestHand();
            UpdatePlayers();
        }
        PutDealerButton();
        // A state that isn't listed shows no overlay, but the cleaning above has been done all the
        // same.
        var shown = game.tour_state switch
        {
            TournamentState.WARMUP => TournamentWarmup,
            TournamentState.PLAYING => TournamentPlaying,
            TournamentState.BREAK => TournamentBreak,
            TournamentState.WAITING_BREAK => TournamentWaitingBreak,
            TournamentState.WAITING_BUBBLE => TournamentWaitingBubble,
            TournamentState.END => TournamentEnd,
            _ => null,
        };
        if (shown == null) return;
        shown.Active = true;
        if (shown == TournamentEnd) ShowWinners();
    }

    /// <summary>Somebody is out of the tournament. The player is told the place.</summary>
    public void OnTourFellOut(Message message)
    {
        // The overlays follow whoever fell out. What comes after the id check is only for the
        // player whose result this is.
        TournamentOverlays();
        var winner = QuorraObj.From<WinnerItemObj>(message.data);
        if (!PlayerProfile.CheckCurrentUser(winner.id)) return;
        TourWinPanel.Instance.Show(winner, PokerTourInfoWindow.Show);
        HideMenu();
        ShowMenu();
    }

    private void ShowWinners()
    {
        // All slots are hidden first, because Zip stops at the shorter list: two winners fill the
        // first two slots and the third stays hidden. A missing list counts as empty, and sorting
        // by place puts the best place in the first slot.
        foreach (var slot in TournamentWinners) slot.Show(false);
        var winners = TexasHoldem.get_tour_winners(GameManager.getManagerFromIname(game.iname)) ?? [];
        foreach (var (slot, winner) in TournamentWinners.Zip(QuorraObj.GetArray<WinnerItemObj>(winners).OrderBy(winner => winner.place)))
            slot.Show().Setup(winner);
    }

    partial void BuildOverlays()
    {
        // Has to come before BuildEnd below, which builds these three slots into its plate. With
        // the array still empty, the end panel would hold no winners.
        TournamentWinners = [new(), new(), new()];
        OverlayPanel.Holding(
            TournamentPlaying = new TournamentClockPanel().Built().At(Edge.BottomLeft, 16, 56).Named("TournamentPlaying"),
            TournamentWarmup = Notice("TournamentWarmup", "icons/trophy", Kit.Title("", 34)),
            TournamentBreak = Notice("TournamentBreak", "icons/clock", Kit.Title("", 34)),
            TournamentWaitingBreak = Notice("TournamentWaitingBreak", "icons/clock", Kit.Title("", 27).Key("game", "TOUR_WAITING_BREAK").Wrap(400)),
            TournamentWaitingBubble = Notice("TournamentWaitingBubble", "icons/chips",
                Kit.Title("", 27).Key("game", "TOUR_WAITING_BUBBLE").Wrap(400)),
            TournamentEnd = BuildEnd(),
            KickAnimationImage = Picture("badges/kick").Size(84, 84).At(Edge.Centre).Show(false),
            BuildKickPanel());
    }

    partial void CreateOverlays()
    {
        KickAnimationImage.TakesClicks = false;
        // Pictures that aren't found are dropped by OfType, so there may be fewer than five
        // frames. KickAnimation divides its time by the real count.
        KickAnimationFrames = [.. Enumerable.Range(0, 5).Select(i => Assets.Picture("badges/kick-" + i)).OfType<Sprite>()];
        // Without the multi-table view there is nothing to tie in, so anything that every window
        // needs belongs above this line.
        if (MultiTable.instance is not { } tables) return;
        tables.Poker.Tile = MultiTablePreview = new PokerMultitableHelper().Built();
        tables.Poker.NewEntry = (table, tile) => new PokerGamePreview((TexasHoldem)table, tile);
        tables.Poker.Shown = () => bound;
        // Binding changes the game that the whole class reads, static methods included, so all
        // handlers and overlays then speak of the newly bound table. The cast admits only
        // TexasHoldem tables.
        tables.Poker.Bind = table => game = (TexasHoldem)table;
    }

    /// <summary>
    /// The text is created by the caller, so that each notice can have its own size, key and
    /// wrapping; only the centring is set here.
    /// </summary>
    private static Node Notice(string name, string icon, Label text)
    {
        text.Align = Edge.Centre;
        return Kit.Plate(Column(8, Picture(icon).In(Look.Brass).Size(36, 36), text)).Size(480, 160).At(Edge.Centre, 0, 78).Named(name);
    }

    private Node BuildEnd()
    {
        var plate = Kit.Plate(
            Kit.Title("", 46).Key("game", "TOUR_END"),
            Row(12, [.. TournamentWinners.Select(slot => slot.Built().Node)]).Align(Edge.Top).Loose(),
            Kit.MainButton("…", LeaveFinishedTable).Key("menu", "QUIT_TABLE").Named("LeaveTable")).Size(720, 0).At(Edge.Centre, 0, 44);
        plate.Node.Add(new RowColumn { Vertical = true, Gap = 16, Padding = new Padding(32, 28, 32, 28) });
        return plate.Named("TournamentEnd");
    }

    private static void LeaveFinishedTable()
    {
        // A reconnect has closed it already.
        if (MultiTable.Instance.IsValidGame(game.iname!)) MultiTable.Instance.CloseGame(game.iname!);
        // The window closes in either case, even when the table was no longer there to be closed.
        WindowManager.Instance.CloseWindow(WindowID.PokerGame);
    }
}
