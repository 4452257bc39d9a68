using core.api;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.shell.connection;

// The way back to a lost session: a new connection asks for it by its id. Where
// that fails, the player is told and logs in again.
public sealed partial class ConnectionManager
{
    // The attempt as a whole, the server's answer to the request, and the pauses before each step.
    private const float ReconnectSeconds = 60, AnswerSeconds = 5, PauseSeconds = 1;

    private const string ClosingNotice = "CLOSING";

    private readonly List<TexasHoldem> spectatingGames = [];
    private ReconnectStatus reconnectStatus;
    private Routine? delayedConnectionThread;

    // The end of the whole attempt, and the moment until which the present step may take.
    private double reconnectUntil, stepUntil;

    private bool disconnectMessageDisplayed;

    // The server said that the player was away for too long. Whoever is in again isn't.
    private bool timeout;

    public ReconnectStatus Status => reconnectStatus;

    /// <summary>The server has announced its end: rounds are finished, no others begin.</summary>
    public bool IsServerClosing { get; private set; }

    /// <summary>No connection could be made.</summary>
    public void OnSocketError(string e)
    {
        Log.Error($"[{GAMESERVER_ID}]: {e}");
        DropLink();
        FindWayBack();
    }

    /// <summary>The connection has ended.</summary>
    public void OnDisconnect(Message msg)
    {
        // Who hangs up because of a damaged packet says so twice.
        if (link == null) return;
        var (intended, loggedOut) = (intentionalDisconnect, isLoggingOut);
        DropLink();
        if (intended)
        {
            Log.Plain("Intentional disconnect");
            // The server may have announced the end just before, and the way back begun.
            if (reconnectStatus != ReconnectStatus.ReLoginOnFocus) AbandonReconnect();
            Player.self.session = "";
            if (loggedOut) Player.onSelfGone();
            Screens.Cleanup();
            LoginController.ShowLoginScreen();
            return;
        }
        Log.Error($"Unintentional disconnect on {msg.type}!");
        FindWayBack();
    }

    /// <summary>The server has said why it will hang up.</summary>
    public void OnServerDisconnect(Message msg)
    {
        var reason = Values.Text(msg.data);
        Log.Error("Server disconnect: " + reason);
        if (reason == "SHUTDOWN")
        {
            HandleConnectionFailure(Localized.Get("alert", "LOGIN_REJ_SHUTDOWN"));
            return;
        }
        timeout = reason == "INACTIVITY_TIMEOUT";
        if (!TryReconnect()) HandleConnectionFailure();
    }

    /// <summary>The server will close soon. The game goes on until then.</summary>
    public void OnServerShutdown(Message msg)
    {
        var info = QuorraObj.From<ShutdownInfo>(msg.data);
        IsServerClosing = true;
        Screens.RedrawTable();
        // It may have to wait until a hand has been seen.
        var end = Clock.Now + info.time;
        Screens.Toast(new(() => Localized.Get("errors", !IsServerClosing ? "SHUTDOWN_OVER" : end > Clock.Now ? "SHUTDOWN" : "REJ_SHUTDOWN",
            new LParams { ["time"] = (int)Math.Ceiling(end - Clock.Now) })), ClosingNotice);
    }

    /// <summary>The server knows the session again.</summary>
    public void OnReconnect(Message msg)
    {
        Log.Plain("Reconnect successful!");
        reconnectStatus = ReconnectStatus.Idle;
        Listen();
        // The server lists the games next, and those it doesn't name are closed: only
        // then can they be joined again.
        catchingUp.AfterReturn(ReloadSpectatingGames);
        Screens.ReactivateWindow();
    }

    /// <summary>
    /// The session is lost. Somebody who has just come back to the game is logged in
    /// again without a question.
    /// </summary>
    public void OnReconnectError()
    {
        Log.Error("Reconnect failed!");
        if (WaitsForFocus()) return;
        reconnectStatus = ReconnectStatus.Idle;
        Log.Plain("DEBUG: Last focus interval: " + Values.Text(AppCallbacks.DEBUG_RecentFocusTime));
        if (!AppCallbacks.IsRecentlyFocused)
        {
            HandleConnectionFailure(timeout ? "" : Localized.Get("errors", "SERVER_DISCONNECT"));
            return;
        }
        Log.Plain("App recently focused -- attempting re-login after failed reconnect...");
        BeginRelogin();
    }

    /// <summary>Looks for the way back. False when there is no session to come back to.</summary>
    public bool TryReconnect()
    {
        Log.Plain("REC STATUS: " + reconnectStatus);
        switch (reconnectStatus)
        {
            case ReconnectStatus.WaitingForFocus: return true;
            case ReconnectStatus.ReLoginOnFocus: return false;
            case ReconnectStatus.Reconnecting:
                // The new connection was cut, too: there is still time for another one.
                stepUntil = reconnectUntil;
                Delay(ReconnectDelayed());
                return true;
        }
        if (string.IsNullOrEmpty(Player.self.session))
        {
            Log.Plain("Session is NULL, will not reconnect");
            return false;
        }
        if (!Settings.HasAccountSettings)
        {
            // The lobby's data was still on its way, and a session that is taken up
            // again doesn't send it twice.
            Log.Plain("Lost before the login was complete, logging in again");
            BeginRelogin();
            return true;
        }
        Log.Plain("Trying to reconnect");
        SaveSpectatingGames();
        BeginReconnect();
        return true;
    }

