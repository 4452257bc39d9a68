using core.models.players;
using core.models.poker;
using core.runtime.utils;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>The end of a hand: who shows what.</summary>
internal static class Showdown
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_HAND_RANK", JSON, HandRankOfOurs },
        { "CA_MSG_EARLY_SHOWDOWN", JSON, EarlyShowdown },
        { "CA_MSG_SHOW_Q", DELIMITED, AskShow },
        { "CA_MSG_SINGLE_SHOW_Q", DELIMITED, AskSingleShow },
        { "CA_MSG_SHOW_A", JSON, Shown },
    };

    private static void HandRankOfOurs(InboundMessage message, TexasHoldem table)
    {
        if (table.self is not { } self)
        {
            message.Dropped("came without a seat of our own");
            return;
        }
        self.best_hand_rank = (uint)Reading.Hex(message.Json["best_hand_rank"]);
        self.hand_rank = self.HandName();
        table.onUpdateSelfChips();
    }

    private static void EarlyShowdown(InboundMessage message, TexasHoldem table)
    {
        table.early_showdown_in_progress = true;
        table.EmptyPanel();
        foreach (var (record, player) in message.Seats("players", table))
        {
            TurnUp(table, player, record);
            table.onShowCards(player.chair, "Y");
        }
    }

    private static void AskShow(API api, InboundMessage message, TexasHoldem table, Player player)
    {
        player.set_timer_total(PlayerTimerType.SHOW, message.Integer(4));
        table.startTimer(player.chair, PlayerTimerType.SHOW);
        if (player.chair == table.self_chair && message.Text(5) == "1")
            api.callM(MethodName.Show, ["Y"], table.iname);
        else Ask(api, table, player, hides: Player.self.auto_muck);
    }

    // Whoever wins because all others have folded has no losing cards to hide.
    private static void AskSingleShow(API api, InboundMessage message, TexasHoldem table, Player player)
    {
        player.set_timer_total(PlayerTimerType.SHOW, message.Integer(4));
        table.startPlayerTimer(player.chair, PlayerTimerType.SHOW);
        Ask(api, table, player, hides: false);
    }

    private static void Ask(API api, TexasHoldem table, Player player, bool hides)
    {
        if (player.chair != table.self_chair)
        {
            table.onShowQ(player.chair);
        }
        else if (hides || table.IsAbandoned())
        {
            api.callM(MethodName.Show, ["N"], table.iname);
            player.mucked = true;
        }
        else
        {
            table.updateControlPanelState(ControlPanelState.ST_SHOW_Q);
            table.onShowQ(player.chair);
            table.CallPlayer();
        }
    }

    private static void Shown(InboundMessage message, TexasHoldem table, Player player)
    {
        var data = message.Json;
        table.stopTimer(player.chair, PlayerTimerType.SHOW);
        player.mucked = data.Text("status") != "Y";
        player.best_hand.Clear();
        player.best_hand.AddRange(data.Cards("best_hand"));
        player.best_hand_rank = (uint)Reading.Hex(data["best_hand_rank"]);
        TurnUp(table, player, data);
        if (player.id == Player.self.id) table.onUpdateSelfChips();
        // An early showdown has turned the cards up already.
        if (!table.early_showdown_in_progress) table.onShowCards(player.chair, data.Text("status", ""));
    }

    private static void TurnUp(TexasHoldem table, Player player, Record shown)
    {
        player.last_action = LastPlayerActionType.NONE;
        player.cards.Clear();
        player.cards.AddRange(shown.Cards("cards"));
        if (!player.mucked) table.Log(player.name, "SHOWS", ("name", player.name), ("cards", StringUtils.cardsToStr(player.cards)));
    }
}
