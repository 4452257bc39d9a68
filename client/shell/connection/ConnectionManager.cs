using core.api;
using core.models;
using core.models.players;
using core.net;
using core.net.cs_ext;
using core.net.deebug;
using core.state;
using core.state.alerts;

namespace client.shell.connection;

/// <summary>
/// Owns the connection to the game server: moves its bytes once a frame, logs in with the token that the web
/// service gave, and finds the way back when the connection is lost.
/// </summary>
public sealed partial class ConnectionManager : Singleton<ConnectionManager>
{
    public const string DEEBUG_ID = "Deebug";
    public const string GAMESERVER_ID = GameLink.Name;
    public const string PREFERENCE_DEEBUG_HOST = "deebug_host";
    public const string PREFERENCE_DEEBUG_PORT = "deebug_port";

    /// <summary>After so many seconds without a word from the server the connection counts as dead.</summary>
    public const float RECONNECT_TIMEOUT = 120;

    private const float LogoutSeconds = 5, FarewellSeconds = 5;

    private readonly Subscriptions subscriptions = new(), connectionEvents = new();
    private readonly List<Routine> timerFunctions = [];
    private readonly CatchingUp catchingUp;
    private GameLink? link;
    private GameLink? waitingLink;
    private string loginToken = "";
    private double lastIncoming = double.MaxValue;
    private bool userLoggedIn;

    // The next end of the connection was asked for.
    private bool intentionalDisconnect;

    // It was the player who asked.
    private bool isLoggingOut;
    private (string Name, string Password)? direct;

    public ConnectionManager() => catchingUp = new(this);

    /// <summary>What a shop has told its buyer since the last return: chips that have come with it need no other word.</summary>
    public double? BalanceTold { get; set; }

    /// <summary>Told when a connection fails for good; a login that is under way listens.</summary>
    public event Action<string>? OnConnectionError;

    /// <summary>Told of each new protocol object, so that a report can note its traffic.</summary>
    public event Action<GameServerProtocol>? ProtocolChanged;

    /// <summary>The loading screen's own text for a connection that can't be made.</summary>
    public Node? ErrorText { get; set; }

    /// <summary>For the trace link of a debug host, which other builds open.</summary>
    [Given] public ISocket deebugSocket { get; } = new CsSocket { id = DEEBUG_ID };

    /// <summary>Makes what carries the bytes of one connection.</summary>
    public Func<EngineSocket> NewSocket { get; set; } = () => new CsSocket();

    public GameServerProtocol gameProtocol { get; private set; } = null!;

    /// <summary>The connection whose <c>api</c> takes every request.</summary>
    public GameServerProtocol Protocol => gameProtocol;

    public static Action<byte[]> GetSocketWriterFunction(ISocket socket) => socket.writeHx;

    /// <summary>Lets what the protocol sends wait at a socket, whose owner takes it out.</summary>
    [Given]
    public static void SetSendBytesWrapFunction(GameServerProtocol proto, ISocket socket) => proto.sendBytesWrap = socket.SendBytesSafe;

