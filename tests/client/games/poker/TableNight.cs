/*
 * Runs the poker window and a house in one process, on one clock that moves only when a test calls
 * for it. The constructor resets the shared state, starts the house, builds the scenes, logs in
 * over HTTP, connects and opens a table; after that tests call Sit, Act, Wait and Until. Each of
 * these passes time through Frame, which advances the clock, lets the house work, waits for a ping
 * to come back and then steps the app. Clock, log and core state are global, so only one instance
 * may live at a time, and Dispose has to be called.
 */
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using client.games.poker;
using client.shell.connection;
using client.ui.windows;
using core.api;
using core.models.players;
using core.models.poker;
using core.net;
using core.runtime;
using core.runtime.utils;
using core.state;
using house;
using tests.core;

namespace tests.client.games.poker;

/// <summary>
/// A player who sits at the real table window, without a display, against a running house. Both keep one clock, and the test
/// moves it: between two frames everything that was said has arrived.
/// </summary>
internal sealed class TableNight : IDisposable
{
    private const string Lobby = "tpoker_holdem_nl_jp";

    private static readonly HttpClient Web = new();

    private readonly DrivenClock clock = new();
    /// <summary>
    /// The log output as it was before the constructor replaced it; Dispose puts it back.
    /// </summary>
    private readonly Action<string> output = Log.Output;
    private readonly string home = Directory.CreateTempSubdirectory("table").FullName;
    /// <summary>
    /// The number of the last ping sent and of the last one answered. Hear is done when they are
    /// equal.
    /// </summary>
    private int ping, echo;

