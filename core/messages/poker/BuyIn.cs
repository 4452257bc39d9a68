using core.models.players;
using core.models.poker;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>Chips that come to the table: buying in, buying again, and the server's own count.</summary>
internal static class BuyIn
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_BUY_IN_RANGE", DELIMITED, Range },
        { "CA_MSG_BUY_IN_ACK", DELIMITED, Bought },
        { "CA_MSG_REBUY_ACK", DELIMITED, Rebought },
        { "CA_MSG_REBUY_Q", JSON, AskRebuy },
        { "CA_MSG_SET_CHIPS", JSON, SetChips },
    };

    private static void Range(InboundMessage message, TexasHoldem table)
    {
        if (table.self is not { } self)
        {
            message.Dropped("came without a seat of our own");
            return;
        }
        var (min, max) = (message.Amount(3), message.Amount(4));
        // Told again after a lost connection, it gives no more time.
        if (self.timer is not { running: true }) table.startTimer(self.chair, PlayerTimerType.BUYIN);
        table.eff_buyin_min = min;
        table.eff_buyin_max = max;
        table.buyin_received = true;
        table.onBuyinRange();
    }

    private static void Bought(API api, InboundMessage message, TexasHoldem table, Player player)
    {
        // Until the player sits in, the table tells it again after each return.
        var isRepeated = player.chips == message.Amount(5);
        player.chips = message.Amount(5);
        if (player.timer is { running: true } && player.timer_state == PlayerTimerType.BUYIN)
            table.stopTimer(player.chair, PlayerTimerType.BUYIN);
        if (player.chair == table.self_chair)
        {
            table.onUpdateSelfChips();
            table.onBuyinClose();
            if (!table.quit_requested) api.callM(MethodName.SitIn, [], table.iname);
        }
        if (isRepeated) return;
        table.Log(message.Text(3), "BUYIN", ("name", message.Text(3)), ("amount", Money.formatStr(message.Text(5))));
    }

    private static void Rebought(API api, InboundMessage message, TexasHoldem table, Player player)
    {
        Bought(api, message, table, player);
        api.callM(MethodName.Done, [], table.iname);
    }

    private static void AskRebuy(API api, InboundMessage message, TexasHoldem table)
    {
        foreach (var chair in message.Json.List("players"))
        {
            if (table.PlayerAt(chair, message) is not { } player) continue;
            player.set_timer_total(PlayerTimerType.BUYIN, message.Json.Integer("time", 0));
            table.startTimer(player.chair, PlayerTimerType.BUYIN);
            player.last_action = LastPlayerActionType.REBUY;
            if (player.chair == table.self_chair && table.IsAbandoned())
            {
                api.callM(MethodName.Done, [], table.iname);
            }
            else if (player.chair == table.self_chair)
            {
                table.controlpanel.in_rebuy_state = true;
                table.updateControlPanelState(table.controlpanel.state, force: true);
            }
            table.onRebuy(player.chair);
        }
    }

    private static void SetChips(InboundMessage message, TexasHoldem table)
    {
        foreach (var (record, player) in message.Seats("players", table)) player.chips = record.Number("chips", player.chips);
        table.onUpdateChips();
    }
}
