namespace core.tours;

// Long lists travel as one list of column names and rows of bare cells.
public static partial class HoldemTourList
{
    /// <summary>One field of a row record and the column it comes from.</summary>
    public readonly record struct ColumnMap(string to, string from, Func<object?, object?> Read,
        object? Missing);

    public static readonly IReadOnlyList<ColumnMap> reg_player_trans_map =
        [TextFrom("id", "hashed_id"), TextFrom("name", "display_name"), TextFrom("avatar_url", "avatar_url")];

    public static readonly IReadOnlyList<ColumnMap> bet_level_trans_map =
        [NumberFrom("ante", "ante"), NumberFrom("sblind", "sb"), NumberFrom("bblind", "bb"),
            new("break_secs", "break_secs", cell => Values.Integer(cell) ?? 0, 0)];

    public static readonly IReadOnlyList<ColumnMap> losers_trans_map = [.. reg_player_trans_map, new("date", "date", cell => DateOf(cell), null)];

    [Given]
    public static readonly IReadOnlyList<ColumnMap> winners_trans_map = [.. losers_trans_map, new("prize", "prize.chips", cell => cell, null)];

    public static readonly IReadOnlyList<ColumnMap> prize_trans_map =
        [NumberFrom("chips", "chips"), TextFrom("satellite_iname", "satellite"), new("spec_prize", "special", cell => cell, null)];

    public static readonly IReadOnlyList<ColumnMap> table_ingame_player_trans_map =
        [.. reg_player_trans_map, NumberFrom("chips", "chips"), TextFrom("iname", "table_iname")];

    public static readonly IReadOnlyList<ColumnMap> table_trans_map =
    [
        TextFrom("iname", "iname"), TextFrom("ename", "ename"), new("num_players", "players_n", cell => Values.Integer(cell), null),
        NumberFrom("min_chips", "min_chips"), NumberFrom("max_chips", "max_chips"),
    ];

    public static List<Record> parseRegPlayers(IReadOnlyList<object?> header, IReadOnlyList<object?> data) =>
        Table(reg_player_trans_map, header, data);

    public static List<Record> parseBetLevels(IReadOnlyList<object?> header, IReadOnlyList<object?> data) =>
        Table(bet_level_trans_map, header, data);

    public static List<Record> parseLosers(IReadOnlyList<object?> header, IReadOnlyList<object?> data) =>
        Table(losers_trans_map, header, data);

    public static List<Record> parseFalloutPlayers(IReadOnlyList<object?> header,
        IReadOnlyList<object?> data) =>
        Table(losers_trans_map, header, data);

    /// <summary>One payout for each paid place, the first place first; its cells stand at fixed positions.</summary>
    public static List<Record> parsePayouts(IReadOnlyList<object?> data, Record? prizes,
        Record? satellite_iname_map) =>
        [.. data.OfType<IReadOnlyList<object?>>()
            .Select(row => Payout(Values.Number(Cell(row, 0)), Values.Text(Cell(row, 1)) ?? "", Cell(row, 2), prizes, satellite_iname_map))];

    /// <summary>
    /// The header names a winner's prize with three columns that stand in one cell of the row, as a list;
    /// the date behind it therefore stands two cells earlier than its name.
    /// </summary>
    public static List<Record> parseWinners(IReadOnlyList<object?> header, IReadOnlyList<object?> data,
        Record? prizes, Record? satellite_iname_map)
    {
        var date = Position(header, "date") is >= 0 and var at ? at - (prize_trans_map.Count - 1) : -1;
        var prizeAt = Position(header, "prize.chips");
        int Offset(string column) => prizeAt < 0 ? -1 : Position(header, "prize." + column) - prizeAt;
        int chips = Offset("chips"), satellite = Offset("satellite"), special = Offset("special");

        var winners = Table(reg_player_trans_map, header, data);
        foreach (var (winner, row) in winners.Zip(data.OfType<IReadOnlyList<object?>>()))
        {
            var cell = prizeAt < 0 ? null : Cell(row, prizeAt);
            if (cell != null && cell is not IReadOnlyList<object?>)
                throw new FormatException("A winner's prize is not a list");
            var prize = cell as IReadOnlyList<object?>;
            winner["payout"] = Payout(
                prize == null || chips < 0 ? 0 : Values.Number(Cell(prize, chips)),
                prize == null || satellite < 0 ? "" : Values.Text(Cell(prize, satellite)),
                prize == null || special < 0 ? null : Cell(prize, special),
                prizes, satellite_iname_map);
            winner["date"] = date < 0 ? null : DateOf(Cell(row, date));
        }
        return winners;
    }

