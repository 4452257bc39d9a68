using BenchmarkDotNet.Attributes;
using core.models.lobby;

namespace bench;

/// <summary>
/// A lobby of 5,000 poker tables, filtered and sorted as the lobby shows them,
/// beside a plain sort of the same rows.
/// </summary>
[MemoryDiagnoser]
public class LobbyList
{
    private const int Tables = 5000;
    private static readonly string[] Columns = ["iname", "ename", "plys_n", "max_plys_n", "stake_lo", "stake_hi", "normT", "privacy_level"];

    private readonly GameListHoldem list = new();
    private readonly object?[][] rows = new object?[Tables][];
    private int next;

    [GlobalSetup]
    public void Fill()
    {
        var random = new Random(1);
        for (var i = 0; i < Tables; i++)
            rows[i] = ["tpoker_holdem_nl-" + i, "#" + random.Next(100000), random.Next(7), 6, 5 << random.Next(8), 10, 15, "public"];
        list.setKeys(Columns);
        list.pushMany(rows);
        Show();
    }

    [Benchmark(Baseline = true, Description = "List.Sort")]
    public List<GameListItemHoldem> PlainSort()
    {
        List<GameListItemHoldem> shown = [.. list.items];
        shown.Sort((a, b) => a.playable != b.playable ? b.playable.CompareTo(a.playable) : string.CompareOrdinal(a.ename, b.ename));
        return shown;
    }

    [Benchmark(Description = "Filter and sort anew")]
    public List<GameListItemHoldem> Show()
    {
        list.removeFilters();
        list.removeSorts();
        list.addFilter("privacy_level", "public", FilterType.STRING);
        list.addSort("playable", FilterType.BOOL, true);
        list.addSort("ename", FilterType.STRING);
        return list.getItems();
    }

    [Benchmark(Description = "Update one row")]
    public List<GameListItemHoldem> UpdateOne()
    {
        var row = rows[next++ % Tables];
        row[2] = next % 7;
        list.update((string)row[0]!, row);
        return list.getItems();
    }
}
