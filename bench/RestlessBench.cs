using tests.client.restless;

namespace bench;

/// <summary>
/// The restless player of the tests, for longer. <c>restless FIRST LAST MINUTES</c> tries many seeds instead,
/// and <c>restless SEED MINUTES</c> prints all that happens under one. With <c>poker</c> behind it the player stays mostly at a poker
/// table, on a bad line.
/// </summary>
public static class RestlessBench
{
    public static IEnumerable<Row> EightHours()
    {
        // Under this seed nobody keeps books of all that happens, which would grow.
        using var player = new RestlessPlayer(seed: 3);
        (long Process, long Objects) first = default;
        var seen = 0;
        for (var hour = 1; hour <= 8; hour++)
        {
            player.Play(TimeSpan.FromHours(1));
            if (player.IsStuck) break;
            var memory = player.MemoryAtRest();
            // At first it hasn't seen every window yet, and those are kept.
            if (hour <= 4 && player.Visited.Count > seen) first = memory;
            seen = player.Visited.Count;
            Console.WriteLine($"after {hour} h: process {Megabytes(memory.Process)}, objects {Megabytes(memory.Objects)}");
            if (hour < 8) continue;
            yield return Growth("the process after eight hours, all windows seen", memory.Process, first.Process);
            yield return Growth("its objects after eight hours, all windows seen", memory.Objects, first.Objects);
        }
        yield return Faults("faults", player);
    }

    public static IEnumerable<Row> Seeds(int first, int last, int minutes, bool atPoker)
    {
        var visited = new HashSet<client.ui.windows.WindowID>();
        for (var seed = first; seed <= last; seed++)
        {
            using var player = new RestlessPlayer(seed, staysAtPoker: atPoker);
            player.Play(TimeSpan.FromMinutes(minutes));
            visited.UnionWith(player.Visited);
            yield return Faults($"seed {seed}", player);
        }
        Console.WriteLine("Visited: " + string.Join(", ", visited.Order()));
    }

    public static IEnumerable<Row> Trail(int seed, int minutes, bool atPoker)
    {
        using var player = new RestlessPlayer(seed, Console.WriteLine, atPoker);
        player.Play(TimeSpan.FromMinutes(minutes));
        yield return Faults($"seed {seed}", player);
    }

    private static Row Faults(string name, RestlessPlayer player)
    {
        foreach (var fault in player.Faults) Console.WriteLine(fault);
        Console.WriteLine("Confirmed: " + string.Join("; ", player.Confirmed.OrderBy(claim => claim.Key).Select(claim => $"{claim.Key} {claim.Value}")));
        return Row.Count($"{name}: {player.Clicks} clicks, {player.Visited.Count} windows, {player.MostGames} games", player.Faults.Count, 0);
    }

    private static Row Growth(string name, long last, long first) =>
        new(name, Megabytes(last), Megabytes(first), (double)last / first, 1.1);

    private static string Megabytes(long bytes) => $"{bytes >> 20} MB";
}
