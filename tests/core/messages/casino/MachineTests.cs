/*
 * Checks the slot and video poker machines against messages from a server that the test plays
 * through CasinoTable. Joining a machine makes it ask for its parameters; the test answers them,
 * then describes the whole state and goes on with rounds, bets and chips. Describes clears the
 * recorded events and requests, and Asked and Events.Take empty what they return, so an assertion
 * covers just the steps since the last look. The helpers at the end bring a video poker machine to
 * the point where a round can start.
 */
using core.models;
using core.models.casino;
using core.models.players;
using core.state;

namespace tests.core.messages.casino;

public class MachineTests
{
    [Fact]
    public void A_slot_machine_tells_its_lines_spins_and_pays()
    {
        var table = new CasinoTable<Slot>("slot_vantor_jp_night_garden", "ename=Night Garden", "minbet=1");
        var slot = table.Game;
        Assert.Equal(["GET_PARAMS"], table.Asked);
        // Numbers come both as text and as numbers, as in the first bet here, and both must be
        // read. The request to attach the view follows only after this answer.
        table.Says("GET_PARAMS_ACK", new Record
        {
            ["discs_n"] = 5,
            ["betlines_n"] = 2,
            ["linebets"] = List("1", "2.5"),
            ["betlines"] = List(List(0, 1, 2, 3, 4), List(5, 6, 7, 8, 9)),
        });
        Assert.Equal(["ATTACH_VIEW"], table.Asked);
        Assert.Equal([1, 2.5], slot.bets);

        table.Describes(0, new Record { ["xs"] = 5, ["ys"] = 3, ["figures"] = List(List("a", "b"), List("c", 1)) });
        // Coordinates count from 1, so (2, 2) is the second symbol of the second list. It was sent
        // as the number 1 and is read as text.
        Assert.Equal("1", slot.getSymbolByCoords(2, 2));

        // The server says one line, but the player has not chosen yet, so the machine starts with
        // both of its lines.
        table.Says("SLOT_SET_BETLINES_N_ACK|1");
        Assert.Equal((2u, true), (slot.selected_line, slot.lines_inited));

        table.Says("START_ROUND");
        table.Events.Clear();
        table.Says("SLOT_SPIN_ACK", new Record { ["figures"] = List(List("x")) });
        table.Says("ADVANCE_STATE|2||4");
        Assert.Equal(["VIEW_STATE_CHANGE"], table.Events.Take());
        // The betline counts from 0, so 1 means the second list, cells 5 to 9. The flags 1, 1, 1,
        // 0, 0 are packed with the first as the lowest bit: 1 + 2 + 4 = 7.
        table.Says("WINNINGS", new Record
        {
            ["won"] = "40",
            ["winning_betlines"] =
                List(new Record { ["betline"] = 1, ["pattern"] = 3, ["won"] = 40, ["match_flags"] = List("1", "1", "1", "0", "0") }),
        });
        Assert.Equal(["VIEW_STATE_CHANGE", "WINNINGS"], table.Events.Take());
        var line = Assert.Single(slot.win_lines);
        Assert.Equal((40, 1u, 7u, SlotClientState.VIEW_STATE_WINNINGS), (slot.won, line.bet_line, line.matched_flags, slot.view_state));
        // On a grid five wide, cell 5 is column 5 % 5 + 1 = 1 and row 5 / 5 + 1 = 2. The three
        // flagged cells thus lie side by side in row 2.
        Assert.Equal([new Point(1, 2), new Point(2, 2), new Point(3, 2)], line.matched_symbols);
    }

