using core.models.players;
using core.models.poker;

namespace client.games.poker;

/// <summary>What the state of a table's model means for its picture.</summary>
internal static class TableMoment
{
    // The last hand can be looked at until the next one comes, when it comes.
    private const double SecondsToNextHand = 5;

    /// <summary>Until somebody else has to act, the table still names the one who acted last.</summary>
    public static bool IsActing(this TexasHoldem table, Player player) =>
        table.is_bid_round && player is { state: not PlayerState.SAT_OUT, timer.running: true } && player.chair == table.acting_idx;

    /// <summary>Once the hand is over, whoever has lost all chips simply has none.</summary>
    public static bool IsAllIn(this TexasHoldem table, Player player) =>
        player is { chips: 0, state: PlayerState.PLAYING } && !table.IsOver();

    /// <summary>The last hand may still lie there, but whoever turns to the table now finds none.</summary>
    public static bool IsOver(this TexasHoldem table) => table.state is TableState.REBUY or TableState.IDLE || table.IsResting();

    /// <summary>The table keeps the pot and the last actions until the next hand begins. By then only the winners matter.</summary>
    public static bool IsPaidOut(this TexasHoldem table) =>
        table.state == TableState.WINNINGS || table.players.Exists(player => player.won > 0);

    /// <summary>
    /// Warm-up, break, bubble or end of a tournament, or nobody to play the next hand with: nothing of the last one stays in sight.
    /// </summary>
    public static bool IsResting(this TexasHoldem table) => table.idle_for > SecondsToNextHand
        || (table.is_tournament && table.tour_state is not (TournamentState.NONE or TournamentState.PLAYING));

    /// <summary>The running timer, again and again until it has run out. The time bank follows a turn's time.</summary>
    public static IEnumerable<PlayerTimer> TimeLeft(this Player player)
    {
        player.use_time_bank();
        while (player.timer is { running: true, left: > 0 } timer)
        {
            yield return timer;
            player.use_time_bank();
        }
    }

    public static string Short(this double amount) => amount.MoneyFormat(true);
}
