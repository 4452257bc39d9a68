using core.models.players;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.shop;

/// <summary>
/// The balances, and the free refill of a low one. After a login a refill is asked for without a word to the
/// player, so a refusal then is passed over as quietly.
/// </summary>
internal static class Balance
{
    private const int Reason = 2;

    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_GET_BALANCE_ACK", null, balance },
        { "CA_MSG_GET_BALANCE_REFILL_PARAMS_ACK", JSON, refillTerms },
        { "CA_MSG_REFILL_BALANCE_ACK", DELIMITED, refilled },
        { "CA_MSG_REFILL_BALANCE_REJ", DELIMITED, refillRefused },
    };

    private static void balance(API api, InboundMessage msg)
    {
        var self = Player.self;
        (self.balance, self.game_balance, self.tour_balance) = msg.format == JSON
            ? (msg.Json.Amount("main"), msg.Json.Amount("game"), msg.Json.Amount("tour_reg"))
            : (msg.Amount(2), msg.Amount(3), msg.Amount(4));
        self.refill_enabled = self.total_balance < self.refill_max;
        // Once asked, it is pending until its own answer, whatever the balance is by then.
        if (self.pending_initial_balance_refill && !self.initial_balance_refill_sent)
        {
            self.pending_initial_balance_refill = self.initial_balance_refill_sent = self.refill_enabled;
            if (self.refill_enabled) api.callM(MethodName.RefillBalance);
        }
        Player.onSelfUpdateBalance();
    }

    private static void refillTerms(InboundMessage msg)
    {
        var (self, terms) = (Player.self, msg.Json);
        var (fillup, max) = (terms.Amount("fillup"), terms.Amount("max"));
        self.refill_enabled = terms.Flag("enabled");
        self.refill_fillup = fillup;
        self.refill_max = max;
        self.refill_period_mins = terms.Integer("time_period_mins", 0);
        if (terms.Integer("secs_left", 0) is > 0 and var left) self.last_refill_date = refillDueIn(left);
    }

    private static void refilled(InboundMessage msg)
    {
        Player.self.balance = msg.Amount(2);
        Player.self.pending_initial_balance_refill = Player.self.initial_balance_refill_sent = false;
        Player.self.last_refill_date = CoreClock.Local;
        Player.onSelfUpdateBalance();
    }

    private static void refillRefused(InboundMessage msg)
    {
        var self = Player.self;
        var reason = msg.Text(Reason);
        if (reason == "REFILL_QUOTA_EXCEEDED") self.last_refill_date = refillDueIn(msg.Integer(4));
        if (reason == "REFILL_IP_QUOTA_EXCEEDED") self.last_refill_date = refillDueIn(msg.Integer(5));
        if (self.pending_initial_balance_refill)
        {
            self.pending_initial_balance_refill = self.initial_balance_refill_sent = false;
            return;
        }
        Alert.basicAlert(AlertID.CASHIER_REFILL_BALANCE_REJ, reason switch
        {
            "BALANCE_TOO_HIGH" => msg.Reasons("balance_refill_fillup", "balance"),
            "FORBIDDEN" => msg.Reasons(),
            "PLAY_BANNED" => msg.Reasons("type", "now", "play_ban_until", "play_ban_reason"),
            "REFILL_IP_QUOTA_EXCEEDED" => msg.Reasons("balance_refill_same_ip_period_mins", "balance_refill_same_ip_limit", "secs_left"),
            "REFILL_QUOTA_EXCEEDED" => msg.Reasons("balance_refill_time_period_mins", "secs_left"),
            _ => null,
        }, AlertIconType.ERROR);
    }

    // The countdown runs from the last refill, so that is put where the server's seconds come out.
    private static DateTime refillDueIn(int seconds) =>
        CoreClock.Local.AddSeconds(seconds).AddMinutes(-Player.self.refill_period_mins);
}
