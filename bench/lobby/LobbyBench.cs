/*
 * Times a GameListHoldem of 5,000 generated rows against a plain List sort of the same items, and
 * yields one Row for each of two workloads. Run is an iterator, so rows and list are built when
 * the first result is asked for, and both measurements share them. Their order matters: UpdateOne
 * works under the filter and sorts that Show left in the list.
 */
using core.models.lobby;

namespace bench.lobby;

/// <summary>
/// A lobby of 5,000 poker tables, filtered and sorted as the lobby shows them,
/// beside a plain sort of the same rows.
/// </summary>
internal static class LobbyBench
{
    private const int Tables = 5000, Rounds = 500;

    public static IEnumerable<Row> Run()
    {
        var random = new Random(1);
        var rows = Enumerable.Range(0, Tables).Select(i =>
            new object?[] { "tpoker_holdem_nl-" + i, "#" + random.Next(100000), random.Next(7), 6, 5 << random.Next(8), 10, 15, "public" }).ToArray();
        var list = new GameListHoldem();
        // These keys name the columns of the rows above in order, so row[0] is iname, by which
        // UpdateOne finds its table, and row[2] is plys_n.
        list.setKeys(["iname", "ename", "plys_n", "max_plys_n", "stake_lo", "stake_hi", "normT", "privacy_level"]);
        list.pushMany(rows);
        var next = 0;
        yield return Measure("5,000 tables, filtered and sorted anew", Show, 4);
        yield return Measure("5,000 tables, one of them updated", UpdateOne, 0.1);

        Row Measure(string name, Action ours, double limit) =>
            Row.Ratio(name, PairedTiming.Run(Rounds, () => PairedTiming.Time(ours), () => PairedTiming.Time(PlainSort)), limit);

        void Show()
        {
            list.removeFilters();
            list.removeSorts();
            list.addFilter("privacy_level", "public", FilterType.STRING);
            list.addSort("playable", FilterType.BOOL, true);
            list.addSort("ename", FilterType.STRING);
            list.getItems();
        }

        void UpdateOne()
        {
            // The counter goes up between the two lines: the first call takes row 0 and writes 1,
            // the seventh takes row 6 and writes 0.
            var row = rows[next++ % Tables];
            row[2] = next % 7;
            list.update((string)row[0]!, row);
            list.getItems();
        }

        void PlainSort()
        {
            List<GameListItemHoldem> shown = [.. list.items];
            shown.Sort((a, b) => a.playable != b.playable ? b.playable.CompareTo(a.playable) : string.CompareOrdinal(a.ename, b.ename));
        }
    }
}
