using core.models.players;
using core.models.poker;
using core.runtime;

namespace tests.core.models;

public class TexasHoldemTests : CoreTest
{
    private readonly TexasHoldem table =
        new() { iname = "tpoker_holdem_nl-1", eff_buyin_min = 400, eff_buyin_max = 2000, buyin_min = 100, buyin_max = 5000, bblind = 20 };
    private readonly Player me = new() { id = "me", chair = 0, state = PlayerState.PLAYING };
    private readonly Player other = new() { id = "a", chair = 1, state = PlayerState.WAITING_TO_PLAY };
    private readonly Events events;

    public TexasHoldemTests()
    {
        Player.self.id = "me";
        Player.self.balance = 10000;
        table.addPlayer(me);
        table.addPlayer(other);
        events = new Events(table);
    }

    [Fact]
    public void The_stakes_offered_run_from_1_2_to_250_000()
    {
        var stakes = TexasHoldem.getAvailableStakes();
        Assert.Equal((17, "1/2", "2.5/5", "250,000/500,000"), (stakes.Count, stakes[0], stakes[1], stakes[^1]));
    }

    [Theory]
    [InlineData(0, 10000, 400, 2000, 1200)]
    [InlineData(150, 10000, 250, 1850, 1040)]
    [InlineData(0, 300, 300, 300, 300)]
    [InlineData(2500, 10000, -500, -500, -500)]
    public void The_buy_in_fits_the_table_the_chips_and_the_balance(double chips, double balance, double min, double max, double suggested)
    {
        me.chips = chips;
        Player.self.balance = balance;
        Assert.Equal((min, max, suggested), (table.buyin_min_possible, table.buyin_max_possible, table.buyin_suggested));
    }

    [Fact]
    public void A_rebuy_goes_by_the_tables_own_limits_and_needs_no_blind_to_round_to()
    {
        table.state = TableState.REBUY;
        table.bblind = 0;
        Assert.Equal((100, 5000, 2550), (table.buyin_min_possible, table.buyin_max_possible, table.buyin_suggested));
        me.state = PlayerState.WAITING_TO_PLAY;
        Assert.Equal(2000, table.buyin_max_possible);
    }

    [Fact]
    public void A_new_table_knows_no_stage()
    {
        var fresh = new TexasHoldem();
        Assert.Null(fresh.state);
        Assert.Equal((TournamentState.NONE, -1, -1, "", 0, 0),
            (fresh.tour_state, fresh.acting_idx, fresh.dealer_idx, fresh.self_hand_rank, fresh.pot_sum, fresh.rake_sum));
        Assert.Equal(TableState.REBUY, fresh.intToState(15));
        Assert.Null(fresh.intToState(16));
    }

    [Theory]
    [InlineData("tpoker_holdem_nl_tour", true)]
    [InlineData("/x/y/tpoker_holdem_tour/3", true)]
    [InlineData("tpoker_omaha_tour", false)]
    [InlineData("tpoker_holdem_nl", false)]
    public void A_tournament_is_known_by_its_name(string iname, bool tournament) =>
        Assert.Equal(tournament, new TexasHoldem { iname = iname }.is_tournament);

    [Fact]
    public void A_new_hand_clears_the_old_one()
    {
        other.cards.AddRange([1, 2]);
        (other.bet, other.folded, other.hand_rank) = (50, true, "FLUSH");
        table.cards.Add(5);
        table.rake_sum = 12.5;
        Assert.Equal([12.5], table.rakes);
        table.round_id = "1";
        table.newRound("2");
        Assert.Equal(("1", "2", TableState.BIG_BLIND), (table.prev_round_id, table.round_id, table.state));
        Assert.Equal((PlayerState.PLAYING, 0, false, "", LastPlayerActionType.NONE),
            (other.state, other.bet, other.folded, other.hand_rank, other.last_action));
        Assert.Empty(other.cards.Concat(table.cards));
        Assert.Equal(["TOUR_STATE_CHANGE", "CONTROLPANEL_STATE_CHANGE"], events.Take());

        table.newRound("3");
        Assert.Empty(events);
    }