    /// <summary>Gives up: one message, and the login screen.</summary>
    public void HandleConnectionFailure(string message = "")
    {
        if (reconnectStatus == ReconnectStatus.ReLoginOnFocus || disconnectMessageDisplayed) return;
        // A login that is under way has its own words for it.
        var isToldElsewhere = OnConnectionError != null;
        OnConnectionError?.Invoke(message);
        AbandonReconnect();
        Screens.Cleanup();
        disconnectMessageDisplayed = true;
        if (isToldElsewhere) return;
        if (message == "") message = timeout
            ? Localized.Get("login", "INACTIVITY_TIMEOUT")
            : Localized.Get("errors", "SERVER_DISCONNECT");
        Screens.MessageBox(message);
        LoginController.ShowLoginScreen();
    }

    /// <summary>
    /// Somebody else logs in with this account: a new login by itself would only throw them out again. On every platform, not only in the
    /// browser that the given name speaks of.
    /// </summary>
    public void WebGLPrepareForSocketError()
    {
        Log.Plain("WebGL::Preparing for socket error");
        LoginController.instance?.Credentials.Reset();
    }

    private void AbandonReconnect()
    {
        Requests.GiveUp();
        DropLink();
        ForgetClosing();
        Stop(delayedConnectionThread);
        reconnectStatus = ReconnectStatus.Idle;
        Player.self.session = "";
    }

    // Whoever must log in anew finds another server, or the same one begun anew.
    private void ForgetClosing()
    {
        IsServerClosing = false;
        Screens.WithdrawToast(ClosingNotice);
    }

    /// <summary>Asks for the session through the new connection.</summary>
    private void Reconnect()
    {
        Log.Plain("Reconnecting...");
        stepUntil = Clock.Now + AnswerSeconds;
        Requests.Send(MethodName.Reconnect,
            [Player.self.id, Player.self.session, GetPlatformString(), GetPlatformInfo(), GetDeviceOSInfo(), GetUniqueDeviceIdentifier()]);
    }

    /// <summary>The server has been silent for too long: closing the line from here starts the way back.</summary>
    internal void IntentionalReconnect()
    {
        Log.Error($"Last message arrived {Clock.Now - lastIncoming:0} seconds ago -- reconnecting");
        userLoggedIn = false;
        link?.Close();
    }

    private void FindWayBack()
    {
        if (reconnectStatus == ReconnectStatus.ReLoginOnFocus) OnReconnectError();
        else if (!TryReconnect()) HandleConnectionFailure();
    }

    // An attempt that has failed out of sight is made again when the player is back.
    private bool WaitsForFocus()
    {
        if (AppCallbacks.IsForeground) return false;
        Log.Plain("Reconnect waiting for focus...");
        Stop(delayedConnectionThread);
        DropLink();
        reconnectStatus = ReconnectStatus.WaitingForFocus;
        return true;
    }

    private void BeginReconnect()
    {
        reconnectStatus = ReconnectStatus.Reconnecting;
        reconnectUntil = stepUntil = Clock.Now + ReconnectSeconds;
        Delay(ReconnectDelayed());
    }

    private void BeginRelogin()
    {
        Requests.GiveUp();
        ForgetClosing();
        reconnectStatus = ReconnectStatus.ReLoginOnFocus;
        Delay(ReloginDelayed());
    }

    // Called each frame: whatever is waited for comes to an end.
    private void WatchReconnect()
    {
        switch (reconnectStatus)
        {
            case ReconnectStatus.WaitingForFocus when AppCallbacks.IsForeground:
                BeginReconnect();
                break;
            case ReconnectStatus.Reconnecting when Clock.Now > stepUntil:
                Log.Error("Reconnect timed out!");
                if (!WaitsForFocus()) HandleConnectionFailure();
                break;
            case ReconnectStatus.ReLoginOnFocus when delayedConnectionThread is not { IsRunning: true }
                && LoginController.instance is not { IsLoggingIn: true }:
                reconnectStatus = ReconnectStatus.Idle;
                break;
        }
    }

    private void Delay(Steps steps)
    {
        Stop(delayedConnectionThread);
        delayedConnectionThread = Run(steps);
    }

    private Steps ReconnectDelayed()
    {
        yield return Wait.Seconds(PauseSeconds);
        Initialize();
        yield return Wait.Seconds(PauseSeconds);
        Connect(loginToken);
    }

    private Steps ReloginDelayed()
    {
        TerminateConnection();
        // What was under way on it can't come through any more.
        LoginController.Instance.EndAttempt();
        // The login lists the player's games anew.
        Screens.Cleanup();
        yield return Wait.Seconds(PauseSeconds);
        // The player may have been quicker with the form.
        if (reconnectStatus != ReconnectStatus.ReLoginOnFocus || LoginController.Instance.IsLoggingIn) yield break;
        LoginController.Instance.Login();
        Screens.SkipLoginMessages(true);
    }

    // Tables with a seat are given back by the server.
    private void SaveSpectatingGames()
    {
        spectatingGames.Clear();
        spectatingGames.AddRange(GameManager.open_games.OfType<TexasHoldem>()
            .Where(table => table is { self_sitting_here: false, quit_requested: false, tour_state: not TournamentState.END }));
        Log.Plain($"Saved {spectatingGames.Count} spectating games");
    }

    private void ReloadSpectatingGames()
    {
        // The player may have closed some while the connection was away.
        foreach (var table in spectatingGames.Where(table => !table.quit_requested))
        {
            // A tournament's table is joined through its tournament.
            var manager = table.is_tournament ? table.tour_manager : table.manager;
            Log.Plain($"Restoring game {manager} / {table.iname}");
            GameManager.joinGame(gameProtocol.api, table.iname!, manager);
        }
        spectatingGames.Clear();
    }
}