    [Fact]
    public void The_players_bet_outlives_added_chips_and_a_lost_connection()
    {
        var table = new CasinoTable<Slot>("slot_vantor_jp_night_garden", "ename=Night Garden", "minbet=1");
        var slot = table.Game;
        table.Says("GET_PARAMS_ACK", new Record { ["betlines_n"] = 9, ["linebets"] = List(1, 2, 5, 10), ["betlines"] = List() });
        // Without chips there is nothing to base a first bet on, so the choice stays open until a
        // state with chips arrives.
        Look(chips: 0);
        Assert.False(slot.lines_inited);
        Look(chips: 5000);
        Assert.Equal((5, 9u), (slot.selected_bet, slot.selected_line));

        // The player steps down from 5 to 2 and from 9 lines to 8. From here on this is a choice
        // that sitting out, coming back and a newly described state must not undo.
        slot.betMinus();
        slot.lineMinus();
        table.Says("SIT_OUT_ACK|2");
        table.Says("SIT_IN_ACK|2");
        Look(chips: 5000);
        Assert.Equal((2, 8u), (slot.selected_bet, slot.selected_line));

        // Whoever has lost all begins anew.
        Look(chips: 0);
        // Being out of chips while sitting out drops the choice, so the return with 1000 chips
        // gets a fresh start: bet 1 on all 9 lines.
        table.Says("SIT_OUT_ACK|2");
        Look(chips: 1000);
        Assert.Equal((1, 9u), (slot.selected_bet, slot.selected_line));

        // The server tells the bet of the last spin.
        void Look(double chips)
        {
            // Index 3 is the bet of 10 and the answer says 9 lines. Taking either over would show
            // up at once in the assertions above.
            table.Describes(1, new Record { ["linebet_idx"] = 3, ["figures"] = List() }, chips);
            table.Says("SLOT_SET_BETLINES_N_ACK|9");
        }
    }

    /// <summary>
    /// A rejoined machine takes over the server's bet and lines, as far as the chips allow. Index 3
    /// on 4 lines costs 10 x 4 = 40, which 5000 chips cover. With 15 chips, 40 and 5 x 4 = 20 are
    /// both too much, so it falls to 2 x 4 = 8 and keeps the 4 lines.
    /// </summary>
    [Theory]
    [InlineData(5000, 10, 4)]
    [InlineData(15, 2, 4)]
    public void A_machine_found_again_at_the_login_has_the_bet_that_was_played(double chips, double bet, uint lines)
    {
        var table = new CasinoTable<Slot>("slot_vantor_jp_night_garden", "ename=Night Garden", "minbet=1");
        // Has to be set before the state arrives, because it decides whether the server's bet or a
        // fresh one is taken.
        table.Game.rejoined = true;
        table.Says("GET_PARAMS_ACK", new Record { ["betlines_n"] = 9, ["linebets"] = List(1, 2, 5, 10), ["betlines"] = List() });
        table.Describes(1, new Record { ["linebet_idx"] = 3, ["figures"] = List() }, chips);
        table.Says("SLOT_SET_BETLINES_N_ACK|4");
        Assert.Equal((bet, lines), (table.Game.selected_bet, table.Game.selected_line));
    }

    [Fact]
    public void The_servers_word_on_the_bet_holds_until_the_player_chooses_anew()
    {
        var table = new CasinoTable<Slot>("slot_vantor_jp_night_garden", "ename=Night Garden", "minbet=1");
        var slot = table.Game;
        table.Says("GET_PARAMS_ACK", new Record { ["betlines_n"] = 9, ["linebets"] = List(1, 2, 5, 10), ["betlines"] = List() });
        table.Describes(1, new Record { ["linebet_idx"] = 3, ["figures"] = List() }, 5000);
        table.Says("SLOT_SET_BETLINES_N_ACK|9");
        (slot.selected_bet_idx, slot.selected_line) = slot.asked = (3, 9);
        // The choice still equals what was last asked for, so the server may correct it: index 1
        // is the bet of 2, with 5 lines.
        table.Says("SLOT_SET_LINEBET_IDX_ACK|1");
        table.Says("SLOT_SET_BETLINES_N_ACK|5");
        Assert.Equal((2, 5u), (slot.selected_bet, slot.selected_line));
        // The player moves on to bet 5 and 6 lines. The two answers that follow, index 0 and one
        // line, come too late to change that.
        slot.betPlus();
        slot.linePlus();
        table.Says("SLOT_SET_LINEBET_IDX_ACK|0");
        table.Says("SLOT_SET_BETLINES_N_ACK|1");
        Assert.Equal((5, 6u), (slot.selected_bet, slot.selected_line));
    }

    [Fact]
    public void A_card_stays_held_only_as_long_as_its_hand()
    {
        var table = Machine();
        var machine = table.Game;
        Hand(3, "2a", "1b", "0c", "3d", "2e");
        machine.cards_held[2] = true;
        // The same cards in the same state, as after a reconnect, must leave the held card alone.
        Hand(3, "2a", "1b", "0c", "3d", "2e");
        Assert.True(machine.cards_held[2]);

        // The cards were changed and paid while the connection was away.
        Hand(1);
        // A state without cards belongs to another hand, and a hold carried over would apply to
        // cards the player has not seen.
        Assert.DoesNotContain(true, machine.cards_held);

        void Hand(int state, params object?[] cards) =>
            table.Describes(state, [], 1000, PlayerState.PLAYING, cards);
    }

