using System.Reflection;
using bench;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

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

// Each other class here is one benchmark, run by its name: dotnet run -c Release --project bench -- --filter *LobbyList*
// What counts is the ratio to the plain work, measured in the same run; the times alone say more about the machine.
var quick = Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance);
BenchmarkSwitcher.FromAssembly(Assembly.GetExecutingAssembly()).Run(args, DefaultConfig.Instance.AddJob(quick).WithArtifactsPath("out/bench"));
return 0;