    /// <summary>Makes a fresh protocol and listens to it. Whatever was open before is closed without a word.</summary>
    public void Initialize()
    {
        Log.Plain("ConnectionManager: Initializing");
        GameCore.NAME_LOCALE_MODULE = "gamemanagers";
        GameCore.GAMELOG_LOCALE_MODULE = "gamelog";
        DropLink();
        // Nobody hears of the old one any more, so nothing may hold on to it.
        connectionEvents.Clear();
        foreach (var name in Enum.GetValues<GameServerProtocolCallbacks>())
            CallbackEx.UnsubscribeAll(gameProtocol, name.getTag());
        GameServerProtocol.connections.Remove("default");
        gameProtocol = new GameServerProtocol("default")
        {
            sendBytesWrap = payload => link?.Queue(payload),
            pauses = () => App.Current.IsLate,
        };
        ProtocolChanged?.Invoke(gameProtocol);
        if (Preferences.Has(PREFERENCE_DEEBUG_HOST))
            DeeBug.host = Preferences.GetText(PREFERENCE_DEEBUG_HOST);
        if (Preferences.Has(PREFERENCE_DEEBUG_PORT))
            DeeBug.port = Preferences.GetInteger(PREFERENCE_DEEBUG_PORT);
        lastIncoming = Clock.Now;
        core.net.Message.toUtf8 = toUtf8;

        connectionEvents.Add(gameProtocol, GameServerProtocolCallbacks.HANDSHAKE, OnHandshake);
        connectionEvents.Add(gameProtocol, GameServerProtocolCallbacks.ERROR, OnDisconnect);
        connectionEvents.Add(gameProtocol, GameServerProtocolCallbacks.CLOSE, OnDisconnect);
        subscriptions.Add(GlobalCallbacks.SERVER_DISCONNECT, OnServerDisconnect);
        subscriptions.Add(NotificationType.SERVER_SHUTDOWN, OnServerShutdown);
        subscriptions.Add(GlobalCallbacks.RECONNECT, OnReconnect);

        Global.client_utc_diff_s = CoreClock.Provider.LocalTimeZone.GetUtcOffset(CoreClock.Utc).TotalSeconds;
        Log.Plain("local timezone offset:" + Values.Text(Global.client_utc_diff_s));
        GameManager.add_timer_func = AddTimerFunc;
        GameManager.remove_timers_func = RemoveAllTimers;
    }

    /// <summary>
    /// Connects to the configured game server and logs in there with a token of the
    /// web service. False when that can't even begin.
    /// </summary>
    public bool Connect(string token)
    {
        loginToken = token;
        direct = null;
        return Connect();
    }

    /// <summary>Logs in at the game server with a name and a password, without the web service.</summary>
    [Given]
    public bool ConnectDirect(string username, string password)
    {
        direct = (username, password);
        return Connect();
    }

    /// <summary>Logs out; the server then ends the connection, and the login screen comes.</summary>
    public void Disconnect()
    {
        if (link is not { IsOpen: true } open)
        {
            AbandonReconnect();
            Player.onSelfGone();
            Screens.Cleanup();
            LoginController.ShowLoginScreen();
            return;
        }
        intentionalDisconnect = isLoggingOut = true;
        Requests.Ask(MethodName.Logout, words: Requests.Silence, onRefusal: refusal =>
        {
            if (!refusal.IsUnanswered) intentionalDisconnect = isLoggingOut = false;
        });
        // A dead line would keep the player waiting for the server's last word.
        After(LogoutSeconds, () =>
        {
            if (intentionalDisconnect && link == open) TerminateConnection();
        });
    }

    /// <summary>Ends the connection from this side.</summary>
    public void TerminateConnection()
    {
        if (link is { IsOpen: true })
        {
            intentionalDisconnect = true;
            link.Close();
        }
        else DropLink();
    }

    /// <summary>
    /// The server has told the player why it puts them out: when it hangs up now,
    /// the login screen comes without another word.
    /// </summary>
    public void ExpectClose()
    {
        if (link is not { IsOpen: true } open) return;
        intentionalDisconnect = true;
        After(FarewellSeconds, () =>
        {
            if (link == open) intentionalDisconnect = false;
        });
    }

    /// <summary>The login is complete.</summary>
    public void OnLogin()
    {
        reconnectStatus = ReconnectStatus.Idle;
        Listen();
    }

    /// <summary>The web service can't be reached at all.</summary>
    public void ConnectionFailed()
    {
        if (ErrorText != null) ErrorText.Active = true;
        Log.Error("Connection failed");
        Screens.FatalError("Unable to connect to server.\nPlease check your network connection.");
        Screens.HideAllWindows();
    }

    /// <summary>Calls something again and again, the first time after one interval.</summary>
    public void AddTimerFunc(Action funct_ref, double interval_sec) =>
        timerFunctions.Add(Every((float)interval_sec, (float)interval_sec, funct_ref));

