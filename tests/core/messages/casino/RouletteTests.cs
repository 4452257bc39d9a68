using core.models.casino;
using core.models.players;
using core.state;

namespace tests.core.messages.casino;

public class RouletteTests
{
    private readonly CasinoTable<Roulette> table = new("roulette00", "ename=5", "minbet=5", "seats=6");

    [Fact]
    public void A_joined_table_is_named_by_its_smallest_bet()
    {
        Assert.Equal((RouletteVariant.US, 5, 6, true), (table.Game.variant, table.Game.minbet, table.Game.seats, table.Game.is_attached));
        Assert.Equal("gamechooser.ROULETTE00 5", table.Game.name);
        Assert.Equal(["ATTACH_VIEW"], table.Asked);
    }

    [Fact]
    public void The_whole_state_seats_everybody_and_asks_for_a_chair()
    {
        table.Says("GAME_STATE", new Record { ["state"] = 1 });
        Assert.Equal(["CHOOSE_CHAIR|-1"], table.Asked.Skip(1));
        Assert.Equal(["GAME_STATE", "VIEW_STATE_CHANGE", "TOTAL_BET_CHANGE"], table.Events.Take());

        table.Describes(1, new Record { ["winner_num"] = 7, ["bet_total"] = 30 });
        Assert.Equal((2, 80, 30, RouletteClientState.VIEW_STATE_BET),
            (table.Game.self_chair, table.Game.getPlayerByChair(1).chips, table.Game.total_bet, table.Game.view_state));

        // Whoever is not listed any more does not sit here.
        table.Says("GAME_STATE", new Record { ["state"] = 1 });
        Assert.Equal((false, 0, RouletteClientState.VIEW_STATE_BUYIN), (table.Game.self_sitting_here, table.Game.num_players, table.Game.view_state));
    }

    [Fact]
    public void A_round_is_bet_spun_and_paid()
    {
        table.Describes(0, []);
        var game = table.Game;
        table.Says("START_ROUND");
        table.Says("ROUND_ID|17");
        table.Says("SET_BET_ACK|1|x|1|z2_2|50");
        table.Says("SET_BET_ACK|2|x|2|z2_2|10|Ered|20");
        table.Says("TABLE_BET_TOTAL|2|60");
        Assert.Equal((30, 30, 60, 2, "17"), (game.self_total_bet, game.self!.bet, game.total_bet, game.players_n, game.round_id));
        Assert.Equal(["VIEW_STATE_CHANGE", "NEW_ROUND", "BET_ACCEPTED", "BET_ACCEPTED", "TOTAL_BET_CHANGE"], table.Events.Take());

        table.Says("ADVANCE_STATE|2||9");
        table.Says("WINNER_NUM|1");
        Assert.Equal(["WINNER_NUMBER"], table.Events.Take());
        Assert.Equal(RouletteClientState.VIEW_STATE_SPIN, game.view_state);
        table.Says("ADVANCE_STATE|3||10");
        table.Says("WINNINGS", new Record { ["players"] = new List<object?> { new List<object?> { 2, "360" }, new List<object?> { 5, 1 } } });
        table.Says("SET_CHIPS", new Record { ["players"] = new List<object?> { new Record { ["chair"] = 2, ["chips"] = 1330, ["bet_total"] = 0 } } });
        Assert.Equal(["WINNINGS"], table.Events.Take());
        Assert.Equal((30, 0, 360, 1330, RouletteClientState.VIEW_STATE_WINNINGS),
            (game.prev_bet_total, game.self_total_bet, game.self_winnings, game.self_chips, game.view_state));
        Assert.Empty(table.Asked);

        table.Says("SET_PREV_BET_ACK|2|x|x|1|z2_2|30");
        Assert.Equal((30, 1), (game.self_total_bet, game.bets.Count));
    }

    [Fact]
    public void Nobody_waits_for_a_player_who_looks_elsewhere()
    {
        table.Describes(1, []);
        table.Game.is_attached = false;
        table.Says("STATE_SEQ|12");
        table.Says("WINNER_NUM|3");
        table.Says("WINNINGS", new Record { ["players"] = new List<object?>() });
        table.Says("REBUY_REJ");
        Assert.Equal(["SET_ANIM_DONE|12", "SET_DONE|12", "SET_DONE|12"], table.Asked);
    }

    [Fact]
    public void Only_ten_numbers_are_remembered()
    {
        for (var number = 0; number <= 10; number++) table.Says("WINNER_NUM|" + number);
        Assert.Equal(Enumerable.Range(1, 10), table.Game.win_history);
    }

