namespace core.runtime;

/// <summary>
/// Prepares rows of a list of poker tables for display: seats, stakes, state and statistics as texts.
/// </summary>
[Given]
public static class ListGamesFormatter
{
    private static readonly string[] Derived = ["seats", "stakes", "empty", "full", "fast", "statlimit", "stat_avgpot_n", "elite", "ename_l"];
    private static readonly string[] Rewritten = ["stake_lo", "sl_ef", "sl_rn", "stat_avgpot"];

    /// <summary>Formats one row in place.</summary>
    public static Record formatItem(Record input) => Format(input, reduceHigh: false);

    /// <summary>
    /// Formats a list held as names of columns and rows of cells; the derived cells stand behind the others.
    /// </summary>
    public static Record format(Record input, string keys = "keys", string values = "values")
    {
        var columns = (List<object?>)input[keys]!;
        var names = columns.Select(name => Values.Text(name)!).ToArray();
        columns.AddRange(Derived);
        foreach (var cells in ((List<object?>)input[values]!).Cast<List<object?>>())
        {
            var row = new Record();
            for (var i = 0; i < names.Length; i++) row[names[i]] = cells[i];
            Format(row, reduceHigh: true);
            foreach (var name in Rewritten)
                if (Array.LastIndexOf(names, name) is >= 0 and var at) cells[at] = row[name];
            cells.AddRange(Derived.Select(name => row[name]));
        }
        return input;
    }

    public static string localizeEname(string iname, string ename) => "";

    private static Record Format(Record row, bool reduceHigh)
    {
        var efficiency = row.Integer("sl_ef", 0);
        var players = row.Integer("plys_n");
        row["seats"] = row.Text("plys_n") + "/" + row.Text("max_plys_n");
        row["stakes"] = Money.format(row.Number("stake_lo"), true) + "/" + Money.format(row.Number("stake_hi"), reduceHigh);
        row["empty"] = players == 0;
        row["full"] = players == row.Integer("max_plys_n");
        row["fast"] = row.Integer("normT", 0) < 9;
        row["statlimit"] = row["sl_rn"] != null || row["sl_ef"] != null;
        row["stake_lo"] = row.Number("stake_lo");
        row["sl_ef"] = row["sl_ef"] == null || efficiency < 0 ? "-" : Values.Text(efficiency) + "%";
        row["sl_rn"] ??= "-";
        row["stat_avgpot_n"] = row.Number("stat_avgpot");
        row["stat_avgpot"] = Money.format(row.Number("stat_avgpot"), true);
        return row;
    }
}
