using System.Globalization;
using core.models;
using core.models.players;
using core.models.poker;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>The opening of a hand: its stages, the dealer, antes and blinds.</summary>
internal static class HandStart
{
    private const int AnswerChair = 3;

    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_START_ROUND", DELIMITED, StartRound },
        { "CA_MSG_ADVANCE_STATE", DELIMITED, AdvanceState },
        { "CA_MSG_SET_DEALER", DELIMITED, SetDealer },
        { "CA_MSG_ANTE", JSON, Ante },
        { "CA_MSG_ANTE_BB_SB", DELIMITED, Stakes },
        { "CA_MSG_SMALL_BLIND_Q", DELIMITED, (api, message, table, player) => AskBlind(api, message, table, player, BlindType.BLIND_SMALL) },
        { "CA_MSG_BIG_BLIND_Q", DELIMITED, (api, message, table, player) => AskBlind(api, message, table, player, BlindType.BLIND_BIG) },
        { "CA_MSG_MISSED_AND_NEW_PLAYER_BLIND_Q", DELIMITED, (api, message, table, player) =>
            AskBlind(api, message, table, player, BlindType.BLIND_MISSED) },
        { "CA_MSG_SMALL_BLIND_A", DELIMITED, SmallBlind, AnswerChair },
        { "CA_MSG_BIG_BLIND_A", DELIMITED, BigBlind, AnswerChair },
        { "CA_MSG_MISSED_AND_NEW_PLAYER_BLIND_A", DELIMITED, MissedBlind, AnswerChair },
    };

    private static void StartRound(API api, InboundMessage message, TexasHoldem table)
    {
        var round = message.Text(3);
        table.newRound(round);
        table.tour_state = TournamentState.PLAYING;
        table.Log(GameLog.Green, "", "START_ROUND", ("round_id", round));
        table.LogPlain(GameLog.Grey, CoreClock.Local.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture));
        table.Log(GameLog.Grey, "", "BLINDS", ("small_blind", Money.format(table.sblind)), ("big_blind", Money.format(table.bblind)));
        table.RefreshPanel();
        table.onNewRound();
        table.onNewBidRound();
        // Whoever left in the last hand would be gone by now: the request has got lost.
        if (table.IsAbandoned()) GameManager.quitGame(api, table);
        if (!table.is_tournament) return;
        table.onTourTimerStop();
        table.tour_state = TournamentState.PLAYING;
        if (table.is_asleep) table.CallPlayer();
    }

    private static void AdvanceState(InboundMessage message, TexasHoldem table)
    {
        table.state = table.intToState(message.Integer(2));
        table.state_seq = message.Integer(4);
        if (table.state is TableState.REBUY or TableState.IDLE) Rest(table);
        // Whoever chose an action in advance has none to take any more.
        else if (!table.is_bid_round && table.controlpanel.state == ControlPanelState.ST_PRE_ACTION) table.EmptyPanel();
    }

    // The hand is over for good, and whoever is still in the game waits for the next, if only until others have brought new chips.
    private static void Rest(TexasHoldem table)
    {
        if (table.state == TableState.IDLE) table.idle_since = CoreClock.Provider.GetTimestamp();
        else if (table.self_chips == 0) return;
        // A hand that ends before its cards are dealt has left the panel in this state: what it offers changes all the same.
        if (table is { self_playerstate: PlayerState.PLAYING, controlpanel.in_rebuy_state: false })
            table.updateControlPanelState(ControlPanelState.ST_WAITING, force: true);
    }

    private static void SetDealer(InboundMessage message, TexasHoldem table)
    {
        table.onDealerChange(message.Integer(2));
        table.Log(message.Text(3), "DEALER", ("name", message.Text(3)));
    }

    private static void Ante(InboundMessage message, TexasHoldem table)
    {
        var sum = 0.0;
        foreach (var paid in message.Json.Rows("players"))
        {
            if (table.PlayerAt(paid.Cell(0), message) is not { } player) continue;
            var (ante, chips) = (Values.Number(paid.Cell(1)), Values.Number(paid.Cell(2)));
            if (!double.IsFinite(ante + chips)) continue;
            player.ante = ante;
            player.chips = chips;
            sum += ante;
        }
        table.pots.Clear();
        table.pots.Add(sum);
        table.onAnte();
    }

    private static void Stakes(InboundMessage message, TexasHoldem table) =>
        (table.ante, table.bblind, table.sblind) = (message.Amount(2), message.Amount(3), message.Amount(4));

    private static void AskBlind(API api, InboundMessage message, TexasHoldem table, Player player, BlindType blind)
    {
        var value = message.Amount(4);
        player.set_timer_total(PlayerTimerType.BLIND, message.Integer(5));
        table.startPlayerTimer(player.chair, PlayerTimerType.BLIND);
        player.blind_value = value;
        player.blind_type = blind;
        if (player.chair != table.self_chair)
        {
            table.onBlindQ(player.chair);
            return;
        }
        // What is answered at once isn't asked: the question would flash up.
        if (table.IsAbandoned() || Player.self.auto_post_blind && table.self_playerstate == PlayerState.PLAYING)
        {
            table.updateControlPanelState(ControlPanelState.ST_EMPTY);
            api.callM(Post(blind), [table.IsAbandoned() ? "N" : "Y"], table.iname);
            return;
        }
        table.updateControlPanelState(blind == BlindType.BLIND_MISSED ? ControlPanelState.ST_MISSED_BLIND_Q : ControlPanelState.ST_BLIND_Q);
        table.onBlindQ(player.chair);
        table.CallPlayer();
        table.RefreshPanel();
    }

    private static MethodName Post(BlindType blind) => blind switch
    {
        BlindType.BLIND_BIG => MethodName.PostBigBlind,
        BlindType.BLIND_SMALL => MethodName.PostSmallBlind,
        _ => MethodName.PostMissedBlind,
    };

    private static void SmallBlind(InboundMessage message, TexasHoldem table, Player player)
    {
        Posted(table, player, bet: message.Amount(5), chips: message.Amount(6));
        if (IsYes(message)) table.Log(player.name, "POSTS_SMALL_BLIND", ("name", player.name), ("money", Money.formatStr(message.Text(5))));
        Answered(message, table, player);
    }

    private static void BigBlind(InboundMessage message, TexasHoldem table, Player player)
    {
        Posted(table, player, bet: message.Amount(5), chips: message.Amount(6));
        if (player.chair == table.self_chair) table.controlpanel.waiting_for_bb = false;
        if (IsYes(message)) table.Log(player.name, "POSTS_BIG_BLIND", ("name", player.name), ("money", Money.formatStr(message.Text(5))));
        Answered(message, table, player);
    }

    private static void MissedBlind(InboundMessage message, TexasHoldem table, Player player)
    {
        Posted(table, player, bet: message.Amount(5), chips: message.Amount(7));
        if (player.chair == table.self_chair) table.controlpanel.waiting_for_bb = false;
        if (IsYes(message)) LogMissedBlind(table, player, message.Text(5), dead: message.Text(6));
        Answered(message, table, player);
    }

    private static void LogMissedBlind(TexasHoldem table, Player player, string blind, string dead)
    {
        if (Values.Number(dead) > 0)
            table.Log(player.name, "POSTS_MBLIND_DEADMONEY", ("name", player.name), ("blind_value", Money.formatStr(blind)),
                ("dead_value", Money.formatStr(dead)));
        else
            table.Log(player.name, "POSTS_MBLIND", ("name", player.name), ("value", Money.formatStr(blind)));
    }

    private static bool IsYes(InboundMessage message) => message.Text(2) == "Y";

    private static void Posted(TexasHoldem table, Player player, double bet, double chips)
    {
        player.bet = bet;
        player.chips = chips;
        player.last_action = LastPlayerActionType.BET;
        player.pause_timer(PlayerTimerType.POOL);
        player.stop_timer(PlayerTimerType.BLIND);
        table.stopTimer(player.chair, PlayerTimerType.NORMAL);
        table.max_bet_in_bet_round = Math.Max(table.max_bet_in_bet_round, bet);
    }

    private static void Answered(InboundMessage message, TexasHoldem table, Player player)
    {
        if (player.chair == table.self_chair) table.updateControlPanelState(ControlPanelState.ST_WAITING);
        if (IsYes(message)) table.onPlayerAction(player.chair, PlayerActionType.BET);
    }
}
