using System.Reflection;
using bench;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;

// The scene engine's table with its limits: dotnet run -c Release --project bench engine
if (args is ["engine"])
    return Table.Print(bench.engine.EngineBench.Run());

// Each other class here is one benchmark, run by its name: dotnet run -c Release --project bench -- --filter *LobbyList*
// What counts is the ratio to the plain work, measured in the same run; the times alone say more about the machine.
var quick = Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance);
BenchmarkSwitcher.FromAssembly(Assembly.GetExecutingAssembly()).Run(args, DefaultConfig.Instance.AddJob(quick).WithArtifactsPath("out/bench"));
return 0;