    [Fact]
    public void A_machine_that_can_no_longer_be_paid_lets_its_player_buy_in_again()
    {
        var table = Machine();
        table.Says("SET_CHIPS", Chips(5));
        // Entries for chair 0 are not the player's, who sits on chair 2, and one of them lacks its
        // chips. Neither may touch the 5 chips.
        table.Says("SET_CHIPS", new Record { ["players"] = List(new Record { ["chair"] = 0, ["chips"] = 9 }, new Record { ["chair"] = 0 }) });
        Assert.Equal(5, table.Game.self_chips);
        Assert.Empty(table.Asked);
        // The smallest bet is 5. With 5 chips one more round can be paid, with 4 it cannot, so the
        // machine asks to sit out by itself.
        table.Says("SET_CHIPS", Chips(4));
        Assert.Equal(["SIT_OUT"], table.Asked);
        table.Says("SIT_OUT_ACK|2");
        Assert.Equal(VideoPokerClientState.VIEW_STATE_REBUY, table.Game.view_state);
        // The last field is the upper limit of the buy-in. After the 200 chips arrive the machine
        // asks to sit in again, and its answer brings back the betting view.
        table.Says("BUY_IN_RANGE|x|10|500");
        table.Says("BUY_IN_ACK|2|x|x|200");
        table.Says("SIT_IN_ACK|2");
        Assert.Equal((200, 500, VideoPokerClientState.VIEW_STATE_BET), (table.Game.self_chips, table.Game.buyin_max, table.Game.view_state));
        Assert.Equal(["SIT_IN"], table.Asked);
    }

    [Fact]
    public void Video_poker_deals_draws_and_pays()
    {
        var table = Machine();
        var machine = table.Game;
        table.Says("SET_ROUND_BET_IDX_ACK|1|10");
        Assert.Equal((1, 10), (machine.bet_idx, machine.self!.bet));
        // A leftover from an earlier win, set by hand to show that a new deal resets it to -1.
        machine.win_table_row = 3;
        table.Events.Clear();
        table.Says("ADVANCE_STATE|2||1");
        Assert.Equal(["STATE_CHANGE", "VIEW_STATE_CHANGE"], table.Events.Take());
        Assert.Equal((-1, VideoPokerClientState.VIEW_STATE_HOLD), (machine.win_table_row, machine.view_state));

        // Cards are read as hexadecimal, so "2a" is 2 x 16 + 10 = 42. The first hand also takes
        // the bet off the chips: 1000 - 10 = 990.
        table.Says("SET_PLAYER_HAND", new Record { ["hand"] = List("2a", "1b", "0c", "3d", "2e"), ["rank"] = "100000" });
        Assert.Equal((42, "ONE_PAIR", 990), (machine.cards[0], machine.hand_rank, machine.self_chips));
        table.Says("ADVANCE_STATE|3||2");
        // The hand after the draw changes the cards and the rank, but the bet must not be taken a
        // second time, so 990 stays.
        table.Says("SET_PLAYER_HAND", new Record { ["hand"] = List("2a", "2b", "2c", "2d", "2e"), ["rank"] = "900000" });
        Assert.Equal(("ROYAL_FLUSH", 990), (machine.hand_rank, machine.self_chips));
        table.Says("ADVANCE_STATE|5||3");
        table.Says("WINNINGS", new Record { ["won"] = 8000, ["win_table_row"] = 0 });
        Assert.Equal((8000, 0, VideoPokerClientState.VIEW_STATE_WINNINGS), (machine.won, machine.win_table_row, machine.view_state));
        table.Says("START_ROUND");
        // Five zeros stand for an empty hand of five places.
        Assert.Equal([0, 0, 0, 0, 0], machine.cards);
    }

    /// <summary>
    /// Nine rows are accepted in Machine below. Ten are refused as a whole, which shows in the
    /// missing request to attach the view. The requests made on joining are read away first.
    /// </summary>
    [Fact]
    public void A_pay_table_of_another_length_is_refused()
    {
        var table = new CasinoTable<VideoPoker>("vpoker_tens", "minbet=1");
        _ = table.Asked;
        table.Says("GET_PARAMS_ACK", Parameters(10));
        Assert.Empty(table.Asked);
    }