    public TableNight(int table = 1, int seed = 7)
    {
        // Clock and log sinks must be in place before the house and the scenes start, so that both
        // sides run on the driven clock and early complaints are kept.
        CoreState.Reset();
        CoreClock.Provider = clock;
        CoreLog.Sink = (level, text, error) =>
        {
            if (level != LogLevel.Info) Complaints.Add($"{text} {error}");
        };
        Log.Output = line =>
        {
            if (line.StartsWith("Error") || line.StartsWith("Exception") || line.StartsWith("Warning")) Complaints.Add(line);
        };
        House = House.Start(new HouseOptions { Seed = seed, Clock = clock, Log = HouseLog });
        App = new App(new DisplayNone()) { BuildTime = TimeSpan.MaxValue };
        Robot = new Robot(App);
        Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));
        Scenes.Add(new FileCache());
        Scenes.Add(new WindowManager());
        Scenes.Add(new ConnectionManager());
        Scenes.Add(Window = new PokerGameWindow());
        // Frames without length let the new scenes start before the login uses the connection
        // manager, and take no time from the clock.
        for (var i = 0; i < 3; i++) App.Step(0);
        LogIn();
        Instance = $"{Lobby}-{table}";
        Api.callM(MethodName.ChooseGame, [Instance], Lobby);
        Until(() => GameManager.open_games.Count == 1 && Table.game_state_received);
        // The window reads its table from this static field, so it is set before the window is
        // shown.
        PokerGameWindow.game = Table;
        WindowManager.Instance.ShowWindow(WindowID.PokerGame);
    }

    /// <summary>Called when the window tells the house that a stage has been shown.</summary>
    public Action? StageShown { get; set; }

    public App App { get; }

    public Robot Robot { get; }

    public House House { get; }

    public PokerGameWindow Window { get; }

    public string Instance { get; }

    /// <summary>Errors and warnings of the game, the core and the house.</summary>
    public List<string> Complaints { get; } = [];

    /// <summary>What the house has written. It counts the chips after each hand.</summary>
    public StringWriter HouseLog { get; } = new();

    /// <summary>The commands that were sent.</summary>
    public List<string> Asked { get; } = [];

    public static API Api => ConnectionManager.Instance.gameProtocol.api;

    /// <summary>
    /// Null as long as no game is open, despite the type. Panel passes this on, so both are for use
    /// after the table has opened.
    /// </summary>
    public static TexasHoldem Table => GameManager.open_games.Count == 0 ? null! : (TexasHoldem)GameManager.open_games[0];

    public static ControlPanel Panel => Table?.controlpanel!;

    /// <summary>Takes a chair and buys in.</summary>
    public void Sit(double chips)
    {
        Api.callM(MethodName.ChooseChair, [-1], Instance);
        Until(() => Table.buyin_received);
        Api.callM(MethodName.BuyIn, [chips], Instance);
        Until(() => Table.self_chips == chips);
    }

    /// <summary>Brings new chips when the old ones are gone.</summary>
    public void Rebuy(double chips)
    {
        // A player still in the hand's PLAYING state needs another command than one who has
        // dropped out of it.
        Api.callM(Table.self_playerstate == PlayerState.PLAYING ? MethodName.ReBuy : MethodName.BuyIn, [chips], Instance);
        Api.callM(MethodName.Done, [], Instance);
        Panel.in_rebuy_state = false;
        Until(() => Table.self_chips > 0);
    }

    /// <summary>Clicks one of the buttons of the own turn: mostly a check or call, sometimes a raise or a fold.</summary>
    public void Act(int dice)
    {
        // Notes round, stage and number of sent commands before the click. The turn counts as over
        // when the panel, the stage or the round changes, and a grown list proves that the click
        // sent something and the turn did not just lapse.
        var (round, stage, turn) = (Table.round_id, Table.state, Asked.Count);
        var panel = Window.ControlPanel;
        var seen = panel.GetStateButtonByName("Action", "CheckCallButton")!.Node.Active;
        // With dice from 0 to 9, 0 folds, 1 to 7 check or call if that button is shown, and the
        // rest raise, which takes two clicks on the same button.
        if (dice == 0) Robot.Click(panel.GetStateButtonByName("Action", "FoldButton")!);
        else if (seen && dice < 8) Robot.Click(panel.GetStateButtonByName("Action", "CheckCallButton")!);
        else
        {
            Robot.Click(panel.RaiseButton);
            Robot.Click(panel.RaiseButton);
        }
        Until(() => Panel.state != ControlPanelState.ST_ACTION || Table.state != stage || Table.round_id != round, 10);
        Assert.True(Asked.Count > turn);
    }

    /// <summary>Lets time pass, frame by frame.</summary>
    public void Wait(float seconds, float frame = 0.25f)
    {
        // The small threshold absorbs rounding: ten frames of 0.1 may leave a tiny rest of one
        // second, which must not cost an eleventh frame.
        for (var left = seconds; left > 0.001f; left -= frame) Frame(frame);
    }

    public void Until(Func<bool> done, float seconds = 300, float frame = 0.25f)
    {
        // The condition is tested before the first frame, so one that already holds takes no time.
        // The limit is in seconds of the driven clock: 300 s at 0.25 are 1200 frames.
        for (var left = seconds; !done(); left -= frame)
        {
            Assert.True(left > 0, $"It did not happen in {seconds} s. {Describe()}");
            Frame(frame);
        }
    }

    private string Describe() =>
        (GameManager.open_games.Count > 0 ? $"The table: {Table.state}, panel {Panel.state}. " : "") + $"Complaints: {string.Join("; ", Complaints.TakeLast(5))}";

    public void Dispose()
    {
        // The app and the house stop first, while their log and files still exist; the directory
        // goes last.
        App.Dispose();
        House.Dispose();
        Log.Output = output;
        CoreState.Reset();
        Directory.Delete(home, recursive: true);
    }

    private void Frame(float seconds)
    {
        clock.Advance(seconds);
        // The house has done its part when it answers.
        House.Do("");
        Hear();
        App.Step(seconds);
    }

    private void Hear()
    {
        // The ping follows all earlier commands on the same connection, so when its number comes
        // back, the house's replies to them have come in too.
        Api.callM(MethodName.Ping, [++ping]);
        Pump(() => echo == ping);
    }

    // Frames without length: only messages move.
    private void Pump(Func<bool> done)
    {
        // This limit uses real time, because the driven clock stands still here and would never
        // run out.
        var give = Environment.TickCount64 + 3_000;
        while (!done())
        {
            Assert.True(Environment.TickCount64 < give, "The house does not answer. " + string.Join("; ", Complaints.TakeLast(5)));
            App.Step(0);
            // The house and the sockets want to work, too.
            Thread.Yield();
        }
    }

    private void LogIn()
    {
        // The configuration has to be parsed before connecting. The password goes out encrypted
        // with the key from the house's own certificate, and the token in the reply opens the game
        // connection.
        var settings = Call("client_settings/?build=1&platform=android").Nested("result")!;
        Global.parse_config(StringUtils.zlibBase64DecodeStr(settings.Text("config")!, false));
        using var certificate = X509Certificate2.CreateFromPem(House.Certificate);
        var secret = certificate.GetRSAPublicKey()!.Encrypt(Encoding.UTF8.GetBytes("Player1"), RSAEncryptionPadding.Pkcs1);
        var token = Call("login", ("username", "player"), ("password", Convert.ToBase64String(secret)), ("encrypted", "true")).Nested("result")!.Text("token")!;
        var protocol = ConnectionManager.Instance.gameProtocol;
        // Both subscriptions come before Connect, so that no ping answer or sent command is
        // missed.
        Callback.subscribe(protocol, GameServerProtocolCallbacks.INBOUND_DATA, message =>
        {
            if (message.data is InboundMessage { command: "CA_MSG_PING_ACK" } heard) echo = int.Parse(heard.Field(2)!);
        });
        Callback.subscribe(protocol, GameServerProtocolCallbacks.SEND, message =>
        {
            var fields = (string[])message.data!;
            Asked.Add(fields[1]);
            if (fields[1].EndsWith("SET_ANIM_DONE")) StageShown?.Invoke();
        });
        Assert.True(ConnectionManager.Instance.Connect(token));
        // The player's id is filled in by a message from the house, so it marks the login as
        // complete.
        Pump(() => !string.IsNullOrEmpty(Player.self.id));
    }

    private Record Call(string method, params (string Name, string Value)[] form)
    {
        // Without form fields the request is a GET, otherwise a POST. Reading Result blocks this
        // thread, so the house must answer from another one.
        var body = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value)));
        var answer = form.Length == 0 ? Web.GetAsync(House.WebAddress + method) : Web.PostAsync(House.WebAddress + method, body);
        return Record.Parse(answer.Result.Content.ReadAsStringAsync().Result);
    }
}
