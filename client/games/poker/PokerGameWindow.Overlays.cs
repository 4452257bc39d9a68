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
        foreach (var overlay in (Node?[])[TournamentWarmup, TournamentPlaying, TournamentBreak, TournamentWaitingBreak, TournamentWaitingBubble, TournamentEnd])
            overlay!.Active = false;
        if (!game.is_tournament) return;
        Log.Plain("Tournament overlay: " + game.tour_state);
        if (game.tour_state != TournamentState.PLAYING)
        {
            foreach (var seat in Players) DropCards(seat);
            CardHandler.HideAllCards();
            DropTempObjects();
        }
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
        TournamentOverlays();
        var winner = new WinnerItemObj();
        winner.Initialize(message.data);
        if (!PlayerProfile.CheckCurrentUser(winner.id)) return;
        TourWinPanel.Instance.Show(winner, PokerTourInfoWindow.Show);
        HideMenu();
        ShowMenu();
    }

    private void ShowWinners()
    {
        foreach (var slot in TournamentWinners) slot.Show(false);
        var winners = TexasHoldem.get_tour_winners(GameManager.getManagerFromIname(game.iname)) ?? [];
        foreach (var (slot, winner) in TournamentWinners.Zip(QuorraObj.GetArray<WinnerItemObj>(winners).OrderBy(winner => winner.place)))
            slot.Show().Setup(winner);
    }

    partial void BuildOverlays()
    {
        var level = Kit.Title("", 22);
        level.Align = Edge.TopLeft;
        TournamentWinners = [new(), new(), new()];
        OverlayPanel.Holding(
            TournamentPlaying = Kit.Well(Row(0, level).Loose().At(Edge.Left, 14)).Size(230, 128).At(Edge.BottomLeft, 16, 136).Named("TournamentPlaying"),
            TournamentWarmup = Notice("TournamentWarmup", Kit.Title("", 34)),
            TournamentBreak = Notice("TournamentBreak", Kit.Title("", 34)),
            TournamentWaitingBreak = Notice("TournamentWaitingBreak", Kit.Title("", 27).Key("game", "TOUR_WAITING_BREAK").Wrap(400)),
            TournamentWaitingBubble = Notice("TournamentWaitingBubble", Kit.Title("", 27).Key("game", "TOUR_WAITING_BUBBLE").Wrap(400)),
            TournamentEnd = Kit.Plate(Column(16, Kit.Title("", 46).Key("game", "TOUR_END"), Row(12, [.. TournamentWinners.Select(slot => slot.Node)]).Align(Edge.Top)))
                .Size(720, 380).At(Edge.Top, 0, 130).Named("TournamentEnd"),
            KickAnimationImage = Picture("badges/kick").Size(84, 84).At(Edge.Centre).Show(false),
            BuildKickPanel());
    }

    partial void CreateOverlays()
    {
        KickAnimationImage.TakesClicks = false;
        KickAnimationFrames = [.. Enumerable.Range(0, 5).Select(i => Assets.Picture("badges/kick-" + i)).OfType<Sprite>()];
        if (MultiTable.instance is not { } tables) return;
        tables.Poker.Tile = new PokerMultitableHelper().Built();
        tables.Poker.NewEntry = (table, tile) => new PokerGamePreview((TexasHoldem)table, tile);
        tables.Poker.Shown = () => bound;
        tables.Poker.Bind = table => game = (TexasHoldem)table;
    }

    private static Node Notice(string name, Label text)
    {
        text.Align = Edge.Centre;
        return Kit.Plate(Row(0, text)).Size(520, 150).At(Edge.Top, 0, 226).Named(name);
    }
}
