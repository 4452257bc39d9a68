namespace core.tours;

public static partial class HoldemTourList
{
    /// <summary>
    /// A tournament's players in the order to show: registered ones, or seated and
    /// fallen out, or the final places.
    /// </summary>
    public static Record[] getListItemPlayers(Record item) => item["state"] switch
    {
        HoldemTourState.REGISTERING or HoldemTourState.ANNOUNCED =>
            [.. item.Records("registered_players").Select(player => Standing(player))],
        HoldemTourState.PLAYING => Running(item),
        _ =>
        [
            .. item.Records("winners").Select(player => Standing(player, fell_out: true, payout: player.Nested("payout"))),
            .. item.Records("losers").Select(player => Standing(player, fell_out: true)),
        ],
    };

    // The last one to fall out stands right behind those who still sit, at the place he is paid for.
    private static Record[] Running(Record item)
    {
        var seated = item.Records("tables")
            .SelectMany(table => table.Records("players").Select(player => Standing(player, table: table, chips: player.Number("chips"))))
            .OrderByDescending(player => player.Number("chips"))
            .ToList();
        var payouts = item.Records("payout_items").ToList();
        var fallen = item.Records("fallout_players").Reverse()
            .Select((player, k) => Standing(player, fell_out: true, payout: payouts.ElementAtOrDefault(seated.Count + k)));
        return [.. seated, .. fallen];
    }

    private static Record Standing(Record player, bool fell_out = false, Record? table = null, Record? payout = null, double chips = 0) => new()
    {
        ["id"] = player.Text("id", ""),
        ["name"] = player.Text("name", ""),
        ["avatar_url"] = player.Text("avatar_url", ""),
        ["chips"] = chips,
        ["table"] = table,
        ["fell_out"] = fell_out,
        ["date"] = fell_out ? player["date"] : null,
        ["payout"] = payout,
    };
}
