/*
 * Turns the server's clock messages into timer, state and blind changes on open poker tables.
 * Messages about the tournament as a whole go through ForAll to the tables whose tour_manager is
 * the sender, while BetLevel and the wait in the bubble touch just the table they are handed. Run
 * and Stop pair a timer change with a new state, and BetLevel restarts the timer without changing
 * the state.
 */
using core.models.poker;
using static core.net.DataFormats;

namespace core.messages.poker.tournaments;

/// <summary>
/// A tournament's clock, breaks and bubble. Most of it is said once and holds for
/// all of its tables that are open here.
/// </summary>
internal static class TournamentClock
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_WARMUP", DELIMITED, WarmUp },
        { "CA_MSG_START_BREAK", DELIMITED, message => Run(message, TournamentState.BREAK) },
        { "CA_MSG_BREAK_SECS_LEFT", DELIMITED, message => Run(message, TournamentState.BREAK) },
        { "CA_MSG_BREAK_IS_COMING", DELIMITED, message => ForAll(message, table => Stop(table, TournamentState.WAITING_BREAK)) },
        { "CA_MSG_END_BREAK", DELIMITED, message => ForAll(message, table => Stop(table, table.tour_state)) },
        { "CA_MSG_START_BUBBLE", DELIMITED, message => ForAll(message, table => table.tour_in_bubble = true) },
        { "CA_MSG_WAIT_FOR_TABLES_IN_BUBBLE", DELIMITED, (_, table) => Stop(table, TournamentState.WAITING_BUBBLE) },
        { "CA_MSG_TOURNAMENT_END", DELIMITED, message => ForAll(message, End) },
        { "CA_MSG_BET_LEVEL_PARAMS", JSON, BetLevel },
        { "CA_MSG_BET_LEVEL_CHANGED" },
        { "CA_MSG_TOURNAMENT_START", null, message => TexasHoldem.forget_tour_winners(message.Sender()) },
    };

    /// <summary>The blinds, the ante and the break that come next.</summary>
    public static void NextLevel(TexasHoldem table, Record data)
    {
        // Set even when no next level is given. In that case the earlier ante and blinds stay,
        // whereas a figure missing from a given level becomes 0.
        table.tour_next_break_duration_secs = data.Integer("next_break_duration_secs", 0);
        if (data.Nested("next") is not { } next) return;
        table.tour_next_ante = next.Number("ante", 0);
        table.tour_next_bblind = next.Number("bb", 0);
        table.tour_next_sblind = next.Number("sb", 0);
    }

    private static void WarmUp(InboundMessage message)
    {
        // The winners are kept by tournament name, so those of an earlier run under this name have
        // to go before the new one begins.
        TexasHoldem.forget_tour_winners(message.Sender());
        Run(message, TournamentState.WARMUP);
    }

    private static void ForAll(InboundMessage message, Action<TexasHoldem> change)
    {
        // The list is copied first, because a change raises table events, and a table opened or
        // closed by one of them would break a loop over the live collection.
        foreach (var table in GameManager.open_games.OfType<TexasHoldem>().Where(table => table.tour_manager == message.Sender()).ToList())
            change(table);
    }

    private static void Run(InboundMessage message, TournamentState state) => ForAll(message, table =>
    {
        // Field 2 holds the seconds to count down. The timer's event is raised before the state is
        // set, so its listeners still see the former state.
        Restart(table, message.Integer(2));
        table.tour_state = state;
    });

    private static void Restart(TexasHoldem table, int seconds)
    {
        table.tour_timer.total = seconds;
        table.tour_timer.start();
        table.onTourTimerStart();
    }

    /// <summary>
    /// The caller picks the state that follows. The end of a break passes the table's own
    /// tour_state, which stops the clock and leaves the state alone.
    /// </summary>
    private static void Stop(TexasHoldem table, TournamentState state)
    {
        table.tour_timer.stop();
        table.onTourTimerStop();
        table.tour_state = state;
    }

    private static void End(TexasHoldem table)
    {
        table.tour_timer.stop();
        // Whoever was away has nothing to come back to.
        table.controlpanel.in_im_back_state = false;
        // Comes after in_im_back_state is cleared, so that the panel's update already finds the
        // flag off.
        table.updateControlPanelState(ControlPanelState.ST_NONE, force: true);
        table.tour_state = TournamentState.END;
    }

    private static void BetLevel(InboundMessage message, TexasHoldem table)
    {
        NextLevel(table, message.Json);
        Restart(table, message.Json.Integer("bet_level_end_secs", 0));
    }
}
