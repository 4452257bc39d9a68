using core.models.players;
using core.models.poker;

namespace client.games.poker;

/// <summary>What the state of a table's model means for its picture.</summary>
internal static class TableMoment
{
    /// <summary>Between the betting rounds the table still names the one who acted last.</summary>
    public static bool IsActing(this TexasHoldem table, Player player) =>
        table.is_bid_round && player.state != PlayerState.SAT_OUT && player.chair == table.acting_idx;

    /// <summary>The table keeps the pot and the last actions until the next hand begins. By then only the winners matter.</summary>
    public static bool IsPaidOut(this TexasHoldem table) => table.players.Exists(player => player.won > 0);

    /// <summary>Warm-up, break, bubble or end of a tournament: nothing of the last hand stays in sight.</summary>
    public static bool IsResting(this TexasHoldem table) =>
        table.is_tournament && table.tour_state is not (TournamentState.NONE or TournamentState.PLAYING);

    public static string Short(this double amount) => amount.MoneyFormat(true);
}
