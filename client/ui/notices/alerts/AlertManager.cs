using core.models.players;
using core.state.alerts;

namespace client.ui.notices.alerts;

/// <summary>Brings what the server refuses or announces to the player, one box after another.</summary>
public sealed class AlertManager : Component
{
    private readonly Subscriptions subscriptions = new();

    /// <summary>Null until its scene has come up.</summary>
    public static AlertManager? Instance { get; private set; }

    /// <summary>A login that happens by itself doesn't repeat what the player has read before.</summary>
    public static bool SkipLoginMessages { get; set; }

    /// <summary>Told of every game that couldn't be entered, so that whoever waits for one can stop.</summary>
    public static event Action? GameRefused;

    /// <summary>Told the name of a player who is away and can't get a message.</summary>
    public static event Action<string>? UserOffline;

    public void OnAlert(Message message)
    {
        var alert = QuorraObj.From<AlertDataObj>((Record)message.data!);
        var values = new AlertValues(alert.text_values ?? new Dictionary<string, string> { ["reason"] = "UNKNOWN" });
        Log.Plain($"alert:{alert.id}");
        Log.Plain($"data:{{{values}}}");
        Log.Plain($"icon type:{alert.title?.getTag()}");
        if (!Prepare(alert.id, values)) return;
        var box = AlertTexts.Compose(alert.id, values);
        if (box.Text != "") Alert.onShown();
        // News of a table or a bonus covers neither what another table asks nor a tournament's result nor a login, and is for its player only.
        var isNews = alert.id is AlertID.HOLDEM_SEAT_LOST or AlertID.HOLDEM_SENT_AWAY
            or AlertID.AUTH_REACTIVATION_BONUS_LOOP or AlertID.PLAYER_INVITE_BONUS_GRANTED;
        var player = Player.self.id;
        this.WaitFor(() => WindowManager.instance is { } windows
            && (!isNews || (LoginController.IsLoggedIn && !windows.HoldsNotices && !NotificationManager.IsCovered)), () =>
        {
            if (!isNews || Player.self.id == player) Show(alert.id, box);
        });
    }

    public void OnFirstLoginVIP(Message message) => WindowManager.Instance.MessageBoxFirstVIP(
        Localized.Get("alert", "FIRST_LOGIN_VIP_TEXT", new LParams { ["email"] = ClientConfig.Current.SupportEmail }),
        Localized.Get("alert", "FIRST_LOGIN_VIP_TITLE"));

    protected override void OnCreated() => Instance ??= this;

    protected override void OnStarted()
    {
        subscriptions.Add(typeof(Alert), AlertCallbacks.ALERT, OnAlert);
        subscriptions.Add(PlayerCallbacks.SELF_FIRST_LOGIN_VIP, OnFirstLoginVIP);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this) Instance = null;
    }

    // What must happen besides the box; false means that there is none.
    private static bool Prepare(AlertID id, AlertValues v)
    {
        switch (id)
        {
            case AlertID.AUTH_LOGIN_REJ:
                LoginController.instance?.OnRejected();
                return true;
            case AlertID.AUTH_RECONNECT_REJ:
                ConnectionManager.Instance.OnReconnectError();
                return false;
            case AlertID.AUTH_REACTIVATION_BONUS_FIRST_LOGIN or AlertID.AUTH_REACTIVATION_BONUS_INFO or AlertID.CASHIER_BONUS:
                return !Skips(id);
            case AlertID.PLAYER_KICKED or AlertID.PLAYER_BANNED:
                ConnectionManager.instance?.ExpectClose();
                return true;
            case AlertID.CORE_SESSION_TAKE_OVER_BY:
                ConnectionManager.Instance.WebGLPrepareForSocketError();
                ConnectionManager.instance?.ExpectClose();
                return true;
            case AlertID.CORE_SESSION_TAKE_OVER_FROM:
                return v["new_ip"] != v["old_ip"] || !Skips(id);
            case AlertID.SOCIAL_PRIVATE_CHAT_REJ when v.Reason == "OFFLINE":
                UserOffline?.Invoke(v["name"]);
                return true;
            case AlertID.HOLDEM_CHOOSE_GAME_REJ:
                GameRefused?.Invoke();
                return true;
            case AlertID.HOLDEM_TOUR_REGISTER_REJ:
                Log.Plain("holdem tour register rej");
                return true;
            default:
                return true;
        }
    }

    private static bool Skips(AlertID id)
    {
        if (SkipLoginMessages) Log.Plain("Re-Login: Skipping " + id);
        return SkipLoginMessages;
    }

    private static void Show(AlertID id, AlertBox box)
    {
        Log.Warning($"REJECT ({id}), {box.Kind}: {box.Text}");
        if (box.Text == "")
        {
            Log.Error("empty locale str found, code review needed!");
            return;
        }
        var windows = WindowManager.Instance;
        switch (box.Kind)
        {
            case MessageType.Normal: windows.MessageBox(box.Text); break;
            case MessageType.Extended: windows.MessageBoxEx(box.Text, box.Then); break;
            case MessageType.BuyChips: windows.MessageBoxBuyChips(box.Text); break;
            case MessageType.BuyVIP: windows.MessageBoxBuyVIP(box.Text); break;
            case MessageType.Cashier: windows.MessageBoxCashier(box.Text); break;
        }
    }
}
