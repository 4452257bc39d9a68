using core.models;
using core.models.casino;
using core.models.players;

namespace tests.core.models;

public class SlotTests : CoreTest
{
    private readonly Slot machine = new() { iname = "slot-1", bets = [1, 2, 5, 10], bet_lines_n = 20, selected_line = 1 };
    private readonly Player me = new() { id = "me", chair = 0, chips = 100 };
    private readonly Events events;

    public SlotTests()
    {
        Player.self.id = "me";
        machine.addPlayer(me);
        events = new Events(machine);
    }

    [Theory]
    [InlineData(3.5, 1)]
    [InlineData(3.6, 2)]
    [InlineData(0.5, 0)]
    [InlineData(12, 3)]
    public void The_nearest_step_is_found(double bet, int step) => Assert.Equal(step, machine.getBetIdxByRange(bet));

    [Theory]
    [InlineData(5, 2)]
    [InlineData(5.004, 2)]
    [InlineData(4, -1)]
    public void An_exact_step_is_found_to_the_second_decimal(double bet, int step) => Assert.Equal(step, machine.getBetIdxByValue(bet));

    [Fact]
    public void Cells_become_places()
    {
        Assert.Equal((new Point(3, 2), new Point(1, 1)), (Slot.posToPoint(7, 5), Slot.posToPoint(0, 5)));
        machine.bet_line_pos_matrix = [[0, 1, 2], [0, 4, 8]];
        Assert.Equal([new Point(1, 1), new Point(2, 2), new Point(3, 3)], machine.getBetLineCoords(1));
        machine.symbols = [["a", "b"], ["c", "d"]];
        Assert.Equal("c", machine.getSymbolByCoords(1, 2));
    }

    [Fact]
    public void Steps_stop_at_the_ends_and_at_the_chips()
    {
        (machine.selected_bet_idx, machine.selected_line) = (3, 10);
        Assert.False(machine.betPlus());
        Assert.False(machine.linePlus());
        Assert.Empty(events);
        Assert.True(machine.betMinus());
        Assert.True(machine.linePlus());
        Assert.Equal((5, 55), (machine.selected_bet, machine.total_bet));
        (machine.selected_bet_idx, machine.selected_line) = (0, 1);
        Assert.False(machine.betMinus() || machine.lineMinus());
        Assert.Equal(["SELECTED_BET_CHANGE", "SELECTED_LINE_CHANGE"], events.Names);
    }

    [Fact]
    public void The_highest_bet_starts_over_from_the_top()
    {
        Assert.True(machine.selectMaxBet());
        Assert.Equal(3, machine.selected_bet_idx);
        Assert.True(machine.selectMaxBet());
        Assert.Equal(0, machine.selected_bet_idx);
    }

    [Fact]
    public void The_largest_stake_plays_most_lines_first()
    {
        Assert.True(machine.betMax());
        Assert.Equal((20u, 5), (machine.selected_line, machine.selected_bet));
        me.chips = 12;
        Assert.True(machine.betMax());
        Assert.Equal((12u, 1), (machine.selected_line, machine.selected_bet));
    }

    [Theory]
    [InlineData(3000, 20, 1)]
    [InlineData(4000, 20, 2)]
    [InlineData(1e9, 20, 5)]
    [InlineData(12, 12, 1)]
    public void The_first_bet_is_modest_and_never_the_highest(double chips, uint lines, double bet)
    {
        me.chips = chips;
        machine.initLines();
        Assert.Equal((lines, bet, true), (machine.selected_line, machine.selected_bet, machine.lines_inited));
        Assert.Equal(["SELECTED_BET_CHANGE", "SELECTED_LINE_CHANGE"], events.Names);
    }

    [Fact]
    public void The_highlight_goes_round_the_winning_lines()
    {
        Assert.Equal(0u, machine.blinkingLineNext());
        machine.win_lines = [.. Enumerable.Range(0, 3).Select(i => new WinLine((uint)i, 0, 1, 0, []))];
        Assert.Equal([1u, 2u, 0u, 1u], Enumerable.Range(0, 4).Select(_ => machine.blinkingLineNext()));
        machine.onWinnings();
        Assert.Equal(0u, machine.blinking_win_line);
    }

    [Fact]
    public void A_machine_that_told_nothing_yet_answers_with_zeros()
    {
        var fresh = new Slot { buyin_max = 50 };
        Player.self.balance = 100;
        Assert.Equal((0, 0, 25), (fresh.selected_bet, fresh.total_bet, fresh.buyin_suggested));
        Assert.False(fresh.betPlus() || fresh.betMax());
    }
}
