using System.Diagnostics;
using System.Runtime.CompilerServices;
using client.platform;
using client.platform.sharing;
using client.ui.notices;
using core.api;
using core.models.players;
using core.net;
using core.state;
using house;
using house.accounts;
using house.games;
using house.web;
using tests.client.harness.elsewhere;
using tests.core;

namespace tests.client.harness;

/// <summary>
/// The whole game without a picture, and a house over real sockets. Both live by one clock, which only the
/// test moves: it stands still while the two have something to say to each other.
/// </summary>
internal sealed class HeadlessGame : IDisposable
{
    private const int MostFramesToSettle = 5000;
    private const float LongFrame = 0.25f;

    private readonly string home = Directory.CreateTempSubdirectory("headless").FullName;
    private readonly Action<string> output = Log.Output;
    private readonly App app;
    private int ping, echo;
    private bool isDisposed;

    /// <param name="disk">Files to start from, as <see cref="Disk"/> gives them; with any, even none, the
    /// house keeps its accounts there too.</param>
    /// <param name="seed">With one, nothing is left to chance or to threads: a
    /// <see cref="Wire"/> takes the place of the sockets.</param>
    /// <param name="casino">Words what the house says as other casinos may.</param>
    public HeadlessGame(Action<ClientData>? brand = null, int bots = 6,
        IReadOnlyDictionary<string, byte[]>? disk = null, bool hasTracker = false, int? seed = null, SecondCasino? casino = null)
    {
        var kept = new DataFolder(Path.Combine(home, "kept"));
        foreach (var (name, bytes) in disk ?? new Dictionary<string, byte[]>()) kept.Write(name, bytes);
        var accounts = disk == null ? null : kept.PathOf("accounts.json");
        CoreState.Reset();
        CoreClock.Provider = Clock;
        var options = new HouseOptions
        {
            Seed = 7,
            TrialAccounts = true,
            Clock = Clock,
            Bots = bots,
            Log = HouseOutput,
            AccountsFile = accounts,
            Interpreter = casino ?? SecondCasino.Chosen,
        };
        House = House.Start(options with { TicketsFolder = hasTracker ? Path.Combine(home, "tickets") : null });
        Proxy = new CuttableProxy(House.GamePorts[0]);
        var build = BrandFile.Read(Path.Combine(AppContext.BaseDirectory, "brand", "brand.json"));
        build.Client.APIURL = House.WebAddress;
        build.Client.AssetURL = House.WebAddress + "assets/";
        if (House.Tracker is { } tracker)
            build.Client.Tracker.LeadToHouse(tracker.Address, Tracker.Username, tracker.Password, tracker.PublicKey, tracker.Folder);
        brand?.Invoke(build.Client);
        Log.Output = Note;
        app = new App(new DisplayChecked());
        if (seed != null)
        {
            Wire = new SteppedWire(House, Clock);
            Workers.Held = [];
            Chance.Source = new Random(seed.Value);
            House.Do($"seed {seed}");
            // One part of a scene in each frame, however fast the machine is.
            app.BuildTime = TimeSpan.Zero;
        }
        Eyes = new Robot(app);
        Files.Open(kept.Root, Path.Combine(home, "cache"));
        Assets.AddText("tarvokapi_pubkey", House.Certificate);
        global::client.shop.practice.PracticeServices.Install();
        ShopServices.Current.ShareSheet = new DesktopShareSheet(Path.Combine(home, "pictures"));
        Game.Begin(build, Path.Combine(AppContext.BaseDirectory, "brand"));
    }

    public DrivenClock Clock { get; } = new();

    public House House { get; }

    /// <summary>What the house has written; it counts the chips after each hand.</summary>
    public StringWriter HouseOutput { get; } = new();

    /// <summary>All that passes between the game and the game server goes through here.</summary>
    public CuttableProxy Proxy { get; }

    /// <summary>In a game with a seed, it goes through here instead.</summary>
    public SteppedWire? Wire { get; }

    public Robot Eyes { get; }

    public API Api => ConnectionManager.Instance.Protocol.api;

    /// <summary>What the game has logged.</summary>
    public List<string> Lines { get; } = [];

