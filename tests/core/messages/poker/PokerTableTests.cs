/*
 * Feeds server messages to a poker table on the client and checks what follows: table fields,
 * control panel, events, log entries and requests sent back. The tests build on the PokerTable
 * fixture: Seated and Dealt bring the table to a starting point, Says delivers lines of fields
 * split by bars, and Json delivers messages with a JSON body. Reading Sent also empties it, so a
 * bare read between two steps drops earlier requests. GAME_STATE is the snapshot that follows a
 * join or a lost connection, and many tests sort out what it replaces from what must live on.
 */
using core.models.players;
using core.models.poker;
using core.runtime;
using core.state;
using core.state.alerts;

namespace tests.core.messages.poker;

/// <summary>What happens around the hands: rejoining, leaving, refusals, talk, and messages that fit nothing.</summary>
public class PokerTableTests
{
    /// <summary>
    /// xUnit creates the test class anew for each test and each row of a theory, so no test meets a
    /// table that another one has changed.
    /// </summary>
    private readonly PokerTable poker = new();

    private TexasHoldem Table => poker.Table;

    [Fact]
    public void Whoever_comes_back_in_a_betting_round_is_called_sees_the_hand_and_can_call()
    {
        // Has to be created before the snapshot is delivered, since the call to act is raised
        // while that message is handled.
        var events = new Events(typeof(GameManager));
        var state = $$"""
            {"acting_player_idx":2,"dealer":1,"state":7,"round_id":"8","cards":["0a","17","24"],"pots":[{"amount":"30","rake":"0"}],
             "normal_time_left":7,"pool_time_left":20,"min_raise_bet":80,"max_raise_bet":490,"game_level_progress":{"level":3,"progress":40},
             "players":[
              {"hashed_id":"{{PokerTable.Wren}}","display_name":"Wren","chair":1,"chips":100,"current_bet":100,"fold":"0","state":4,"hand":["0","0"]},
              {"hashed_id":"{{PokerTable.Me}}","display_name":"You","chair":2,"chips":490,"current_bet":0,"fold":"0","state":4,
              "hand":["2e","1e"],"best_hand_rank":"1e0000"},
              {"hashed_id":"{{PokerTable.Pebble}}","display_name":"Pebble","chair":4,"chips":0,"current_bet":40,"fold":"0","state":4,
              "hand":["0","0"]},
              {"hashed_id":"gone","display_name":"Gone","chair":5,"chips":9,"current_bet":0,"fold":"1","state":2,"hand":[]}]}
            """;
        poker.Json("GAME_STATE", state);

        // The snapshot names no last action, so the marks come from fold, chips and current_bet.
        // Wren has bet 100 and still has chips, which gives BET; we have bet nothing, NONE; Pebble
        // has bet 40 and has 0 chips left, ALLIN; the fourth player has fold "1", FOLD.
        Assert.Equal(
            [LastPlayerActionType.BET, LastPlayerActionType.NONE, LastPlayerActionType.ALLIN, LastPlayerActionType.FOLD],
            Table.players.Select(player => player.last_action!.Value));
        // The highest current_bet, Wren's 100, becomes the bet to match, while the pot of 30 comes
        // from pots and does not include the bets of the running round.
        Assert.Equal((ControlPanelState.ST_ACTION, 100, 30, 80),
            (poker.Panel, Table.max_bet_in_bet_round, Table.pot_sum, Table.controlpanel.raise_min));
        // The price of a call is the highest bet less our own, here 100 - 0 = 100. The snapshot
        // does not carry it, so it has to be worked out before the button can be offered.
        Assert.Equal((ControlPanelButtonType.CALL, 100), (Table.controlpanel.action_buttons[1].type, Table.controlpanel.action_buttons[1].amount));
        Assert.Equal((PlayerTimerType.NORMAL, 7), (poker.Self.timer_state, Math.Round(poker.Self.timer!.left)));
        Assert.Equal([0x2e, 0x1e], poker.Self.cards);
        Assert.Equal("ONE_PAIR", Table.self_hand_rank);
        Assert.Equal(3, GameManager.getGameLevel(PokerTable.Manager));
        Assert.Contains("GAME_ACTION_NEEDED", events.Take());

        // Chosen before the turn comes round again, a call must still know what there is to call.
        _ = poker.Sent;
        // The choice is made while the panel still shows the turn from the snapshot. The next
        // ACTING_PLAYER for chair 2 names 100 to call, and the stored choice must answer it with
        // BET|100 without a button being pressed.
        Table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL);
        poker.Says("ACTING_PLAYER|2|0|100|200|490|7|20");
        Assert.Equal(["BET|100"], poker.Sent);