    public void RemoveAllTimers()
    {
        foreach (var timer in timerFunctions) Stop(timer);
        timerFunctions.Clear();
    }

    /// <summary>What every field of a request passes through on its way out.</summary>
    public string toUtf8(string s) => core.net.Message.Clean(s);

    /// <summary>The server has answered the handshake: now it can be told who is here.</summary>
    public void OnHandshake(Message msg)
    {
        Log.Plain("ConnectionManager: OnHandshake");
        try
        {
            if (reconnectStatus == ReconnectStatus.Reconnecting) Requests.LoseAnswers();
            else Requests.GiveUp();
            if (reconnectStatus == ReconnectStatus.Reconnecting) Reconnect();
            else if (direct is var (name, password))
            {
                Log.Plain("LOGGING IN DIRECTLY WITH USERNAME " + name);
                Requests.Send(MethodName.Login, [name, password, GetPlatformString(), GetPlatformInfo()]);
            }
            else
                Requests.Send(MethodName.LoginWithToken,
                    [loginToken, GetPlatformString(), GetPlatformInfo(), GetDeviceOSInfo(), GetUniqueDeviceIdentifier()]);
        }
        catch (ArgumentException error)
        {
            // A token or a session that can't be sent is as good as refused.
            Log.Exception(error, "telling the game server who is here");
            if (reconnectStatus == ReconnectStatus.Idle) HandleConnectionFailure();
            else OnReconnectError();
        }
    }

    /// <summary>A request has been left without an answer: the server is asked how things stand.</summary>
    internal void CatchUp() => catchingUp.AfterSilence();

    internal bool HasHeardSince(double moment) => lastIncoming >= moment;

    protected override void OnSingle() => Log.Hook += OnLogMessage;

    protected override void OnStarted() => Initialize();

    protected override void OnFrame()
    {
        if (gameProtocol == null) return;
        if (link?.Step() == true) lastIncoming = Clock.Now;
        if (waitingLink != null)
        {
            Log.Plain("socket in queue");
            (link, waitingLink) = (waitingLink, null);
            link.Open();
        }
        if (userLoggedIn && Clock.Now - lastIncoming > RECONNECT_TIMEOUT) IntentionalReconnect();
        WatchReconnect();
    }

    protected override void OnDestroyed()
    {
        Log.Hook -= OnLogMessage;
        link?.SendRest();
        DropLink();
        base.OnDestroyed();
    }

    private bool Connect()
    {
        Log.Plain("ConnectionManager: Connecting");
        Log.Plain(direct == null ? "Connecting to server..." : "Connecting to server (DIRECT LOGIN)...");
        disconnectMessageDisplayed = intentionalDisconnect = false;
        DropLink();
        try
        {
            var server = Global.gs_data ?? throw new InvalidOperationException("there is no configuration yet");
            var socket = NewSocket();
            gameProtocol.CsSetupConnection(server.host ?? "", server.ports, server.key ?? "", GetSocketWriterFunction(socket));
            if (direct != null) Log.Plain("***Adding to connection queue");
            waitingLink = new GameLink(socket, gameProtocol, OnSocketError, OnSocketClosed);
            return true;
        }
        catch (Exception error)
        {
            Log.Error("Connection error: " + error.Message);
            reconnectStatus = ReconnectStatus.Idle;
            Screens.MessageBox(Localized.GetIfExists("errors", "CONNECTION_ERROR", "Connection error, please try again!"));
            LoginController.instance?.EndAttempt();
            LoginController.ShowLoginScreen();
            return false;
        }
    }

    private void OnSocketClosed()
    {
        userLoggedIn = false;
        gameProtocol.socket.onClosed();
    }

    // From now on silence means that something is wrong.
    private void Listen()
    {
        userLoggedIn = true;
        timeout = false;
        lastIncoming = Clock.Now;
    }

    private void DropLink()
    {
        catchingUp.Stop();
        GameManager.outdateGames();
        link?.Drop();
        link = waitingLink = null;
        userLoggedIn = intentionalDisconnect = isLoggingOut = false;
    }
}
