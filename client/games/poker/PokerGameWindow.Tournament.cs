using core.models.poker;

namespace client.games.poker;

// The clock of a tournament, written into the overlay of its stage.
public sealed partial class PokerGameWindow
{
    public Node? TournamentWarmup, TournamentPlaying, TournamentBreak, TournamentWaitingBreak, TournamentWaitingBubble, TournamentEnd;

    private int toldSeconds = -1;
    private TournamentState toldState;

    // The texts change once a second.
    private void TellTournamentTime()
    {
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
