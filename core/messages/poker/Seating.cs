using core.models.players;
using core.models.poker;
using core.state.alerts;
using static core.messages.poker.Refusal;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>Taking a chair, sitting in and out, and leaving.</summary>
internal static class Seating
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_CHOOSE_CHAIR_ACK", DELIMITED, ChooseChair },
        { "CA_MSG_CHOOSE_CHAIR_REJ", DELIMITED, message => Show(message, AlertID.HOLDEM_CHOOSE_CHAIR_REJ, ChairRefusals) },
        { "CA_MSG_SIT_IN_ACK", DELIMITED, SitIn },
        { "CA_MSG_SIT_IN_REJ", DELIMITED, message => Show(message, AlertID.HOLDEM_SIT_IN_REJ, SitInRefusals) },
        { "CA_MSG_SIT_IN_NEXT_BIG_BLIND_ACK", DELIMITED, SitInNextBigBlind },
        { "CA_MSG_SIT_OUT_ACK", DELIMITED, SitOut },
        { "CA_MSG_SIT_OUT_NEXT_ROUND_ACK", DELIMITED, SitOutNextRound },
        { "CA_MSG_IM_BACK_ACK", null, ImBack },
        { "CA_MSG_WAIT_FOR_PEERS", DELIMITED, WaitForPeers },
        { "CA_MSG_LEAVE_CHAIR_ACK", DELIMITED, LeaveChair },
        { "CA_MSG_QUIT_GAME_ACK", DELIMITED, QuitGame },
        { "CA_MSG_SIT_OUT_REJ", null, (api, _, table) => GameManager.refuseChair(api, table) },
        { "CA_MSG_LEAVE_CHAIR_REJ", null, (api, _, table) => GameManager.refuseChair(api, table) },
        { "CA_MSG_QUIT_GAME_REJ", null, (api, _, table) => GameManager.refuseLeaving(api, table) },
        { "CA_MSG_SET_PLAYER_MD5_IP_ADDRESS", DELIMITED, SetAddress },
    };

    private static readonly Dictionary<string, Figure[]> ChairRefusals = new()
    {
        ["IP_RESTRICT"] = [new("secs_left", 3)],
        ["TIME_LIMIT"] = [new("secs_left", 3)],
        ["OWNER_KICKED"] = [new("time_left", 4)],
        ["STAT_LIMIT_EFFICIENCY"] = [new("game_eff", 3, TwoDecimals), new("player_eff", 4, TwoDecimals)],
        ["STAT_LIMIT_ROUNDS_N"] = [new("game_rounds_n", 3), new("player_rounds_n", 4)],
        ["SUBSCRIPTION_EXPIRED"] = [new("end_date", 3), new("now", 4)],
        ["BALANCE"] = [new("balance", 3), new("eff_minbuyin", 4, Refusal.Money), new("eff_maxbuyin", 5, Refusal.Money)],
        ["BANNED"] = [new("type", 3), new("now", 4), new("ban_until_date", 5), new("ban_reason", 6)],
    };

    private static readonly Dictionary<string, Figure[]> SitInRefusals = new()
    {
        ["CHIPS"] = [new("ply_chips", 3), new("first_sit_in", 4), new("eff_minbuyin", 5), new("eff_maxbuyin", 6)],
    };

    /// <summary>Whoever asked for it or fell out of a tournament knows why. Of a seat that went unseen nobody has said it.</summary>
    public static void TellSeatLost(TexasHoldem table, Player player, string reason = "TIME")
    {
        if (table.leave_requested || table.quit_requested || table.is_tournament) return;
        Alert.basicAlert(player.kicked ? AlertID.HOLDEM_SENT_AWAY : AlertID.HOLDEM_SEAT_LOST,
            new Record { ["name"] = table.name, ["reason"] = reason }, AlertIconType.WARNING);
    }

    private static void ChooseChair(API api, InboundMessage message, TexasHoldem table)
    {
        if (Values.Integer(message.Text(3)) is not { } chair)
        {
            message.Dropped("names no chair");
            return;
        }
        var player = new Player
        {
            id = message.Text(2),
            chair = chair,
            last_action = LastPlayerActionType.NONE,
            name = message.Text(4),
            avatar_url = message.Text(5),
            stream_enabled = message.Text(6) == "1",
            privs = message.Integer(7),
        };
        var isSelf = player.id == Player.self.id;
        player.stream_playing = player.stream_enabled && player.is_celeb && !isSelf;
        table.Seat(player);
        player.set_timer_total(PlayerTimerType.NORMAL, table.normal_time);
        player.set_timer_total(PlayerTimerType.POOL, table.pool_time);

        if (isSelf)
        {
            table.leave_requested = false;
            // The range for this seat follows.
            table.buyin_received = false;
            api.callM(MethodName.GetActiveGift, [table.iname]);
        }
        if (!table.is_tournament) table.buyin_time = message.Integer(8);
        player.set_timer_total(PlayerTimerType.BUYIN, (int)table.buyin_time);
        table.onChairChosen(player.chair);
        if (player.chair == table.self_chair) table.controlpanel.state = ControlPanelState.ST_BUYIN;
    }

    private static void SitIn(InboundMessage message, TexasHoldem table, Player player)
    {
        player.state = PlayerState.WAITING_TO_PLAY;
        player.last_action = LastPlayerActionType.NONE;
        table.stopTimer(player.chair, PlayerTimerType.SITOUT);
        if (player.chair != table.self_chair)
        {
            table.onSatIn(player.chair);
            return;
        }
        var panel = table.controlpanel;
        panel.waiting_for_bb = panel.in_im_back_state = panel.in_rebuy_state = panel.sitout_next_hand = false;
        table.stopTimer(player.chair, PlayerTimerType.SITOUT);
        table.updateControlPanelState(ControlPanelState.ST_WAITING, force: true);
    }

    private static void SitInNextBigBlind(InboundMessage message, TexasHoldem table)
    {
        var waited = table.controlpanel.waiting_for_bb;
        table.controlpanel.waiting_for_bb = message.Text(2) == "Y";
        // The chair is kept for as long as the big blind takes to come round.
        if (table.controlpanel.waiting_for_bb)
        {
            table.stopTimer(table.self_chair, PlayerTimerType.SITOUT);
            table.onControlPanelWaitBB();
        }
        else if (table.self_playerstate == PlayerState.SAT_OUT || waited && table.self_playerstate == PlayerState.WAITING_TO_PLAY)
        {
            if (waited && table.self_playerstate == PlayerState.SAT_OUT) table.startTimer(table.self_chair, PlayerTimerType.SITOUT);
            table.updateControlPanelState(ControlPanelState.ST_SITOUT);
        }
    }

    private static void SitOut(API api, InboundMessage message, TexasHoldem table, Player player)
    {
        var isSelf = player.chair == table.self_chair;
        // Whoever is leaving goes on from here, also when the next answer is lost.
        player.state = PlayerState.SAT_OUT;
        if (isSelf && GameManager.isLeaving(api, table, MethodName.SitOut)) return;
        player.cards.Clear();
        player.set_timer_total(PlayerTimerType.SITOUT, message.Integer(4));
        // Only the own seat's turn ends here: another one's clock goes on while somebody else sits out.
        if (isSelf) table.startPlayerTimer(player.chair, PlayerTimerType.SITOUT);
        else table.startTimer(player.chair, PlayerTimerType.SITOUT);
        table.Log(player.name, "SAT_OUT", ("name", player.name));

        if (isSelf)
        {
            var panel = table.controlpanel;
            panel.in_im_back_state = false;
            table.updateControlPanelState(ControlPanelState.ST_SITOUT);
            panel.sitout_next_hand = false;
            table.onControlPanelSitOutNextRound();
            if (panel.waiting_for_bb) return;
        }
        table.onSatOut(player.chair);
    }

    private static void SitOutNextRound(InboundMessage message, TexasHoldem table)
    {
        table.controlpanel.sitout_next_hand = message.Text(2) == "Y";
        table.onControlPanelSitOutNextRound();
    }

    private static void ImBack(API api, InboundMessage message, TexasHoldem table)
    {
        table.controlpanel.in_im_back_state = false;
        table.updateControlPanelState(table.controlpanel.state, force: true);
        // The hand may have ended first, and with it the player's part in the game.
        if (table is { self_playerstate: PlayerState.SAT_OUT, self_chips: > 0, is_tournament: false, quit_requested: false })
            api.callM(MethodName.SitIn, [], table.iname);
    }

    private static void WaitForPeers(InboundMessage message, TexasHoldem table)
    {
        if (table.self_playerstate == PlayerState.SAT_OUT || table.controlpanel.state == ControlPanelState.ST_BUYIN) return;
        table.updateControlPanelState(ControlPanelState.ST_WAITING);
    }

    private static void LeaveChair(API api, InboundMessage message, TexasHoldem table, Player player)
    {
        var isSelf = player.chair == table.self_chair;
        table.removePlayer(player);
        if (isSelf && GameManager.isLeaving(api, table, MethodName.LeaveChair)) return;
        if (isSelf) table.onBuyinClose();
        table.onChairLeft(player.chair);
        if (isSelf)
        {
            table.updateControlPanelState(ControlPanelState.ST_NONE);
            TellSeatLost(table, player);
        }
        if (table.num_players != 0) return;

        table.reset();
        table.onGameState();
        if (table is { is_tournament: true, iname: { } iname } && iname.Contains("0000")) GameManager.deleteGameByIname(iname);
    }

    // A finished tournament's table stays open, so that its result can be read.
    private static void QuitGame(InboundMessage message, TexasHoldem table)
    {
        if (!table.is_tournament || table.tour_state != TournamentState.END) GameManager.deleteGameByIname(message.Sender());
    }

    private static void SetAddress(InboundMessage message, TexasHoldem table)
    {
        if (table.players_id_h.TryGetValue(message.Text(2), out var player)) player.md5_ip_address = message.Text(3);
        else message.Dropped("names nobody at the table");
    }
}