    [Fact]
    public void A_wish_to_leave_outlives_the_round()
    {
        var table = Machine();
        // Leaving at this point sends nothing yet; the wish is kept and acted on when the next
        // round starts.
        table.Leaves();
        Assert.Empty(table.Asked);
        table.Says("START_ROUND");
        Assert.Equal(["SIT_OUT", "LEAVE_CHAIR"], table.Asked);
        table.Events.Clear();
        // The way out goes in steps: sitting out and giving up the chair must both be confirmed
        // before the request to quit. They raise no events, and the game stays open until the quit
        // is confirmed too.
        table.Says("SIT_OUT_ACK|2");
        table.Says("LEAVE_CHAIR_ACK|2");
        Assert.Empty(table.Events);
        Assert.Equal(["QUIT_GAME"], table.Asked);
        table.Says("QUIT_GAME_ACK");
        Assert.Empty(GameManager.open_games);
    }

    /// <summary>
    /// A player with no chips is sent to the buy-in in state 0, but in state 3 the hand goes on,
    /// since its bet has been paid. Ten chips cover the smallest bet of 5 and lead to betting.
    /// </summary>
    [Theory]
    [InlineData(0, 0, VideoPokerClientState.VIEW_STATE_BUYIN)]
    [InlineData(0, 3, VideoPokerClientState.VIEW_STATE_HOLD)]
    [InlineData(10, 1, VideoPokerClientState.VIEW_STATE_BET)]
    public void Without_chips_there_is_only_the_buy_in_between_rounds(double chips, int state, VideoPokerClientState view)
    {
        var table = Machine(chips);
        table.Says($"ADVANCE_STATE|{state}||1");
        Assert.Equal(view, table.Game.view_state);
    }

    [Fact]
    public void Levels_and_jackpots_reach_the_lobby()
    {
        var table = Machine();
        table.Says("GAME_LEVEL_PROGRESS|3|0.5");
        // Levels are kept under the name of the machine, without the "-1" of this one table, so
        // the lobby can ask for them.
        Assert.Equal((3, 0.5), (GameManager.getGameLevel("vpoker_jacks"), GameManager.getGameProgress("vpoker_jacks")));
        // The new level is in the second field, and the progress starts again at 0.
        table.Says("GAME_LEVEL_UP|x|4");
        Assert.Equal((4, 0), (GameManager.getGameLevel("vpoker_jacks"), GameManager.getGameProgress("vpoker_jacks")));
        // The jackpot shown for the group is its own value of 100 and not the 900 that the player
        // won.
        table.Says("JACKPOT_HIT", new Record { ["jackpot_group"] = "vpoker", ["jackpot"] = 100, ["player"] = new Record { ["won"] = 900 } });
        Assert.Equal(100, GameManager.getJackpot("vpoker"));
        table.Says("CASINO_TOURNAMENT_RANK",
            new Record { ["new_place"] = 2, ["points"] = "12.5", ["points_to_better_place"] = 3, ["secs_left"] = 60 });
        Assert.Equal((2, 12.5, 3, 60), (table.Game.tour_place, table.Game.tour_points, table.Game.tour_points_needed, table.Game.tour_secs_left));
    }

    /// <summary>
    /// The parameters must come before the state, as they hold the bets and the pay table. An empty
    /// hand has to become five zeros, which is checked here for the tests that build on it.
    /// </summary>
    private static CasinoTable<VideoPoker> Machine(double chips = 1000)
    {
        var table = new CasinoTable<VideoPoker>("vpoker_jacks", "ename=Jacks", "minbet=5");
        table.Says("GET_PARAMS_ACK", Parameters(9));
        table.Describes(1, [], chips);
        Assert.Equal([0, 0, 0, 0, 0], table.Game.cards);
        return table;
    }

    private static Record Parameters(int rows) => new()
    {
        ["round_bets"] = List("5", 10),
        ["win_table"] = Enumerable.Range(1, rows).Select(row => (object?)List("rank", row)).ToList(),
    };

    /// <summary>
    /// Chair 2 is where Describes seats the player.
    /// </summary>
    private static Record Chips(double chips) =>
        new() { ["players"] = List(new Record { ["chair"] = 2, ["chips"] = chips }) };

    private static List<object?> List(params object?[] items) => [.. items];
}
