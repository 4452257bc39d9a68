using bench;

if (args is [bench.game.EmptyWindow.Argument]) return bench.game.EmptyWindow.Show();

// Tables of figures with their limits, by name: dotnet run -c Release --project bench engine
var tables = new Dictionary<string, Func<IEnumerable<Row>>>
{
    ["engine"] = bench.engine.EngineBench.Run,
    ["game"] = bench.game.GameBench.Run,
    ["window"] = bench.game.GameBench.AtTheWindow,
    ["poker"] = bench.poker.PokerBench.Run,
    ["roulette"] = bench.roulette.RouletteBench.Run,
    ["packets"] = bench.net.PacketBench.Run,
    ["lobby"] = bench.lobby.LobbyBench.Run,
    ["restless"] = RestlessBench.EightHours,
};
if (args is ["restless", _, _, ..])
{
    var atPoker = args[^1] == "poker";
    int[] numbers = [.. args[1..].Where(arg => arg != "poker").Select(int.Parse)];
    return Table.Print(numbers is [var first, var last, var minutes]
        ? RestlessBench.Seeds(first, last, minutes, atPoker)
        : RestlessBench.Trail(numbers[0], numbers[1], atPoker));
}
if (args is [var name] && tables.TryGetValue(name, out var run)) return Table.Print(run());

Console.Error.WriteLine("Which table? " + string.Join(", ", tables.Keys));
return 2;