    [Theory]
    [InlineData(ControlPanelState.ST_SITOUT, ControlPanelState.ST_SITOUT)]
    [InlineData(ControlPanelState.ST_CANCEL_WAIT_BLIND, ControlPanelState.ST_CANCEL_WAIT_BLIND)]
    [InlineData(ControlPanelState.ST_FOLDED, ControlPanelState.ST_WAITING)]
    public void A_new_hand_leaves_alone_who_does_not_play_it(ControlPanelState before, ControlPanelState after)
    {
        table.controlpanel.state = before;
        table.newRound("1");
        Assert.Equal(after, table.controlpanel.state);
    }

    [Fact]
    public void A_rebuy_offered_while_the_hand_starts_is_kept()
    {
        table.controlpanel.state = ControlPanelState.ST_FOLDED;
        Callback.subscribe(table, TexasHoldemCallbacks.TOUR_STATE_CHANGE, _ => table.controlpanel.in_rebuy_state = true);
        table.newRound("1");
        Assert.Equal(ControlPanelState.ST_FOLDED, table.controlpanel.state);
    }

    [Fact]
    public void Chips_fly_from_the_bets_of_the_round_that_ended()
    {
        me.bet = 40;
        double seen = 0;
        Callback.subscribe(table, TexasHoldemCallbacks.NEW_BID_ROUND, _ => seen = me.bet);
        table.onNewBidRound();
        Assert.Equal((40, 0), (seen, me.bet));
    }

    [Fact]
    public void One_turn_runs_at_a_time_and_goes_on_where_it_was()
    {
        me.set_timer_total(PlayerTimerType.POOL, 60);
        me.set_timer_elapsed(PlayerTimerType.POOL, 45);
        other.start_timer(PlayerTimerType.NORMAL);
        table.startPlayerTimer(0, PlayerTimerType.POOL);
        Clock.Advance(5);
        Assert.Equal((10, false), (me.timer!.left, other.timer!.running));

        // Started again while it runs, as after a lost connection.
        table.startPlayerTimer(0, PlayerTimerType.POOL);
        Assert.Equal(10, me.timer.left);

        me.set_timer_elapsed(PlayerTimerType.NORMAL, 7);
        table.startPlayerTimer(0, PlayerTimerType.NORMAL);
        Assert.Equal(7, me.timer.elapsed);
        table.startPlayerTimer(1, PlayerTimerType.NORMAL);
        Assert.Equal(0, me.timer.elapsed);
        table.startPlayerTimer(9, PlayerTimerType.NORMAL);
        table.startTimer(9, PlayerTimerType.NORMAL);
        Assert.True(other.timer!.running);
    }

    [Theory]
    [InlineData(PlayerTimerType.BUYIN, false, true)]
    [InlineData(PlayerTimerType.SITOUT, false, true)]
    [InlineData(PlayerTimerType.SHOW, false, false)]
    public void The_own_time_to_buy_in_or_come_back_runs_on(PlayerTimerType type, bool othersRunOn, bool ownRunsOn)
    {
        me.start_timer(type);
        other.start_timer(type);
        table.newRound("1");
        Assert.Equal((othersRunOn, ownRunsOn), (other.timer!.running, me.timer!.running));
    }

    [Fact]
    public void A_chair_left_takes_button_and_turn_with_it()
    {
        (table.dealer_idx, table.acting_idx) = (0, 1);
        table.onChairLeft(1);
        Assert.Equal((0, -1), (table.dealer_idx, table.acting_idx));
    }

    [Fact]
    public void The_finishers_are_listed_from_the_winner()
    {
        Assert.Null(TexasHoldem.get_tour_winners("t"));
        TexasHoldem.tour_winner_list["t"] = [new Record { ["place"] = 10 }, new Record { ["place"] = 2 }, new Record { ["place"] = 1 }];
        Assert.Equal([1, 2, 10], TexasHoldem.get_tour_winners("t")!.Select(winner => winner.Integer("place", 0)));
    }

    [Fact]
    public void The_dump_holds_the_hand()
    {
        table.controlpanel.state = ControlPanelState.ST_WAITING;
        table.pots.Add(15);
        var dump = Record.Parse(table.ToString());
        Assert.Equal(("null", "[15]", "null", "false"), (dump.Text("state"), dump.Text("pots"), dump.Text("tour_ended"), dump.Text("is_tournament")));
    }
}
