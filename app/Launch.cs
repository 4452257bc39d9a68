using client;
using client.shell.brand;

namespace app;

/// <summary>The game's side of the start. It runs on another thread, while the main one opens the window.</summary>
public sealed class Launch(Options options) : IDisposable
{
    private readonly Task<CurrentClientData> reading = Task.Run(() => BrandFile.Read(options.Brand));
    private CurrentClientData build = null!;
    private string folder = "";
    private GameLog? log;

    /// <summary>There from <see cref="Begin"/> on.</summary>
    public BuiltInHouse House { get; private set; } = null!;

    /// <summary>Reads the brand and takes its folder. Returns the game's name.</summary>
    public string Claim()
    {
        build = reading.GetAwaiter().GetResult();
        var name = build.Client.AppName;
        folder = options.Scene == null ? name : Path.Combine(name, "scenes");
        log = new GameLog(Files.FolderOf(folder), name);
        StartProfile.Follow(Files.CacheOf(folder));
        return name;
    }

    /// <summary>Has the house opened, and sets the first scene up.</summary>
    public void Begin()
    {
        House = new BuiltInHouse(build.Client, Files.FolderOf(folder), trialAccounts: options.Scene != null);
        Files.OpenFor(folder);
        Game.Begin(build, Path.GetDirectoryName(Path.GetFullPath(options.Brand))!);
        // Before the first frame, the two would hold each other up.
        App.Post(House.Open);
    }

    public void Dispose()
    {
        House?.Dispose();
        log?.Dispose();
    }
}
