using core.models.players;
using core.models.poker;

namespace tests.core.messages.poker;

/// <summary>Whole hands, told by the server message by message.</summary>
public class PokerHandTests
{
    private readonly PokerTable poker = new();

    private TexasHoldem Table => poker.Table;

    [Fact]
    public void A_player_joins_takes_a_chair_buys_in_and_sits_down()
    {
        Assert.Equal(["ATTACH_VIEW", "CHAT_ENABLE|1"], poker.Sent);
        Assert.Equal((5, 10, 6, 16, 30), (Table.sblind, Table.bblind, Table.chairs, Table.normal_time, Table.pool_time));

        poker.Json("GAME_STATE", """{"players":[],"state":0,"acting_player_idx":-1,"dealer":-1}""");
        poker.Says($"CHOOSE_CHAIR_ACK|{PokerTable.Me}|2|You|avatar|0|0|60", "BUY_IN_RANGE|0|200|1000");
        Assert.Equal([$"@gifts|GET_ACTIVE_GIFT|{PokerTable.Name}"], poker.Sent);
        Assert.Equal((ControlPanelState.ST_BUYIN, 2, 60), (poker.Panel, Table.self_chair, poker.Self.get_timer_total(PlayerTimerType.BUYIN)));

        poker.Says("BUY_IN_ACK|2|You|500|500");
        Assert.Equal(["SIT_IN"], poker.Sent);
        poker.Says("SIT_IN_ACK|2", "WAIT_FOR_PEERS");
        Assert.Equal((ControlPanelState.ST_WAITING, 500, PlayerState.WAITING_TO_PLAY), (poker.Panel, poker.Self.chips, poker.Self.state));
        Assert.Equal(["BUYIN You 500"], poker.Log);
        Assert.Empty(poker.Logged);
    }

    [Fact]
    public void A_hand_is_played_from_the_blinds_to_the_pay_out()
    {
        poker.Dealt();
        Assert.Equal(["SMALL_BLIND_A|Y"], poker.Sent);
        Assert.Equal("ONE_PAIR", poker.Self.hand_rank);
        Assert.Equal(ControlPanelState.ST_PRE_ACTION, poker.Panel);

        poker.Says("ACTING_PLAYER|2|0|5|15|495|16|30");
        Assert.Equal(ControlPanelState.ST_ACTION, poker.Panel);
        Assert.Equal((5, 15, 495), (Table.controlpanel.to_call, Table.controlpanel.raise_min, Table.controlpanel.raise_max));
        Table.controlpanel.action_buttons[1].click(poker.Server.Api);
        Assert.Equal(["BET|5"], poker.Sent);

        poker.Says("BET_ACK|2|0|CALL|5|10|490", "POTS_SUM|30|0", "ACTING_PLAYER|4|0|0|10|630|16|30", "BET_ACK|4|0|CHECK|0|10|630");
        poker.Json("POTS", """{"pots":[{"amount":30,"rake":0}]}""");
        Assert.Equal((30, 0, 490), (Table.pot_sum, poker.Self.bet, poker.Self.chips));

        poker.Says("ADVANCE_STATE|6|0|45", "DEAL_FLOP|0|0a|17|24", "ADVANCE_STATE|7|0|46", "ACTING_PLAYER|2|0|0|10|490|16|30");
        Assert.Equal((ControlPanelState.ST_ACTION, 0, 46), (poker.Panel, Table.max_bet_in_bet_round, Table.state_seq));
        poker.Says("BET_ACK|2|0|BET|20|20|470", "ACTING_PLAYER|4|0|20|40|630|16|30", "FOLD_ACK|4|Pebble", "ACTING_PLAYER|1|0|20|40|790|16|30",
            "BET_ACK|1|0|CALL|20|20|770");
        poker.Json("POTS", """{"pots":[{"amount":70,"rake":0}]}""");
        poker.Says("ADVANCE_STATE|8|0|47", "DEAL_TURN|0|3c", "ADVANCE_STATE|9|0|48", "ADVANCE_STATE|10|0|49", "DEAL_RIVER|0|02",
            "ADVANCE_STATE|11|0|50",
            "ADVANCE_STATE|13|0|51", "SHOW_Q|2|0|5|1");
        Assert.Equal(["SHOW_A|Y"], poker.Sent);
        Assert.Equal([0x0a, 0x17, 0x24, 0x3c, 0x02], Table.cards);

        poker.Json("SHOW_A", """{"chair":2,"status":"Y","cards":["2e","1e"],"best_hand":["2e","1e","3c","0a","17"],"best_hand_rank":"1eca70"}""");
        poker.Json("SHOW_A", """{"chair":1,"status":"N","cards":[],"best_hand":[],"best_hand_rank":"0"}""");
        poker.Says("ADVANCE_STATE|14|0|52");
        poker.Json("WINNINGS", """{"pots":[{"rake":0,"winners":[{"chair":2,"amount":70}]}]}""");
        Assert.Equal((70, "ONE_PAIR", LastPlayerActionType.WIN), (poker.Self.won, Table.winning_hand, poker.Self.last_action));
        poker.Json("SET_CHIPS", """{"players":[{"chair":2,"chips":540}]}""");

        Assert.Equal([770, 540, 630], Table.players.Select(player => player.chips));
        Assert.Equal(
            [
                "BLINDS 5 10", "DEALER Wren", "POSTS_BIG_BLIND Pebble 10", "POSTS_SMALL_BLIND You 5", "CALLS Wren 10",
                "CALLS You 5", "CHECKED Pebble",
                "DEAL_FLOP ♥10, ♦7, ♠4", "BET You 20", "FOLDED Pebble", "CALLS Wren 20", "DEAL_TURN ♣Q", "DEAL_RIVER ♥2",
                "SHOWS You ♠A, ♦A", "END_ROUND 100045", "WINS_WITH You 70 1 ONE_PAIR ♠A, ♦A, ♣Q, ♥10, ♦7",
            ],
            poker.Log.Skip(2));
        Assert.Empty(poker.Logged);
    }

