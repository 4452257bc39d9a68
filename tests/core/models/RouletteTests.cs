using core.models.casino;
using core.models.players;

namespace tests.core.models;

public class RouletteTests : CoreTest
{
    private readonly Roulette table = new() { minbet = 10 };

    [Fact]
    public void The_layouts_have_their_positions()
    {
        Assert.Equal((157, 161), (Roulette.bet_mul_EU.Count, Roulette.bet_mul_US.Count));
        Assert.Equal((1, 4, 6, 4, 3), (Roulette.bet_mul_EU["z24_6"], Roulette.bet_mul_EU["z1_1"], Roulette.bet_mul_EU["z23_1"],
            Roulette.bet_mul_EU["z3_3"], Roulette.bet_mul_EU["z2_1"]));
        Assert.Equal("z20_2 z6_6 z18_4 z20_6 z8_4 z6_2", string.Join(' ', Roulette.series_US["seria_1"].Select(part => part.position)));
        Assert.Equal([9, 4, 5, 6, 0], new[] { "s0_2_3", "s0_spiel", "sOrphelins", "stier", "seria_1" }.Select(table.seriesCount));
        Assert.Equal([2, 2, 2, 2, 1, 0], new[] { "z9_6", "z23_4", "z1_5", "z19_3", "z5_4", "z2_4" }.Select(table.seriesPosCount));
        Assert.All(Roulette.series_EU.Values.SelectMany(parts => parts), part => Assert.Contains(part.position, Roulette.bet_mul_EU));
        Assert.All(Roulette.series_US.Values.SelectMany(parts => parts), part => Assert.Equal(1, Roulette.bet_mul_US[part.position]));
    }

    [Fact]
    public void The_last_numbers_outlast_a_new_login_but_not_a_long_absence()
    {
        table.iname = "roulette-1";
        table.noteNumber(17);
        table.noteNumber(5);
        Clock.Advance(60);
        var again = Again("roulette-1");
        Assert.Equal([17, 5], again.win_history);
        Assert.Equal(5, again.winner_num);
        Assert.Empty(Again("roulette-2").win_history);
        Clock.Advance(60);
        Assert.Empty(Again("roulette-1").win_history);

        static Roulette Again(string iname)
        {
            var given = new Roulette { iname = iname };
            given.recallNumbers();
            return given;
        }
    }

    [Theory]
    [InlineData("z2_2", 90, 10, true)]
    [InlineData("z2_2", 100, 10, false)]
    [InlineData("z1_7", 0, 10, false)]
    [InlineData("Z2_2", 0, 10, false)]
    [InlineData("z25_1", 0, 10, false)]
    public void A_position_takes_so_much(string position, double already, double more, bool allowed)
    {
        table.bets[position] = already;
        Assert.Equal(allowed, table.canBet(position, more));
    }

    [Fact]
    public void The_double_zero_layout_has_bets_of_its_own()
    {
        table.variant = RouletteVariant.US;
        Assert.Equal([true, false, false], new[] { "z1_9", "s0_2_3", "stier" }.Select(bet => table.canBet(bet, 10)));
    }

    [Theory]
    [InlineData("s0_spiel", 40, "z9_6", 10)]
    [InlineData("s0_spiel", 40, "z18_4", 10)]
    [InlineData("s0_2_3", 90, "z1_5", 20)]
    [InlineData("stier", 60, "z9_6", 0)]
    public void An_announced_bet_lays_its_own_chips(string serie, double amount, string position, double chips)
    {
        table.bets[serie] = amount;
        Assert.Equal(chips, table.getBetTotal(position));
    }

    [Fact]
    public void An_announced_bet_needs_room_for_all_its_chips()
    {
        // Two chips go on 0-2-3, which covers three numbers and takes 300.
        table.bets["z1_5"] = 280;
        Assert.True(table.canBet("s0_2_3", 10));
        table.bets["z1_5"] = 290;
        Assert.False(table.canBet("s0_2_3", 10));
    }

    [Fact]
    public void Amounts_go_by_the_minimum_bet()
    {
        Assert.Equal((20, 20), (table.floorToMinBet(25), table.getAddBetAmount("z2_2", 25)));
        Assert.Equal(60, table.getAddBetAmount("stier", 10));
        table.bets["stier"] = 60;
        Assert.Equal((120, 0), (table.getAddBetAmount("stier", 10), table.getAddBetAmount("seria_1", 10)));
        Assert.Equal((0, -1), (table.get_bet("z2_2"), table.getBet("z2_2")));
        Assert.Equal(0.3, new Roulette { minbet = 0.1 }.floorToMinBet(0.3));
        Assert.Equal(25, new Roulette().floorToMinBet(25));
    }

    [Fact]
    public void Winners_are_listed_by_what_they_won_without_the_account()
    {
        Player.self.id = "me";
        foreach (var (id, chair, won) in new[] { ("me", 0, 5.0), ("a", 1, 10), ("b", 2, 20), ("c", 3, 0) })
        {
            table.addPlayer(new Player { id = id, chair = chair, won = won });
            table.winners[chair] = won;
        }
        table.winners[9] = 50;
        Assert.Equal(["b", "a"], table.getWinners().Select(player => player.id));
        Assert.Equal(["b", "a", "me"], table.getWinners(false).Select(player => player.id));
        Assert.Equal(5, table.self_winnings);
    }

    [Fact]
    public void A_state_may_outlast_its_seconds_and_minds_no_date()
    {
        Assert.Equal(0, table.state_seconds_left);
        (table.state_seconds, table.state_seconds_at) = (10, Clock.GetTimestamp());
        table.keepChair(60);
        Clock.Advance(12.5);
        Clock.SetDate(TimeSpan.FromHours(-1));
        Assert.Equal(-2.5, table.state_seconds_left);
        Assert.Equal(47.5, table.chair_seconds_left);
    }

    [Fact]
    public void A_round_without_a_spin_leaves_nothing_to_repeat()
    {
        var events = new Events(table);
        table.prev_bet_total = 50;
        table.newRound();
        Assert.Equal((50, false, RouletteClientState.VIEW_STATE_BET), (table.prev_bet_total, table.waiting_to_play, table.view_state));
        table.newRound();
        Assert.Equal(0, table.prev_bet_total);
        table.clearBets();
        Assert.Equal(["VIEW_STATE_CHANGE", "VIEW_STATE_CHANGE", "SELF_BETS_CHANGE"], events.Names);
    }
}