    /// <summary>
    /// What game and house have kept by now: all that would be left if both were killed at this moment.
    /// </summary>
    public Dictionary<string, byte[]> Disk() => House.Ask(_ =>
        Directory.GetFiles(Files.Persistent.Root).Where(file => Path.GetExtension(file) is not (".new" or ".lock"))
            .ToDictionary(file => Path.GetFileName(file), File.ReadAllBytes));

    /// <summary>Whether the player can read this text.</summary>
    public bool Sees(string module, string key) => Eyes.TryFind(Localized.Get(module, key)) != null;

    /// <summary>Waits for the login window. When none comes, nobody can do anything with the game, so it ends at once.</summary>
    public void Start()
    {
        try
        {
            Until(() => LoadingScreen.instance is { isFinished: true });
        }
        catch
        {
            Dispose();
            throw;
        }
        Global.gs_data!.ports = [Proxy.Port];
        if (Wire != null) ConnectionManager.Instance.NewSocket = Wire.NewSocket;
    }

    /// <summary>Opens the account first if nobody has that name.</summary>
    public void LogIn(string name = "player", string password = "Player1")
    {
        Open(name, password);
        LoginController.Instance.Login(name, password);
        Until(() => HasEverything);
        if (SecondCasino.Chosen == null) return;
        // Another casino may greet the player with a box, which is read before anything else.
        WindowManager.Instance.HideMessages();
        app.Step(0);
    }

    public void Open(string name, string password) => House.Ask(casino =>
        casino.Accounts.Find(name) ?? casino.OpenAccount(name, Passwords.Hash(password), 20_000));

    /// <summary>A notice speaks of chips that came while the connection was away. Others may stand beside it: the regulars have news, too.</summary>
    public static bool TellsOfChipsMeanwhile => NotificationManager.Instance.GetAllNotifications().Any(static notice =>
        notice.Text.StartsWith(Localized.Get("notifications", "CHIPS_MEANWHILE", new LParams { ["money"] = "" }), StringComparison.Ordinal));

    /// <summary>The login is complete, and all that the lobby shows has come.</summary>
    public static bool HasEverything =>
        LoginController.IsLoggedIn && Settings.HasAccountSettings && Player.self.balance > 0 && GameManager.getAvailableGames().Count > 0
        && Player.getProfile(Player.self.id!) != null;

    /// <summary>Lets time pass until something is true.</summary>
    public void Until(Func<bool> holds, double seconds = 60, double step = 0.1,
        [CallerArgumentExpression(nameof(holds))] string awaited = "")
    {
        for (var left = seconds; !holds(); left -= step)
        {
            if (left <= 0) Assert.Fail($"Not in {seconds} s: {awaited}. Shown is {WindowManager.instance?.CurrentWindow?.ID}. Log:\n{Tail()}");
            Pass(step);
        }
    }

