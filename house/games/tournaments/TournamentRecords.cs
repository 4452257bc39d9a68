using house.desks.shop;

namespace house.games.tournaments;

/// <summary>How the lobby, the details and the tables describe a poker tournament.</summary>
public static class TournamentRecords
{
    private const string SpecialKey = "1";

    private static readonly string[] PlayerColumns = ["hashed_id", "display_name", "avatar_url"];

    /// <summary>What a list shows of it to this player.</summary>
    public static Record Row(Tournament tournament, Account viewer)
    {
        var plan = tournament.Plan;
        var row = new Record
        {
            ["iname"] = tournament.Name,
            ["is_scheduled"] = Wire.Text(plan.IsScheduled),
            ["state"] = tournament.IsRunning ? "PLAYING" : tournament.Phase.ToString().ToUpperInvariant(),
            ["description"] = plan.Name.ToDescription(plan.About),
            ["priority"] = plan.Priority,
            ["entry_fee"] = new Record
            {
                ["is_xp"] = Wire.Text(plan.InPoints),
                ["prize_pool"] = Wire.Text(plan.Stake),
                ["house_fee"] = Wire.Text(plan.HouseFee),
            },
            ["start_chips"] = Wire.Text(plan.StartChips),
            ["seats_n"] = plan.Seats,
            ["min_players_n"] = plan.Field,
            ["max_players_n"] = plan.Field,
            ["registered_players_n"] = tournament.Players.Count,
            ["fallout_players_n"] = tournament.Placings.Count,
            ["player_registered"] = Wire.Text(tournament.Players.Contains(viewer)),
            ["password_needed"] = Wire.Text(plan.Password != ""),
            ["for_subscribers"] = Wire.Text(plan.ForVips),
            ["current_prize_pool"] = Wire.Text(plan.PrizePool),
            ["guaranteed_prize_pool"] = Wire.Text(plan.Guaranteed),
            ["bet_level"] = tournament.Clock.Index + 1,
            ["bet_level_time_secs"] = plan.LevelSeconds,
            ["normal_time_secs"] = plan.NormalTime,
            ["pool_time_secs"] = plan.PoolTime,
        };
        // An empty date would make a client drop the whole tournament.
        var dates = new[] { ("start_date", tournament.Start), ("end_date", tournament.End), ("reg_date", tournament.RegistrationOpens) };
        foreach (var (name, date) in dates)
            if (date is { } known) row[name] = Wire.Text(known);
        var prizes = tournament.Prizes;
        row["payout_struct"] = prizes.Select(Cells);
        if (prizes[0].Seat is { } target) row["satellite_iname_info"] = Satellites(target);
        if (prizes[0].Special is { } special)
            row["special_prizes"] = new Record { [SpecialKey] = PrizeDesk.PokerForm(tournament.Casino, special) };
        return row;
    }

    /// <summary>A row and all lists. A client forgets players and tables that an update doesn't repeat.</summary>
    public static Record Details(Tournament tournament, Account viewer)
    {
        var details = Row(tournament, viewer);
        var tables = tournament.Seating.Tables.Where(table => table.Seats.Any()).ToList();
        Add("bet_level_struct", ["sb", "bb", "ante", "break_secs"], tournament.Plan.Levels.Select(level =>
            new object[] { Wire.Text(level.SmallBlind), Wire.Text(level.BigBlind), Wire.Text(level.Ante), level.BreakSeconds }));
        Add("registered_players", PlayerColumns, tournament.Players.Select(player => Of(player)));
        if (tournament.IsOver)
        {
            var best = tournament.Placings.Reverse().ToList();
            Add("winners", [.. PlayerColumns, "prize.chips", "prize.satellite", "prize.special", "date"],
                best.Where(placing => placing.Prize != null).Select(placing => Of(placing.Player, Cells(placing.Prize!), Wire.Text(placing.Date))));
            Add("losers", [.. PlayerColumns, "date"], best.Where(placing => placing.Prize == null).Select(Dated));
            return details;
        }
        Add("tables", ["iname", "ename", "players_n", "min_chips", "max_chips"], tables.Select(table => new object[]
        {
            table.Instance, table.Name, table.Seats.Count(), Wire.Text(table.Seats.Min(Stack)), Wire.Text(table.Seats.Max(Stack)),
        }));
        Add("ingame_players", [.. PlayerColumns, "chips", "table_iname"],
            tables.SelectMany(table => table.Seats.Select(seat => Of(seat.Player, Wire.Text(Stack(seat)), table.Instance))));
        Add("fallout_players", [.. PlayerColumns, "date"], tournament.Placings.Select(Dated));
        return details;

        void Add(string name, string[] header, IEnumerable<object[]> rows)
        {
            details[name + "_header"] = header;
            details[name] = rows;
        }

        object[] Of(Account player, params object[] more) =>
            [player.Id, player.Name, tournament.Casino.Picture(player), .. more];

        object[] Dated(Placing placing) => Of(placing.Player, Wire.Text(placing.Date));
    }

    public static Record Player(Casino casino, Account player) =>
        new() { ["hashed_id"] = player.Id, ["display_name"] = player.Name, ["avatar_url"] = casino.Picture(player) };

    public static Record FellOut(Casino casino, Placing placing)
    {
        var news = Player(casino, placing.Player);
        news["place"] = placing.Place;
        if (placing.Prize is not { } prize) return news;
        news["prize"] = new Record
        {
            ["chips"] = Wire.Text(prize.Chips),
            ["satellite"] = prize.Seat?.Name,
            ["special"] = prize.Special == null ? null : SpecialKey,
            ["for_seat"] = Wire.Text(prize.ForSeat),
        };
        if (prize.Seat is { } target) news["satellite_iname_info"] = Satellites(target);
        if (prize.Special is { } special) news["special_prize"] = PrizeDesk.PokerForm(casino, special);
        return news;
    }

    private static decimal Stack(Seat seat) => seat.Chips + seat.Paid;

    private static object?[] Cells(Payout prize) =>
        [Wire.Text(prize.Chips), prize.Seat?.Name, prize.Special == null ? null : SpecialKey];

    private static object[][] Satellites(Tournament target) =>
        [[target.Name, target.Plan.Name.ToDescription()]];
}