    /// <summary>The tables of a running tournament, each with the players who sit there.</summary>
    public static List<Record> parseTables(IReadOnlyList<object?> header_tables,
        IReadOnlyList<object?> data_tables,
        IReadOnlyList<object?> header_players, IReadOnlyList<object?> data_players)
    {
        var seated = Position(header_players, "table_iname") < 0 || Position(header_tables, "iname") < 0
            ? Enumerable.Empty<Record>().ToLookup(player => player.Text("iname"))
            : Table(table_ingame_player_trans_map, header_players, data_players).ToLookup(player => player.Text("iname"));

        var tables = Table(table_trans_map, header_tables, data_tables);
        foreach (var table in tables)
            table["players"] = seated[table.Text("iname")].Select(WithoutTable).ToList();
        return tables;
    }

    /// <summary>The special prizes of a tournament, by the key that payouts name them with.</summary>
    public static Record parseSpecPrizes(Record data)
    {
        var prizes = new Record();
        foreach (var (key, prize) in data) prizes[key] = SpecialPrize(prize as Record);
        return prizes;
    }

    /// <summary>The names of the tournaments that can be won entry to, by instance name.</summary>
    public static Record parseSatelliteInameMap(IReadOnlyList<object?> data)
    {
        var names = new Record();
        foreach (var pair in data.OfType<IReadOnlyList<object?>>())
            if (Values.Text(Cell(pair, 0)) is { } iname) names[iname] = LocaleOf(Cell(pair, 1));
        return names;
    }

    /// <summary>What a place wins: chips, entry to another tournament, a special prize.</summary>
    internal static Record Payout(double chips, string? satellite_iname, LocaleReference? satellite_name, Record? spec_prize) => new()
    {
        ["chips"] = chips,
        ["satellite_iname"] = satellite_iname,
        ["satellite_name"] = satellite_name,
        ["spec_prize"] = spec_prize,
    };

    internal static Record SpecialPrize(Record? prize) => new()
    {
        ["click_url"] = prize?.Text("click_url"),
        ["image_url"] = prize?.Text("image_url"),
        ["description"] = LocaleOf(prize?["description"]),
    };

    private static Record Payout(double chips, string? satellite, object? special, Record? prizes,
        Record? satellites) =>
        Payout(chips, satellite, satellite == null ? null : satellites?[satellite] as LocaleReference,
            special == null ? null : prizes?.Nested(Values.Text(special)!));

    private static Record WithoutTable(Record player)
    {
        player.Remove("iname");
        return player;
    }

    private static List<Record> Table(IReadOnlyList<ColumnMap> map, IReadOnlyList<object?> header,
        IReadOnlyList<object?> data)
    {
        var columns = map.Select(column => (column, at: Position(header, column.from))).ToArray();
        var rows = new List<Record>(data.Count);
        foreach (var row in data.OfType<IReadOnlyList<object?>>())
        {
            var record = new Record();
            foreach (var (column, at) in columns) record[column.to] = at < 0
                ? column.Missing
                : column.Read(Cell(row, at));
            rows.Add(record);
        }
        return rows;
    }

    private static int Position(IReadOnlyList<object?> header, string column)
    {
        for (var i = 0; i < header.Count; i++)
            if (Values.Text(header[i]) == column) return i;
        return -1;
    }

    private static object? Cell(IReadOnlyList<object?> row, int at) => at < row.Count ? row[at] : null;

    private static ColumnMap TextFrom(string to, string from) => new(to, from, Values.Text, "");

    private static ColumnMap NumberFrom(string to, string from) =>
        new(to, from, cell => Values.Number(cell), 0.0);
}