    [Fact]
    public void When_all_fold_the_last_one_gets_the_rest_back_and_the_pot()
    {
        poker.Dealt();
        poker.Says("ACTING_PLAYER|2|0|5|15|495|16|30", "BET_ACK|2|0|RAISE|45|50|450", "FOLD_ACK|4|Pebble", "FOLD_ACK|1|Wren",
            "MONEY_BACK|2|You|40|490");
        poker.Json("POTS", """{"pots":[{"amount":30,"rake":0}]}""");
        poker.Says("ADVANCE_STATE|12|0|45", "SINGLE_SHOW_Q|2|0|5");
        Assert.Equal(ControlPanelState.ST_SHOW_Q, poker.Panel);
        poker.Json("SHOW_A", """{"chair":2,"status":"N","cards":[],"best_hand":[],"best_hand_rank":"0"}""");
        poker.Says("ADVANCE_STATE|14|0|46");
        poker.Json("ONE_WINS_ALL", """{"pots":[{"rake":0,"winners":[{"chair":2,"amount":30}]}]}""");

        Assert.Equal((ControlPanelState.ST_EMPTY, 490, 30, true), (poker.Panel, poker.Self.chips, poker.Self.won, poker.Self.mucked));
        Assert.Equal(["MONEY_BACK You 40", "END_ROUND 100045", "WINS You 30 1"], poker.Log.TakeLast(3));
        Assert.Equal("", Table.winning_hand);
    }

    [Fact]
    public void Losing_cards_are_hidden_unasked_and_whoever_wins_alone_decides()
    {
        poker.Dealt();
        _ = poker.Sent;
        Player.self.auto_muck = true;
        poker.Says("ADVANCE_STATE|13|0|45", "SHOW_Q|2|0|5|0");
        Assert.Equal(["SHOW_A|N"], poker.Sent);
        Assert.NotEqual(ControlPanelState.ST_SHOW_Q, poker.Panel);

        poker.Says("ADVANCE_STATE|12|0|46", "SINGLE_SHOW_Q|2|0|5");
        Assert.Empty(poker.Sent);
        Assert.Equal(ControlPanelState.ST_SHOW_Q, poker.Panel);
    }

    [Theory]
    [InlineData("N", "0", "")]
    [InlineData("Y", "ca742", "HIGH_CARD")]
    public void The_hand_of_the_last_one_in_is_named_only_when_it_is_known(string shown, string rank, string name)
    {
        poker.Dealt();
        poker.Says("ADVANCE_STATE|6|0|45", "DEAL_FLOP|0|0a|17|24", "FOLD_ACK|2|You", "FOLD_ACK|4|Pebble");
        poker.Json("SHOW_A", $$"""{"chair":1,"status":"{{shown}}","cards":[],"best_hand":[],"best_hand_rank":"{{rank}}"}""");
        poker.Json("ONE_WINS_ALL", """{"pots":[{"rake":0,"winners":[{"chair":1,"amount":30}]}]}""");

        Assert.Equal(name, Table.winning_hand);
    }

