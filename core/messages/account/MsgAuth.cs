using core.models.players;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.account;

/// <summary>The server's answers about logging in and out, and its notices about the session.</summary>
public static class MsgAuth
{
    private const int Reason = 2;

    private static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LOGIN_ACK", DELIMITED, loggedIn },
        { "CA_MSG_RECONNECT_ACK", DELIMITED, reconnected },
        { "CA_MSG_LOGIN_REJ", DELIMITED, loginRefused },
        { "CA_MSG_LOGOUT_REJ", DELIMITED, _ => refused(AlertID.AUTH_LOGOUT_REJ, "IN_GAME") },
        { "CA_MSG_RECONNECT_REJ", DELIMITED, msg => refused(AlertID.AUTH_RECONNECT_REJ, msg.Text(Reason)) },
        { "CA_MSG_SET_PASSWORD_REJ", DELIMITED, msg => refused(AlertID.AUTH_SET_PASSWORD_REJ, msg.Text(Reason)) },
        { "CA_MSG_SWITCH_DOMAIN_REJ", DELIMITED, msg => refused(AlertID.AUTH_SWITCH_DOMAIN_REJ, msg.Text(Reason)) },
        { "CA_MSG_SESSION_TAKE_OVER_BY", DELIMITED, msg => takenOver(AlertID.CORE_SESSION_TAKE_OVER_BY, msg) },
        { "CA_MSG_SESSION_TAKE_OVER_FROM", DELIMITED, msg => takenOver(AlertID.CORE_SESSION_TAKE_OVER_FROM, msg) },
        { "CA_MSG_REACTIVATION_BONUS_FIRST_LOGIN", JSON, msg => ComebackBonus.Show(AlertID.AUTH_REACTIVATION_BONUS_FIRST_LOGIN, msg.Json) },
        { "CA_MSG_REACTIVATION_BONUS_INFO", JSON, msg => ComebackBonus.Show(AlertID.AUTH_REACTIVATION_BONUS_INFO, msg.Json) },
        "CA_MSG_SWITCH_DOMAIN_ACK",
        "CA_MSG_SET_PASSWORD_ACK",
    };

    public static void process(API api, InboundMessage msg) => Commands.Run(api, msg);

    private static void loggedIn(API api, InboundMessage msg)
    {
        var self = Player.self;
        var id = msg.Text(2);
        var sameAccount = self.id == id;
        if (!sameAccount && !string.IsNullOrEmpty(self.id)) Player.onSelfGone();
        // Only once all that the lobby needs has come is the next login a repeated one.
        var again = api.conn.logged_in_before && sameAccount && GameManager.lobby_awaited.Count == 0;
        Player.reset(again);
        Global.reset(again);
        if (!sameAccount) self.forgetPreviousAccount();
        GameManager.reset();
        Global.bonus_req_lock = Global.bonus_token_req_lock = true;

        self.id = id;
        self.name = msg.Text(3);
        self.domain = msg.Text(4);
        self.session = msg.Text(5);
        self.geoip_country = msg.Text(6);
        self.partner = msg.Text(7);
        self.affiliate = msg.Text(8);
        self.campaign = msg.Text(9);
        self.is_first_login = msg.Flag(10);
        self.pending_initial_balance_refill = true;

        AfterLogin.ask(api, id, again);
        GameManager.jackpot_init_group_q = [GameManager.JACKPOT_GROUP_POKER, GameManager.JACKPOT_GROUP_SLOT, GameManager.JACKPOT_GROUP_VIDEOPOKER];
        AfterLogin.startPolls(api);
        Player.onSelfLoggedIn();
    }

    private static void reconnected(API api, InboundMessage msg)
    {
        Player.self.session = msg.Text(2);
        // The polls that run still ask through the connection that was lost.
        GameManager.stopAndRemoveTimers();
        AfterLogin.startPolls(api);
        // The free refill that follows a login may have been lost with its answer.
        Player.self.initial_balance_refill_sent = false;
        AfterLogin.askAgain(api);
        Callback.dispatch(typeof(Global), GlobalCallbacks.RECONNECT);
    }

    private static void loginRefused(InboundMessage msg) => Alert.basicAlert(AlertID.AUTH_LOGIN_REJ, msg.Text(Reason) switch
    {
        "IP_RESTRICT" => msg.Reasons("m_same_ip_login_period_mins", "m_same_ip_login_limit"),
        "LOGGED_IN" when msg.Text(3) == "?" =>
            new Record { ["reason"] = msg.Text(Reason), ["error"] = "database" },
        "LOGGED_IN" => msg.Reasons("other_login_ip", "this_login_ip"),
        "BANNED" => msg.Reasons("type", "now", "login_ban_until_date", "login_ban_reason"),
        _ => msg.Reasons(),
    }, AlertIconType.ERROR);

    private static void refused(AlertID alert, string reason) =>
        Alert.basicAlert(alert, new Record { ["reason"] = reason }, AlertIconType.ERROR);

    private static void takenOver(AlertID alert, InboundMessage msg) =>
        Alert.basicAlert(alert, new Record { ["new_ip"] = msg.Text(2), ["old_ip"] = msg.Text(3) }, AlertIconType.WARNING);
}
