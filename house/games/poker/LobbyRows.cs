namespace house.games.poker;

/// <summary>How the lobby and a newly joined table describe a table.</summary>
public static class LobbyRows
{
    /// <summary>The columns of a lobby row, in their order.</summary>
    public static Record Row(PokerTable table)
    {
        var rules = table.Rules;
        return new Record
        {
            ["iname"] = table.Instance,
            ["ename"] = rules.Name,
            ["privacy_level"] = rules.Privacy,
            ["plys_n"] = $"{table.Seats.Count()}",
            ["max_plys_n"] = $"{rules.Seats}",
            ["stake_lo"] = Wire.Text(rules.SmallBlind),
            ["stake_hi"] = Wire.Text(rules.BigBlind),
            ["normT"] = $"{rules.NormalTime}",
            ["priority"] = "0",
            ["wait_list_l"] = "0",
            ["invitation_needed"] = "0",
            ["creator_player_hashed_id"] = rules.Creator,
            ["sl_rn"] = Values.Text(rules.LeastRounds) ?? "-",
            ["sl_ef"] = Values.Text(rules.LeastEfficiency) ?? "-",
            ["stat_hph"] = $"{table.Statistics.HandsPerHour}",
            ["stat_avgpot"] = $"{(int)table.Statistics.AveragePot}",
            ["stat_ppfp"] = $"{(int)table.Statistics.SeeFlop}",
        };
    }

    /// <summary>A row and everything else there is to know about the table.</summary>
    public static Record Details(PokerTable table)
    {
        var details = Row(table);
        var rules = table.Rules;
        // Whoever has company plays, also in the moment between two hands.
        var ready = table.Seats.Count(seat => seat.State != SeatState.SatOut);
        var playing = ready > 1 ? ready : 0;
        details["bimin"] = Wire.Text(rules.LeastBuyIn);
        details["bimax"] = Wire.Text(rules.GreatestBuyIn);
        details["sb"] = Wire.Text(rules.SmallBlind);
        details["bb"] = Wire.Text(rules.BigBlind);
        details["poolT"] = $"{rules.PoolTime}";
        details["spects_n"] = $"{table.Audience.Watchers.Count(watcher => table.SeatOf(watcher.Account) == null)}";
        details["plys_playing_n"] = $"{playing}";
        details["plys_waiting_n"] = $"{ready - playing}";
        details["plys_satout_n"] = $"{table.Seats.Count() - ready}";
        details["players"] = table.Seats.Select(seat => new Record
        {
            ["hashed_id"] = seat.Player.Id,
            ["display_name"] = seat.Player.Name,
            ["avatar_url"] = table.Casino.Picture(seat.Player),
            ["chair"] = seat.Chair,
            ["chips"] = Wire.Text(seat.Chips),
            ["subscribed"] = Wire.Text(seat.Player.IsVip(table.Now)),
        });
        return details;
    }

    /// <summary>What someone who joins a table has to know to build it.</summary>
    public static Record Terms(PokerTable table) => new()
    {
        ["iname"] = table.Instance,
        ["ename"] = table.Rules.Name.Replace('=', '-'),
        ["limit"] = "N",
        ["privacy_level"] = table.Rules.Privacy,
        ["seats"] = $"{table.Rules.Seats}",
        ["sb"] = Wire.Text(table.Rules.SmallBlind),
        ["bb"] = Wire.Text(table.Rules.BigBlind),
        ["bimin"] = Wire.Text(table.Rules.LeastBuyIn),
        ["bimax"] = Wire.Text(table.Rules.GreatestBuyIn),
        ["eff_bimin"] = Wire.Text(table.Rules.LeastBuyIn),
        ["eff_bimax"] = Wire.Text(table.Rules.GreatestBuyIn),
        ["rake"] = "0",
        ["ante"] = Wire.Text(table.Rules.Ante),
        ["minbet"] = Wire.Text(table.Rules.BigBlind),
        ["normT"] = $"{table.Rules.NormalTime}",
        ["poolT"] = $"{table.Rules.PoolTime}",
    };
}