    [Fact]
    public void Side_pots_go_to_whoever_won_them_even_when_one_winner_has_left()
    {
        poker.Dealt();
        poker.Says("ACTING_PLAYER|2|0|5|15|495|16|30", "BET_ACK|2|0|ALLIN|495|500|0", "ACTING_PLAYER|4|0|490|630|630|16|30",
            "BET_ACK|4|0|ALLIN|630|640|0",
            "ACTING_PLAYER|1|0|630|790|790|16|30");
        Assert.True(poker.Self is { all_in: true, last_action: LastPlayerActionType.ALLIN });
        Assert.Equal(ControlPanelState.ST_EMPTY, poker.Panel);
        poker.Says("BET_ACK|1|0|CALL|630|640|160");
        poker.Json("POTS", """{"pots":[{"amount":1500,"rake":1},{"amount":280,"rake":2}]}""");
        poker.Json("EARLY_SHOWDOWN",
            """{"players":[{"chair":1,"cards":["12","13"]},{"chair":9,"cards":["12","13"]},{"chair":4,"cards":["22","33"]}]}""");
        var shown = new Events(Table);
        poker.Json("SHOW_A", """{"chair":1,"status":"Y","cards":["12","13"],"best_hand":["12","13"],"best_hand_rank":"200000"}""");
        Assert.DoesNotContain("SHOW_CARDS", shown.Names);

        poker.Says("LEAVE_CHAIR_ACK|4");
        poker.Json("WINNINGS",
            """
                {"pots":[{"rake":1,"winners":[{"chair":4,"amount":750},{"chair":2,"amount":750}]},{"rake":2,"winners":[{"chair":1,
                "amount":280}]}]}
                """);

        Assert.Equal((750, 280, 3), (poker.Self.won, Table.getPlayerByChair(1).won, Table.rake_sum));
        Assert.Equal(["WINS You 750 2", "WINS Wren 280 1"], poker.Log.TakeLast(2));
    }

    [Fact]
    public void A_newcomer_pays_a_blind_and_everybody_an_ante()
    {
        poker.Seated();
        Player.self.auto_post_blind = false;
        poker.Says("START_ROUND|0|7", "ANTE_BB_SB|1|20|10");
        poker.Json("ANTE", """{"players":[["1","1","799"],[2,1,499],[9,1,5],["4","1","639"]]}""");
        Assert.Equal([3], Table.pots);
        poker.Says("ADVANCE_STATE|3|0|2", "MISSED_AND_NEW_PLAYER_BLIND_Q|2|0|20|10");
        Assert.Equal((ControlPanelState.ST_MISSED_BLIND_Q, 20), (poker.Panel, Table.self_blind_value));
        Assert.Empty(poker.Sent);

        Player.self.auto_post_blind = true;
        poker.Says("MISSED_AND_NEW_PLAYER_BLIND_Q|2|0|20|10");
        Assert.Equal(["MISSED_AND_NEW_PLAYER_BLIND_A|Y"], poker.Sent);
        poker.Says("MISSED_AND_NEW_PLAYER_BLIND_A|Y|2|0|20|10|469", "SMALL_BLIND_A|N|4|0|0|639");
        Assert.Equal((ControlPanelState.ST_WAITING, 20, 469, 20), (poker.Panel, poker.Self.bet, poker.Self.chips, Table.max_bet_in_bet_round));
        Assert.Equal("POSTS_MBLIND_DEADMONEY You 20 10", poker.Log.Last());
    }

    [Fact]
    public void The_time_bank_runs_out_and_a_broke_player_buys_again()
    {
        poker.Dealt();
        poker.Says("ACTING_PLAYER|2|0|5|15|495|0|12");
        Assert.Equal(PlayerTimerType.POOL, poker.Self.timer_state);
        poker.Says("TIMEOUT_POOL|1");
        Assert.False(Table.controlpanel.in_im_back_state);
        poker.Says("TIMEOUT_POOL|2");
        Assert.True(Table.controlpanel.in_im_back_state);
        poker.Says("IM_BACK_ACK");
        Assert.False(Table.controlpanel.in_im_back_state);

        poker.Says("ADVANCE_STATE|15|0|60");
        poker.Json("REBUY_Q", """{"players":[9,2],"time":20}""");
        Assert.True(Table.controlpanel.in_rebuy_state);
        poker.Says("REBUY_ACK|2|You|500|500");
        Assert.Equal(["SIT_IN", "SET_DONE"], poker.Sent.Skip(1));
        poker.Says("REBUY_ACK|1|Wren|500|500");
        Assert.Equal(["SET_DONE"], poker.Sent);
    }

