using client.lobby.tournaments;
using client.lobby.tournaments.poker;
using core.models.poker;
using core.state;

namespace client.games.poker;

// The clock of a tournament, written into the overlay of its stage.
public sealed partial class PokerGameWindow
{
    // After a lost connection a tournament's table is closed and joined again, which takes a moment.
    private const float SecondsToRejoin = 3;

    public Node? TournamentWarmup, TournamentPlaying, TournamentBreak, TournamentWaitingBreak, TournamentWaitingBubble, TournamentEnd;

    private float goneFor;
    private int toldSeconds = -1;
    private TournamentState toldState;

    // Warm-up, break, bubble or end: nothing of the last hand stays in sight.
    private static bool IsResting => game.is_tournament && game.tour_state is not (TournamentState.NONE or TournamentState.PLAYING);

    // A table may be broken up, closed while the connection is lost, or given up. A tournament's details tell how it stands.
    private void LeaveTableThatIsGone()
    {
        goneFor = GameManager.open_games.Contains(game) ? 0 : goneFor + Clock.Delta;
        if (goneFor < SecondsToRejoin || TourWinPanel.Instance.IsShowing) return;
        goneFor = 0;
        if (game.is_tournament) PokerTourInfoWindow.Show(game.tour_manager);
        WindowManager.Instance.CloseWindow(WindowID.PokerGame);
    }

    // The texts change once a second.
    private void TellTournamentTime()
    {
        // The winners wait behind the player's own result.
        if (game.tour_state == TournamentState.END) TournamentEnd!.Active = TourWinPanel.instance is not { IsShowing: true };
        var seconds = (int)game.tour_timer.left;
        if (seconds == toldSeconds && game.tour_state == toldState) return;
        (toldSeconds, toldState) = (seconds, game.tour_state);
        var time = $"{seconds / 60 % 60:00}:{seconds % 60:00}";
        switch (game.tour_state)
        {
            case TournamentState.PLAYING:
                TournamentPlaying!.Get<TournamentClockPanel>()!.Put(game, time);
                break;
            case TournamentState.WARMUP:
                Tell(TournamentWarmup, Timed("TOUR_STARTS_IN", time));
                break;
            case TournamentState.BREAK:
                Tell(TournamentBreak, Timed("TOUR_BREAK_ENDS_IN", time));
                break;
        }
    }

    private static string Timed(string key, string time) => Localized.Get("game", key, new LParams { ["time"] = time });

    private static void Tell(Node? overlay, string text)
    {
        if (overlay?.Below<Label>() is { } label) label.Text = text;
    }
}