    /// <summary>Waits until a connection that has just been cut is back, however slow the machine is.</summary>
    public void ComeBack()
    {
        Until(() => ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Idle);
        Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle);
    }

    /// <summary>The connection breaks while this is done, and comes back.</summary>
    /// <param name="isDone">The house has done what it was asked for, and only its answer is lost; null when it never hears of it.</param>
    /// <param name="seconds">How long the player looks what came of it.</param>
    public void Interrupted(Action act, Func<Casino, Account, bool>? isDone = null, double seconds = 1)
    {
        var id = Player.self.id!;
        if (isDone == null) Proxy.IsDead = true;
        else Proxy.LosesAnswers = true;
        act();
        Pass(0.5);
        // The network takes its own time, and the game needs frames to write.
        if (isDone != null) Assert.True(SpinWait.SpinUntil(IsDone, 10_000), Tail());
        Proxy.Cut();
        Proxy.IsDead = Proxy.LosesAnswers = false;
        ComeBack();
        for (; seconds > 0; seconds -= 0.25) Pass(0.25);

        bool IsDone()
        {
            app.Step(0);
            return House.Ask(casino => isDone(casino, casino.Accounts.ById(id)!));
        }
    }

    /// <summary>Lets time pass, once everything that was said has been heard.</summary>
    public void Pass(double seconds)
    {
        app.Step((float)seconds);
        for (var left = seconds; left > 0; left -= DrivenClock.Nap)
        {
            Clock.Advance(Math.Min(left, DrivenClock.Nap));
            if (left > DrivenClock.Nap) House.Do("");
        }
        if (Wire == null) Settle();
        else SettleInSteps(Wire);
    }

    /// <summary>Lets the screen move on while the house stands still, so that no other player does anything.</summary>
    public void Look(double seconds)
    {
        for (; seconds > 0; seconds -= LongFrame)
        {
            Pass(0);
            app.Step(LongFrame);
        }
    }

    /// <summary>Minimises the window, or brings it back.</summary>
    public void Minimise(bool away)
    {
        app.Input.Window(away ? InputKind.Minimise : InputKind.Restore);
        app.Step(0);
    }

    public string Tail()
    {
        lock (Lines) return string.Join('\n', Lines.TakeLast(60));
    }

    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        app.Dispose();
        Proxy.Dispose();
        House.Dispose();
        CoreState.Reset();
        Workers.Held = null;
        Chance.Source = Random.Shared;
        Log.Output = output;
        Empty(home);
    }

    /// <summary>Deletes a game's folder; drawings that are still being kept may need a moment.</summary>
    public static void Empty(string home)
    {
        for (var tries = 0; ; tries++)
            try
            {
                Directory.Delete(home, recursive: true);
                return;
            }
            catch (IOException) when (tries < 200)
            {
                Thread.Sleep(10);
            }
    }

    // Only one thread works at a time: the house, each worker in its turn, then a frame without length.
    private void SettleInSteps(SteppedWire wire)
    {
        House.Ask(_ => true);
        for (var frames = 0; DoHeldWork() | wire.Carry() || wire.KeepsGameBusy || frames == 0; frames++)
        {
            if (frames == MostFramesToSettle)
                Assert.Fail($"Game and house never stop talking. Log:\n{Tail()}");
            app.Step(0);
        }
    }

    private static bool DoHeldWork()
    {
        var wasAny = Workers.Held!.Count > 0;
        while (Workers.Held.TryDequeue(out var work)) Task.Run(work).GetAwaiter().GetResult();
        return wasAny;
    }

    // Frames without length: the network has its time, and the clocks have none.
    private void Settle()
    {
        if (ConnectionManager.instance is not { Protocol: { } protocol } connection) return;
        var watch = Stopwatch.StartNew();
        var quiet = Stopwatch.StartNew();
        var wanted = 0;
        var pingAgainAt = TimeSpan.Zero;
        while (true)
        {
            app.Step(0);
            var busy = Proxy is { IsDead: false, LosesAnswers: false, LosesRequests: false }
                && (TarvokAPI.Instance.download is { IsDone: false } || AssetManager.instance is { AssetDownloadInProgress: true }
                    || protocol.state switch
                    {
                        State.CONNECTED => true,
                        State.HANDSHAKE when connection.Status == ConnectionManager.ReconnectStatus.Reconnecting =>
                            true,
                        State.HANDSHAKE when LoginController.IsLoggedIn || LoginController.Instance.IsLoggingIn => !Echoed(),
                        _ => false,
                    });
            if (busy) quiet.Restart();
            else if (protocol.state == State.HANDSHAKE && LoginController.IsLoggedIn || quiet.Elapsed.TotalMilliseconds > 2) return;
            Assert.True(watch.Elapsed.TotalSeconds < 10, $"Somebody does not answer: {protocol.state}, {connection.Status}. Log:\n{Tail()}");
            Thread.Yield();
        }

        bool Echoed()
        {
            // One that was sent just before a new login went with the old connection.
            if (wanted == 0 || watch.Elapsed > pingAgainAt)
            {
                pingAgainAt = watch.Elapsed + TimeSpan.FromSeconds(2);
                CallbackEx.Subscribe(protocol, GameServerProtocolCallbacks.INBOUND_DATA, OnInbound);
                Api.callM(MethodName.Ping, [wanted = ++ping]);
            }
            return echo == wanted;
        }
    }

    public void OnInbound(Message message)
    {
        if (message.data is InboundMessage { command: "CA_MSG_PING_ACK" } heard)
            echo = int.Parse(heard.Field(2)!);
    }

    private void Note(string line)
    {
        lock (Lines) Lines.Add(line);
    }
}