    [Theory]
    [InlineData(ControlPanelPreactionState.PRE_FOLD, "10", "FOLD")]
    [InlineData(ControlPanelPreactionState.PRE_CHECK, "0", "BET|0")]
    [InlineData(ControlPanelPreactionState.PRE_CHECKFOLD, "0.00004", "BET|0")]
    [InlineData(ControlPanelPreactionState.PRE_CHECKFOLD, "0.0001", "FOLD")]
    [InlineData(ControlPanelPreactionState.PRE_CALL, "5", "BET|5")]
    [InlineData(ControlPanelPreactionState.PRE_CALL, "0", "BET|0")]
    [InlineData(ControlPanelPreactionState.PRE_CALL_ANY, "0", "BET|0")]
    [InlineData(ControlPanelPreactionState.PRE_CALL_ANY, "900", "BET|495")]
    [InlineData(ControlPanelPreactionState.PRE_CHECK_CALL_ANY, "12.5", "BET|12.5")]
    public void An_action_chosen_in_advance_is_sent_at_once(ControlPanelPreactionState chosen, string toCall, string sent)
    {
        poker.Dealt();
        _ = poker.Sent;
        Table.updateControlPanelPreActionState(chosen);
        poker.Says($"ACTING_PLAYER|2|0|{toCall}|15|495|16|30");
        Assert.Equal([sent], poker.Sent);
        Assert.NotEqual(ControlPanelState.ST_ACTION, poker.Panel);

        poker.Says(sent == "FOLD" ? "FOLD_ACK|2|You" : "BET_ACK|2|0|CALL|5|10|490");
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, Table.controlpanel.pre_action_state);
        Assert.Equal(sent == "FOLD" ? ControlPanelState.ST_FOLDED : ControlPanelState.ST_EMPTY, poker.Panel);
        Assert.False(poker.Self.timer!.running);
    }

    // Wren's four chips are all in. There is a full big blind to call all the same, though nobody has bet it.
    [Fact]
    public void A_call_chosen_in_advance_pays_no_more_than_it_has_named()
    {
        poker.Seated();
        poker.Says("START_ROUND|0|100045", "SET_DEALER|2|You", "ADVANCE_STATE|1|0|41", "BIG_BLIND_Q|1|0|10|10", "BIG_BLIND_A|Y|1|0|4|0",
            "ADVANCE_STATE|2|0|42", "SMALL_BLIND_Q|4|0|5|10", "SMALL_BLIND_A|Y|4|0|5|635", "ADVANCE_STATE|4|0|43");
        poker.Json("PLAYERS_CARDS", """{"players":[{"chair":2,"cards":["2e","1e"]}]}""");
        poker.Says("ADVANCE_STATE|5|0|44", "ACTING_PLAYER|4|0|5|15|635|16|30");
        var call = Array.Find(Table.controlpanel.pre_action_buttons, button => button.type == ControlPanelButtonType.CALL)!;
        Assert.Equal((true, 5), (call.visible, call.amount));
        call.click(poker.Server.Api);
        _ = poker.Sent;

        poker.Says("ACTING_PLAYER|2|0|10|20|500|16|30");
        Assert.Empty(poker.Sent);
        Assert.Equal((ControlPanelState.ST_ACTION, 10), (poker.Panel, Table.controlpanel.action_buttons[1].amount));
    }

    // In a double 10.2 - 5 is a little less than 5.2.
    [Fact]
    public void A_call_chosen_in_advance_is_sent_where_stakes_have_tenths()
    {
        poker.Dealt();
        poker.Says("BET_ACK|4|0|RAISE|0.2|10.2|629.8");
        Table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL);
        _ = poker.Sent;
        poker.Says("ACTING_PLAYER|2|0|5.2|15.4|495|16|30");
        Assert.Equal(["BET|5.2"], poker.Sent);
    }

    [Fact]
    public void A_raise_takes_back_a_chosen_call_and_the_own_action_any_choice()
    {
        poker.Dealt();
        Table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL);
        poker.Says("BET_ACK|4|0|RAISE|20|30|610");
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, Table.controlpanel.pre_action_state);
        Table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL_ANY);
        poker.Says("BET_ACK|1|0|RAISE|40|50|750");
        Assert.Equal(ControlPanelPreactionState.PRE_CALL_ANY, Table.controlpanel.pre_action_state);
        poker.Says("BET_ACK|2|0|CALL|45|50|450");
        Assert.Equal(ControlPanelPreactionState.PRE_NONE, Table.controlpanel.pre_action_state);
    }

    [Fact]
    public void A_refused_answer_brings_the_buttons_back_and_is_not_tried_again()
    {
        poker.Dealt();
        Table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CHECK);
        poker.Says("ACTING_PLAYER|2|0|5|15|495|16|30");
        _ = poker.Sent;
        poker.Says("BET_REJ|AMOUNT", "ACTING_PLAYER|2|0|5|15|495|16|30");
        Assert.Equal(ControlPanelState.ST_ACTION, poker.Panel);
        Assert.Empty(poker.Sent);

        // Somebody else's bet is no answer to it.
        poker.Says("BET_ACK|4|0|CALL|5|10|630");
        Assert.Equal(ControlPanelState.ST_ACTION, poker.Panel);
    }
}