    [Fact]
    public void A_spin_that_fell_into_a_lost_connection_is_remembered_once()
    {
        table.Says("WINNER_NUM|17");
        table.Says("WINNER_NUM|5");
        table.Describes(1, new Record { ["winner_num"] = 5 });
        Assert.Equal([17, 5], table.Game.win_history);
        table.Describes(1, new Record { ["winner_num"] = 3 });
        Assert.Equal([17, 5, 3], table.Game.win_history);
        // Before its first spin a table has none.
        table.Describes(1, new Record { ["winner_num"] = -1 });
        Assert.Equal([17, 5, 3], table.Game.win_history);
    }

    [Fact]
    public void Leaving_with_bets_takes_them_back_first()
    {
        table.Describes(1, []);
        table.Says("SET_BET_ACK|2|x|1|z2_2|10");
        table.Leaves();
        Assert.Equal(["CLEAR_BET"], table.Asked);
        table.Says("CLEAR_BET_ACK|2");
        table.Says("SIT_OUT_ACK|2");
        table.Says("LEAVE_CHAIR_ACK|2");
        Assert.Equal(["SIT_OUT", "LEAVE_CHAIR", "QUIT_GAME"], table.Asked);
        table.Says("QUIT_GAME_ACK");
        table.Says("WINNER_NUM|1");
        Assert.Empty(GameManager.open_games);
        Assert.Empty(table.Game.win_history);
    }

    [Fact]
    public void Leaving_during_a_spin_waits_for_the_next_bets()
    {
        table.Describes(2, []);
        table.Leaves();
        Assert.Empty(table.Asked);
        table.Says("ADVANCE_STATE|1||3");
        table.Says("TABLE_BETS",
            new Record
            {
                ["players"] =
            new List<object?> { new Record { ["chair"] = 2, ["chips"] = 90, ["bet_total"] = 10,
                ["bets"] = new List<object?> { new List<object?> { "z2_2", 10 } } } }
            });
        Assert.Equal((100, 10), (table.Game.self_chips, table.Game.get_bet("z2_2")));
        Assert.Equal(["CLEAR_BET"], table.Asked);
    }

    [Fact]
    public void Sitting_out_offers_more_chips_or_gives_up_the_chair()
    {
        table.Describes(1, []);
        table.Says("SIT_OUT_ACK|2|x|60");
        Assert.Equal(["SAT_OUT", "SELF_BETS_CHANGE", "BUYIN_RANGE"], table.Events.Take());
        Assert.Equal((PlayerState.SAT_OUT, RouletteClientState.VIEW_STATE_REBUY), (table.Game.self_playerstate, table.Game.view_state));

        Assert.InRange(table.Game.chair_seconds_left, 50, 60);
        table.Says("REBUY_ACK|2|x|x|700");
        Assert.Equal(["SIT_IN", "SET_DONE|0"], table.Asked);
        // The next question has a time of its own.
        Assert.Equal((700, 0), (table.Game.self_chips, table.Game.chair_seconds_left));

        table.Game.is_attached = false;
        table.Says("SIT_OUT_ACK|2");
        Assert.Equal(["LEAVE_CHAIR"], table.Asked);
        table.Says("LEAVE_CHAIR_ACK|2");
        Assert.False(table.Game.self_sitting_here);
    }

    [Fact]
    public void Another_players_sitting_in_leaves_the_wish_to_go_alone()
    {
        table.Describes(2, []);
        table.Leaves();
        table.Says("SIT_IN_ACK|1");
        Assert.True(table.Game.quit_requested);
        table.Says("SIT_IN_ACK|2");
        Assert.False(table.Game.quit_requested);
    }

    [Theory]
    [InlineData(1, new string[0])]
    [InlineData(4, new[] { "SET_DONE|0" })]
    public void Another_players_rebuy_never_asks_for_the_spin(int state, string[] asked)
    {
        table.Describes(state, []);
        table.Says("REBUY_ACK|1|x|x|700");
        Assert.Equal(asked, table.Asked);
        Assert.Equal(700, table.Game.getPlayerByChair(1).chips);
    }

    [Fact]
    public void What_does_not_fit_changes_nothing()
    {
        table.Describes(1, []);
        table.Says("ADVANCE_STATE|9||3");
        table.Says("ADVANCE_STATE", new Record());
        table.Says("BUY_IN_ACK|7|x|x|100");
        table.Says("SET_BET_ACK|2|x|2|z2_2|10|Ered");
        table.Says("SET_BET_ACK|2|x|2000000000|z2_2|10");
        Assert.Empty(table.Events);
        Assert.Equal((RouletteServerState.STATE_BET, 0), (table.Game.state, table.Game.self_total_bet));
    }
}