        // That answer was lost.
        events.Clear();
        // The same snapshot arrives although we have answered since. It says that the turn is
        // still ours, so the call to act must be raised again; a check that this turn was already
        // announced would leave the player waiting.
        poker.Json("GAME_STATE", state);
        Assert.Contains("GAME_ACTION_NEEDED", events.Take());
    }

    /// <summary>
    /// The same string serves as the first argument and as the manager, so the table and its
    /// manager cannot be told apart by name. The test passes as soon as the fixture ends up with an
    /// open table.
    /// </summary>
    [Fact]
    public void A_table_that_only_the_server_took_for_open_opens_by_its_own_answer() =>
        Assert.NotNull(new PokerTable(PokerTable.Manager + "-18", manager: PokerTable.Manager + "-18").Table);

    /// <summary>
    /// It is nobody's turn in this snapshot (acting_player_idx is -1), so the panel follows from
    /// our own seat alone. With state 4 the fold flag decides between ST_EMPTY and ST_FOLDED;
    /// states 3 and 2 lead to ST_WAITING and ST_SITOUT.
    /// </summary>
    [Theory]
    [InlineData(4, "0", ControlPanelState.ST_EMPTY)]
    [InlineData(4, "1", ControlPanelState.ST_FOLDED)]
    [InlineData(3, "0", ControlPanelState.ST_WAITING)]
    [InlineData(2, "0", ControlPanelState.ST_SITOUT)]
    public void What_was_offered_before_a_lost_connection_is_offered_anew(int state, string folded, ControlPanelState panel)
    {
        poker.Dealt();
        // Wren's raise and our turn put the panel into a raised round first. Without this step the
        // later check for ST_BET could pass on a panel that had never left it.
        poker.Says("BET_ACK|1|0|RAISE|20|20|780", "ACTING_PLAYER|2|0|5|15|495|16|30");
        poker.Json("GAME_STATE", $$"""
            {"acting_player_idx":-1,"dealer":1,"state":6,"players":[
              {"hashed_id":"{{PokerTable.Me}}","chair":2,"chips":490,"current_bet":0,"fold":"{{folded}}","state":{{state}},"hand":["2e","1e"]},
              {"hashed_id":"{{PokerTable.Wren}}","chair":1,"chips":790,"current_bet":0,"fold":"0","state":4,"hand":["0","0"]}]}
            """);
        // All current bets in the snapshot are 0, so the raise from before no longer counts and
        // the panel must offer a first bet again.
        Assert.Equal((panel, BetState.ST_BET), (poker.Panel, Table.controlpanel.bet_state));

        var told = new Events(Table);
        // This ACTING_PLAYER equals the one sent before the connection was lost. The panel must
        // still report a change, because the snapshot in between took the offer away; comparing
        // with the old message would swallow it.
        poker.Says("ADVANCE_STATE|7|0|46", "ACTING_PLAYER|2|0|5|15|495|16|30");
        Assert.Contains("CONTROLPANEL_STATE_CHANGE", told.Names);
        told.Take();

        // Asked once more, as when somebody else sits out, the player goes on choosing a raise.
        Table.updateControlPanelRaiseValue(100);
        // Only the time left differs from the request before, 12 instead of 16. A repeated request
        // may refresh the clock but must not put the raise back to its minimum of 15.
        poker.Says("ACTING_PLAYER|2|0|5|15|495|12|30");
        Assert.Equal(100, Table.controlpanel.raise_value);
    }

    /// <summary>
    /// The first row changes nothing, so marks and raise both stay. In the second the bets are the
    /// same but the minimum raise grows from 15 to 30, so the marks stay and the raise falls back
    /// to 30. In the third Wren's bet has become 20: the marks are derived anew, BET for all three
    /// because each has a current_bet above 0, and the raise starts at the minimum of 15.
    /// </summary>
    [Theory]
    [InlineData(10, 15, "CALL CHECK NONE", 100)]
    [InlineData(10, 30, "CALL CHECK NONE", 30)]
    [InlineData(20, 15, "BET BET BET", 15)]
    public void A_short_break_changes_neither_the_marks_of_a_betting_round_nor_a_chosen_raise(int wrens, int least, string marks, double raise)
    {
        poker.Dealt();
        // CHECK here and NONE for ourselves below cannot be derived from bets of 10 and 5, which
        // would both give BET. If they are still there afterwards, they were carried over and not
        // worked out again.
        Table.getPlayerByChair(4).last_action = LastPlayerActionType.CHECK;
        poker.Says("ACTING_PLAYER|2|0|5|15|495|16|30");
        Table.updateControlPanelRaiseValue(100);
        Table.self!.last_action = LastPlayerActionType.NONE;
        // The snapshot has no field for this mark, so it survives only if it is copied from the
        // player who held the seat before.
        Table.getPlayerByChair(1).kicked = true;

        poker.Json("GAME_STATE", $$"""
            {"acting_player_idx":2,"dealer":1,"state":5,"round_id":"100045","normal_time_left":9,"pool_time_left":30,
             "min_raise_bet":"{{least}}","max_raise_bet":"495","players":[
              {"hashed_id":"{{PokerTable.Wren}}","chair":1,"chips":790,"current_bet":{{wrens}},"fold":"0","state":4,"hand":["0","0"]},
              {"hashed_id":"{{PokerTable.Pebble}}","chair":4,"chips":630,"current_bet":10,"fold":"0","state":4,"hand":["0","0"]},
              {"hashed_id":"{{PokerTable.Me}}","chair":2,"chips":495,"current_bet":5,"fold":"0","state":4,"hand":["2e","1e"]}]}
            """);

        Assert.Equal((marks, raise), (string.Join(' ', Table.players.Select(player => player.last_action)), Table.controlpanel.raise_value));
        Assert.True(Table.getPlayerByChair(1).kicked);
    }

    [Fact]
    public void A_hand_that_is_over_leaves_no_marks_on_whoever_comes_back()
    {
        poker.Dealt();
        Table.winning_hand = "ONE_PAIR";
        // With fold "1" a running hand would mark us FOLD. The stage is IDLE, however, so the flag
        // belongs to a finished hand and must leave no mark, and the name of the winning hand must
        // go as well.
        poker.Json("GAME_STATE", Seat(TableState.IDLE, PlayerState.WAITING_TO_PLAY).Replace("\"fold\":\"0\"", "\"fold\":\"1\""));
        Assert.Equal((LastPlayerActionType.NONE, ""), (poker.Self.last_action, Table.winning_hand));
    }

    [Fact]
    public void The_time_for_which_a_chair_is_kept_goes_on_after_a_lost_connection()
    {
        poker.Seated();
        poker.Says("SIT_OUT_ACK|2|0|300");
        // Sets the clock of 300 seconds forward by 100, so that a timer that goes on can be told
        // from one that starts again.
        poker.Self.set_timer_elapsed(PlayerTimerType.SITOUT, 100);
        poker.Json("GAME_STATE", Seat(TableState.IDLE, PlayerState.SAT_OUT));
        // The snapshot brings no time for the chair. A timer that goes on has at most 300 - 100 =
        // 200 seconds left, while a restarted one would have about 300. The lower bound leaves
        // room for a slow test run.
        Assert.True(poker.Self.timer is { running: true, total: 300, left: > 100 and <= 200 });
    }

    /// <summary>
    /// Each step waits for the server's answer to the one before: SIT_OUT, LEAVE_CHAIR, QUIT_GAME.
    /// The answer must be about our own chair, so the SIT_OUT_ACK for chair 4 sends nothing and the
    /// one for chair 2 moves on.
    /// </summary>
    [Fact]
    public void Leaving_goes_through_sitting_out_and_the_chair_to_the_closed_table()
    {
        poker.Seated();
        GameManager.quitGame(poker.Server.Api, Table);
        Assert.Equal(["SIT_OUT"], poker.Sent);
        poker.Says("SIT_OUT_ACK|4|0|300");
        Assert.Empty(poker.Sent);
        poker.Says("SIT_OUT_ACK|2|0|300");
        Assert.Equal(["LEAVE_CHAIR"], poker.Sent);
        poker.Says("LEAVE_CHAIR_ACK|2");
        Assert.Equal(["QUIT_GAME"], poker.Sent);
        poker.Says("QUIT_GAME_ACK");
        Assert.Empty(GameManager.open_games);

        // The table is closed by now. Two late messages for it must do no harm and leave one log
        // entry between them, not one each.
        poker.Says("SIT_OUT_ACK|4|0|300", "SIT_OUT_ACK|1|0|300");
        Assert.Single(poker.Logged);
    }

    [Fact]
    public void Whoever_takes_a_seat_again_plays_though_the_last_one_was_to_sit_out()
    {
        poker.Dealt();
        // The promise to sit out is made for the old seat and then the whole way to a new one
        // follows: leave, choose the chair, buy in, sit in. The promise must end with the old
        // seat, or the player would sit out right after paying for a new one.
        poker.Says("SIT_OUT_NEXT_ROUND_ACK|Y", "LEAVE_CHAIR_ACK|2", $"CHOOSE_CHAIR_ACK|{PokerTable.Me}|2|You|avatar|0|0|60", "BUY_IN_ACK|2|You|500|500", "SIT_IN_ACK|2");
        Assert.Equal((PlayerState.WAITING_TO_PLAY, false), (Table.self_playerstate, Table.controlpanel.sitout_next_hand));
    }

    [Fact]
    public void Leaving_goes_on_after_a_lost_connection()
    {
        poker.Dealt();
        GameManager.quitGame(poker.Server.Api, Table);
        poker.Says("SIT_OUT_NEXT_ROUND_ACK|Y");
        _ = poker.Sent;

        // The snapshot says that we sit out already, so no SIT_OUT_ACK needs to come any more. The
        // wish to leave has to outlive the lost connection and take its next step from here.
        poker.Json("GAME_STATE", Seat(TableState.IDLE, PlayerState.SAT_OUT));

        Assert.Equal(["LEAVE_CHAIR"], poker.Sent);
    }

    /// <summary>
    /// The snapshot names the stage but no amount. The 10 and the 5 therefore come from the blinds
    /// that the table knows already, and for a missed blind the value stays 0.
    /// </summary>
    [Theory]
    [InlineData(TableState.BIG_BLIND, BlindType.BLIND_BIG, 10)]
    [InlineData(TableState.SMALL_BLIND, BlindType.BLIND_SMALL, 5)]
    [InlineData(TableState.MISSED_AND_NEW_PLAYER_BLIND, BlindType.BLIND_MISSED, 0)]
    public void Whoever_comes_back_to_the_question_of_a_blind_can_answer_it(TableState stage, BlindType blind, double value)
    {
        poker.Json("GAME_STATE", Seat(stage, PlayerState.PLAYING));

        Assert.Equal((ControlPanelState.ST_BLIND_Q, blind, value), (poker.Panel, Table.self_blind_type, Table.self_blind_value));
    }

    [Fact]
    public void Whoever_leaves_in_the_middle_of_a_hand_keeps_nobody_waiting()
    {
        poker.Dealt();
        _ = poker.Sent;
        // A choice made in advance that would pay any bet. Leaving has to outweigh it: when the
        // turn comes the table sends FOLD and no BET.
        Table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL_ANY);
        GameManager.quitGame(poker.Server.Api, Table);
        var calls = new Events(typeof(GameManager));
        poker.Says("SIT_OUT_NEXT_ROUND_ACK|Y", "ACTING_PLAYER|2|0|5|15|495|16|30");
        Assert.Equal(["SIT_OUT_NEXT_ROUND|Y", "FOLD"], poker.Sent);
        // The questions that follow would each hold up the others at the table. Each gets an
        // immediate answer that commits us to nothing: N to showing cards, SET_DONE to the rebuy
        // and N to the big blind.
        poker.Says("SINGLE_SHOW_Q|2|0|5");
        Assert.Equal(["SHOW_A|N"], poker.Sent);
        poker.Json("REBUY_Q", """{"players":[2],"time":20}""");
        Assert.Equal(["SET_DONE"], poker.Sent);
        poker.Says("BIG_BLIND_Q|2|0|10|10");
        Assert.Equal(["BIG_BLIND_A|N"], poker.Sent);
        // GameManager raised no event through all of this, so somebody who has left is not called
        // back for a turn that is answered already.
        Assert.Empty(calls);

        // Back in time, the player decides again.
        Assert.False(GameManager.joinGame(poker.Server.Api, PokerTable.Name, PokerTable.Manager));
        poker.Says("FOLD_ACK|2|You", "START_ROUND|0|100046", "ADVANCE_STATE|5|0|60");
        // Drops what the return and the new round have sent, so that the empty list at the end
        // speaks for the turn alone.
        _ = poker.Sent;
        poker.Says("ACTING_PLAYER|2|0|5|15|495|16|30");
        Assert.Equal(ControlPanelState.ST_ACTION, poker.Panel);
        Assert.Empty(poker.Sent);
    }

    /// <summary>
    /// Seat names chair 2 as the one to act, so it is formally our turn in each row. Sitting out
    /// goes before the turn, as SAT_OUT gives ST_SITOUT even in a betting round. A blind question,
    /// in turn, is put to a player who is still waiting to play.
    /// </summary>
    [Theory]
    [InlineData(TableState.BET_FLOP, PlayerState.SAT_OUT, ControlPanelState.ST_SITOUT)]
    [InlineData(TableState.BET_FLOP, PlayerState.PLAYING, ControlPanelState.ST_ACTION)]
    [InlineData(TableState.MISSED_AND_NEW_PLAYER_BLIND, PlayerState.WAITING_TO_PLAY, ControlPanelState.ST_BLIND_Q)]
    public void Who_sits_out_is_offered_the_way_back_though_it_is_their_turn(TableState stage, PlayerState state, ControlPanelState panel)
    {
        poker.Json("GAME_STATE", Seat(stage, state));
        Assert.Equal(panel, poker.Panel);
    }

    [Fact]
    public void Who_waits_no_longer_for_the_big_blind_gets_the_way_back()
    {
        poker.Json("GAME_STATE", Seat(TableState.IDLE, PlayerState.WAITING_TO_PLAY));
        // N without an earlier Y takes nothing back, so the panel stays at ST_WAITING. After a Y
        // the same N ends a real wait, and the panel goes to ST_SITOUT with its way back.
        poker.Says("SIT_IN_NEXT_BIG_BLIND_ACK|N");
        Assert.Equal(ControlPanelState.ST_WAITING, poker.Panel);
        poker.Says("SIT_IN_NEXT_BIG_BLIND_ACK|Y", "SIT_IN_NEXT_BIG_BLIND_ACK|N");
        Assert.Equal(ControlPanelState.ST_SITOUT, poker.Panel);
    }

    [Fact]
    public void Sitting_out_stops_nobody_elses_clock()
    {
        poker.Dealt();
        // Our turn is running when chair 4 sits out. Only the timer of the chair named in the
        // message may change.
        poker.Says("ACTING_PLAYER|2|0|5|15|495|16|30", "SIT_OUT_ACK|4|0|300");
        Assert.True(poker.Self.timer is { running: true });
        Assert.Equal(PlayerState.SAT_OUT, Table.getPlayerByChair(4).state);

        poker.Says("SIT_OUT_ACK|2|0|300");
        Assert.Equal((ControlPanelState.ST_SITOUT, PlayerTimerType.SITOUT), (poker.Panel, poker.Self.timer_state));
        poker.Says("SIT_IN_NEXT_BIG_BLIND_ACK|Y");
        Assert.Equal(ControlPanelState.ST_CANCEL_WAIT_BLIND, poker.Panel);
        // Everybody gets up, with the dealer on chair 1 last. The dealer index must then be -1 and
        // must not go on pointing at an empty chair.
        poker.Says("LEAVE_CHAIR_ACK|2", "LEAVE_CHAIR_ACK|4", "LEAVE_CHAIR_ACK|1");
        Assert.Equal((ControlPanelState.ST_NONE, 0, -1), (poker.Panel, Table.num_players, Table.dealer_idx));
    }

    /// <summary>
    /// A player is known by id, not by chair. Wren taking chair 1 again replaces the old entry, and
    /// Pebble taking chair 5 gives up chair 4. Both move to the end of the list, which is therefore
    /// not sorted by chair.
    /// </summary>
    [Fact]
    public void Nobody_sits_twice()
    {
        poker.Seated();
        poker.Says($"CHOOSE_CHAIR_ACK|{PokerTable.Wren}|1|Wren|avatar|0|0|60", $"CHOOSE_CHAIR_ACK|{PokerTable.Pebble}|5|Pebble|avatar|0|0|60");
        Assert.Equal(["2 You", "1 Wren", "5 Pebble"], Table.players.Select(player => $"{player.chair} {player.name}"));
        Assert.False(Table.isChairTaken(4));
    }

    /// <summary>
    /// Both rows end with the same LEAVE_CHAIR_ACK, so the reason has to be remembered from the
    /// message before it: being sent away by the owner, or time running out while sitting out.
    /// </summary>
    [Theory]
    [InlineData("OWNER_KICK_PLAYER_ACK|2|300|Wren|You", AlertID.HOLDEM_SENT_AWAY)]
    [InlineData("SIT_OUT_ACK|2|0|300", AlertID.HOLDEM_SEAT_LOST)]
    public void Whoever_loses_the_seat_hears_why(string before, AlertID id)
    {
        poker.Seated();
        var alerts = new Events(typeof(Alert));
        poker.Says(before, "LEAVE_CHAIR_ACK|2");
        Assert.Equal(id, alerts.Data!["id"]);
    }

    [Fact]
    public void Whoever_got_up_and_sits_again_still_hears_of_a_seat_that_the_time_took()
    {
        poker.Seated();
        var alerts = new Events(typeof(Alert));
        // Marks the leaving as our own wish, which is why the first LEAVE_CHAIR_ACK raises no
        // alert. Taking a seat must clear the mark, or the loss of the next seat would pass in
        // silence.
        Table.leave_requested = true;
        poker.Says("LEAVE_CHAIR_ACK|2");
        Assert.Empty(alerts);

        poker.Says($"CHOOSE_CHAIR_ACK|{PokerTable.Me}|2|You|avatar|0|0|60", "LEAVE_CHAIR_ACK|2");
        Assert.Equal(AlertID.HOLDEM_SEAT_LOST, alerts.Data!["id"]);
    }

    /// <summary>
    /// The reason decides how the remaining fields are named and formatted. The limits of a buy-in
    /// get separators (1000 becomes 1,000) while the balance stays as sent, and an efficiency is
    /// rounded to two places (0.336 becomes 0.34). STAT_LIMIT brings groups of name, limit and own
    /// figure: the unknown group "other" and the incomplete one at the end are left out.
    /// </summary>
    [Theory]
    [InlineData("CHOOSE_CHAIR_REJ|IN_USE", AlertID.HOLDEM_CHOOSE_CHAIR_REJ, """{"reason":"IN_USE"}""")]
    [InlineData("CHOOSE_CHAIR_REJ|BALANCE|12000|1000|20000", AlertID.HOLDEM_CHOOSE_CHAIR_REJ,
        """{"reason":"BALANCE","balance":"12000","eff_minbuyin":"1,000","eff_maxbuyin":"20,000"}""")]
    [InlineData("CHOOSE_CHAIR_REJ|OWNER_KICKED|0|60", AlertID.HOLDEM_CHOOSE_CHAIR_REJ, """{"reason":"OWNER_KICKED","time_left":"60"}""")]
    [InlineData("CHOOSE_CHAIR_REJ|SUBSCRIPTION_EXPIRED|2025", AlertID.HOLDEM_CHOOSE_CHAIR_REJ,
        """{"reason":"SUBSCRIPTION_EXPIRED","end_date":"2025"}""")]
    [InlineData("CHOOSE_CHAIR_REJ|STAT_LIMIT_EFFICIENCY|0.5|0.336", AlertID.HOLDEM_CHOOSE_CHAIR_REJ,
        """{"reason":"STAT_LIMIT_EFFICIENCY","game_eff":"0.5","player_eff":"0.34"}""")]
    [InlineData("SIT_IN_REJ|SHUTDOWN|1", AlertID.HOLDEM_SIT_IN_REJ, """{"reason":"SHUTDOWN"}""")]
    [InlineData("REGISTER_REJ|STAT_LIMIT|min_rounds_n|50|12|other|1|2|max_efficiency|3|4|x", AlertID.HOLDEM_TOUR_REGISTER_REJ,
        """{"reason":"STAT_LIMIT","tour_min_rounds_n":"50","player_rounds_n":"12","tour_max_efficiency":"3","player_efficiency":"4"}""")]
    public void A_refusal_is_shown_with_its_figures(string message, AlertID id, string values)
    {
        var alerts = new Events(typeof(Alert));
        poker.Says(message);
        Assert.Equal(id, alerts.Data!["id"]);
        Assert.Equal(AlertIconType.ERROR, alerts.Data["title"]);
        Assert.Equal(values, alerts.Data.Nested("text_values")!.ToJson());
    }

    [Fact]
    public void The_table_talks()
    {
        poker.Seated();
        // A text may itself hold a colon. Two muted messages in a row from the same player leave
        // one CHAT_MUTED entry, and a kick for 300 seconds is logged as 00:05:00, while 0 means
        // for good.
        poker.Says($"CHAT_ACK|{PokerTable.Wren}|Wren|well: played", $"CHAT_ACK_MUTED|{PokerTable.Wren}|Wren",
            $"CHAT_ACK_MUTED|{PokerTable.Wren}|Wren",
            "CHAT_ENABLE_ACK|1", "SPECTATOR_JOINED|0|0|Finch", "OWNER_KICK_PLAYER_ACK|4|300|Wren|Pebble",
            "OWNER_KICK_PLAYER_ACK|4|0|Wren|Pebble");
        Assert.Equal(["Wren: well: played", "CHAT_MUTED"], Table.chat_log.Select(entry => entry.text));
        Assert.Equal(["SPECTATOR_JOINS Finch", "OWNER_KICKED Pebble 00:05:00", "OWNER_KICKED_FOR_GOOD Pebble"], poker.Log);
        Assert.True(Table.chat_enabled && Table.getPlayerByChair(4).kicked);
    }

    [Fact]
    public void After_a_return_the_seats_have_the_gifts_that_are_told_anew_also_before_the_table()
    {
        poker.Seated();
        Gift(1, 5);
        Gift(4, 6);
        GameManager.outdateGames();
        // Arrives after the games were outdated but before the snapshot, so it is fresh and must
        // survive it. The gift 5 on chair 1 is older and not told again, hence the null.
        Gift(4, 7);
        poker.Json("GAME_STATE", $$"""
            {"acting_player_idx":-1,"dealer":1,"state":0,"players":[
              {"hashed_id":"{{PokerTable.Wren}}","display_name":"Wren","chair":1,"chips":100,"state":4},
              {"hashed_id":"{{PokerTable.Pebble}}","display_name":"Pebble","chair":4,"chips":40,"state":4}]}
            """);
        Assert.Equal([null, 7], Table.players.Select(player => player.gift?.id));

        // Gifts come from a module of their own, so the table has to be found by iname and not by
        // the sender.
        void Gift(int chair, int id) => poker.Server.Says($$"""
            {"__mod":"gifts","__cmd":"CA_MSG_SET_ACTIVE_GIFT_ACK","iname":"{{PokerTable.Name}}","chair":"{{chair}}","my_gift":{"id":"{{id}}"} }
            """);
    }

    [Fact]
    public void Accounts_are_kept_up_to_date_at_the_table()
    {
        poker.Seated();
        Player.self.gifts = [new Gift { id = 7 }, new Gift { id = 7 }];
        poker.Json("PLAYER_AVATARS", """{"player_avatars":[[1,"http://new"],[9,"http://none"]]}""");
        // Nobody sits on chair 9, so that entry is passed over. The text "1" makes chair 4 a
        // subscriber; the number 1 for chair 1 does not.
        poker.Json("PLAYER_SUBSCRIPTIONS", """{"player_subscriptions":[{"chair":9,"active":"1"},{"chair":4,"active":"1"},{"chair":1,"active":1}]}""");
        // Of two gifts with id 7 one deletion removes a single one, and id 8 matches none, so one
        // is left. Going up to level 5 also puts the progress of 55.5 back to 0.
        poker.Says("DELETE_GIFT_ACK|0|7", "DELETE_GIFT_ACK|0|8", "GAME_LEVEL_PROGRESS|4|55.5", "GAME_LEVEL_UP|0|5",
            $"GET_PLAYER_COMMENT_ACK|{PokerTable.Wren}|Ymx1ZmZz|255|1");
        Assert.Equal("http://new", Table.getPlayerByChair(1).avatar_url);
        Assert.Equal([false, false, true], Table.players.Select(player => player.subscribed));
        Assert.Single(Player.self.gifts);
        Assert.Equal((5, 0), (GameManager.getGameLevel(PokerTable.Manager), GameManager.getGameProgress(PokerTable.Manager)));
        Assert.Equal(("bluffs", true), (Table.getPlayerByChair(1).note, Table.getPlayerByChair(1).muted));
    }

    /// <summary>
    /// The fields must be checked before the first of them is applied. In the third row, for
    /// instance, only the last field is missing; taking over the bet of 20 before noticing that
    /// would leave the table half changed. Names of messages are case-sensitive, as the row with
    /// bet_ack shows.
    /// </summary>
    [Theory]
    [InlineData("BET_ACK|9|0|BET|20|20|470")]
    [InlineData("BET_ACK|rubbish|0|BET|20|20|470")]
    [InlineData("BET_ACK|2|0|BET|20|20|")]
    [InlineData("BET_ACK|2|0|BET")]
    [InlineData("ACTING_PLAYER|9|0|0|10|490|16|30")]
    [InlineData("ACTING_PLAYER|2|0|x|10|490|16|30")]
    [InlineData("POTS|1")]
    [InlineData("bet_ack|2|0|BET|20|20|470")]
    [InlineData("NOBODY_KNOWS|1")]
    [InlineData("MONEY_BACK|2|You|40")]
    public void What_fits_nothing_changes_nothing_and_is_said_once(string message)
    {
        poker.Dealt();
        var events = new Events(Table);
        // The comparison sees what ToString writes out; a field missing there would not be
        // covered.
        var before = Table.ToString();
        poker.Says(message);
        Assert.Equal(before, Table.ToString());
        Assert.Empty(events);
        Assert.Single(poker.Logged);
    }

    [Fact]
    public void A_failing_message_still_reaches_whoever_waits_for_it()
    {
        poker.Seated();
        var answers = 0;
        poker.Server.Api.callM(global::core.api.MethodName.Bet, [5], PokerTable.Name, _ => answers++);
        // Too short to be applied, yet it is the answer to the call above. The waiting callback
        // must run exactly once even though handling the message fails.
        poker.Says("BET_ACK|2");
        Assert.Equal(1, answers);
    }

    /// <summary>
    /// A snapshot with ourselves alone on chair 2, who is also the one to act. One test replaces
    /// the literal "fold":"0" in the result, so the spelling of that pair has to stay as it is.
    /// </summary>
    private static string Seat(TableState stage, PlayerState state) => $$"""
        {"acting_player_idx":2,"dealer":1,"state":{{(int)stage}},"round_id":"8","cards":[],"pots":[],"players":[
          {"hashed_id":"{{PokerTable.Me}}","display_name":"You","chair":2,"chips":490,"current_bet":0,"fold":"0","state":{{(int)state}},"hand":[]}]}
        """;

    [Fact]
    public void The_lobby_follows_the_list_of_tables()
    {
        var list = TexasHoldem.list;
        // Sends a message in the name of a manager, since the lobby tells by the sender whose list
        // is meant.
        void Lobby(string command, string json, string manager = PokerTable.Manager)
        {
            var message = Record.Parse(json);
            message["__mod"] = manager;
            message["__cmd"] = "CA_MSG_" + command;
            poker.Server.Says(message.ToJson());
        }

        // The rows are bare arrays and the header gives each position its name, so "a" is the
        // iname and "3" the plys_n of the first table.
        Lobby("SUBSCRIBE_GAME_LIST_ACK",
            """{"subscribed":"1","game_list_header":["iname","ename","plys_n"],"game_list":[["a","#1","3"],["b","#2","4"]]}""");
        Assert.Equal(PokerTable.Manager, list.subscribed_to_mgr);
        Lobby("UPDATE_GAME_LIST_ITEM", """{"action":"NEW","game_info":{"iname":"c","ename":"#3","plys_n":"0"}}""");
        // The action is compared by case: "new" is not NEW, so table d must not appear.
        Lobby("UPDATE_GAME_LIST_ITEM", """{"action":"new","game_info":{"iname":"d"}}""");
        Lobby("UPDATE_GAME_LIST_ITEM", """{"action":"DELETE","iname":"a"}""");
        Lobby("SUBSCRIBE_GAME_INFO_ACK", """{"subscribed":"1","game_info":{"iname":"b","ename":"#2","plys_n":"5","players":[]}}""");
        // Ending the subscription keeps the rows that are there. Of a, b and c only a was deleted,
        // and b has 5 instead of 4 from its details.
        Lobby("SUBSCRIBE_GAME_LIST_ACK", """{"subscribed":"0"}""");
        Assert.Equal(["b", "c"], list.items.Select(row => row.iname));
        Assert.Equal(5, Values.Integer(list.items[0].Get("plys_n")));

        // Details that were asked for in the list before come late.
        var logged = poker.Logged.Count;
        Lobby("SUBSCRIBE_GAME_INFO_ACK", """{"subscribed":"1","game_info":{"iname":"z","players":[]}}""", "tpoker_omaha_nl_jp");
        Assert.Equal(logged, poker.Logged.Count);
    }
}
