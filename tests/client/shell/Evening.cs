using core.models.players;
using core.state;
using house;
using tests.core;

namespace tests.client.shell;

/// <summary>
/// The game without a window, and a house over real sockets. Time is the test's: it stands still while the two have something to
/// say to each other.
/// </summary>
internal sealed class Evening : IDisposable
{
    public const float Frame = 1f / 30;

    private readonly string home = Directory.CreateTempSubdirectory("evening").FullName;
    private readonly App app;

    public Evening(bool realTime = false, Action<ClientData>? brand = null, Action<HouseOptions>? options = null)
    {
        CoreState.Reset();
        if (!realTime) CoreClock.Provider = Clock;
        House = House.Start(new HouseOptions { Seed = 7, Clock = realTime ? TimeProvider.System : Clock, Bots = 24 });
        var build = BrandFile.Read(Path.Combine(AppContext.BaseDirectory, "brand", "brand.json"));
        build.Client.APIURL = House.WebAddress;
        build.Client.AssetURL = House.AssetAddress;
        brand?.Invoke(build.Client);
        Log.Output = line => { lock (Lines) Lines.Add(line); };
        CoreLog.Sink = (level, text, error) => { if (level != LogLevel.Info) Log.Output($"{level}: {text} {error}"); };
        app = new App(new DisplayNone());
        Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));
        Assets.AddText("tarvokapi_pubkey", House.Certificate);
        Game.Begin(build, Path.Combine(AppContext.BaseDirectory, "brand"));
        Until(() => LoginController.instance != null);
    }

    public DrivenClock Clock { get; } = new();

    public House House { get; }

    /// <summary>What the game has logged.</summary>
    public List<string> Lines { get; } = [];

    public void Step(float seconds = Frame)
    {
        app.Step(seconds);
        Clock.Advance(seconds);
    }

    /// <summary>Lets the network have its time, and the clocks none.</summary>
    public void Until(Func<bool> holds, string what = "It", double realSeconds = 20)
    {
        for (var watch = System.Diagnostics.Stopwatch.StartNew(); !holds(); Thread.Yield())
        {
            Assert.True(watch.Elapsed.TotalSeconds < realSeconds, $"{what} did not happen. Log:\n{string.Join('\n', Lines.TakeLast(40))}");
            app.Step(0);
        }
    }

    public void Start()
    {
        AssetManager.Instance.Connect();
        Until(() => AssetManager.Instance.AssetsReady, "The start");
    }

    public void LogIn(string name = "player", string password = "Player1")
    {
        LoginController.Instance.Login(name, password);
        Until(() => LoginController.IsLoggedIn, "The login");
    }

    public void Dispose()
    {
        app.Dispose();
        House.Dispose();
        CoreState.Reset();
        Directory.Delete(home, recursive: true);
    }
}
