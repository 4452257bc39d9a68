/*
 * Pins down how a video poker machine lists held cards, scales its pay table by the bet, and keeps
 * the bet within the player's chips. The constructor seats a player whose id equals that of the
 * static Player.self, so that machine.self finds the 4 chips the betting test starts from.
 */
using core.models.casino;
using core.models.players;

namespace tests.core.models;

public class VideoPokerTests : CoreTest
{
    private readonly VideoPoker machine = new() { iname = "vpoker_jacks-1", bets = [1, 2, 5] };

    public VideoPokerTests()
    {
        Player.self.id = "me";
        machine.addPlayer(new Player { id = "me", chair = 0, chips = 4 });
    }

    [Fact]
    public void Held_cards_are_counted_and_named()
    {
        Assert.Equal([0], machine.hold_cards_array);
        machine.cards_held[1] = machine.cards_held[4] = true;
        // The count comes first, then the positions from 0: two cards are held, at 1 and 4.
        Assert.Equal([2, 1, 4], machine.hold_cards_array);
        machine.cards = [1, 2, 3, 4, 5, 6];
        machine.newRound();
        Assert.Equal([0, 0, 0, 0, 0], machine.cards);
        Assert.Equal([0], machine.hold_cards_array);
    }

    [Fact]
    public void The_pay_table_follows_the_bet()
    {
        machine.multipliers = [800, 50, 25, 9, 6, 4, 3, 2, 1];
        machine.bet_idx = 2;
        var table = machine.payout_table;
        // Index 2 picks the bet of 5, so the rows run from 800 * 5 = 4000 down to 1 * 5 = 5.
        Assert.Equal((9, "ROYAL_FLUSH", 4000, "JACKS_OR_BETTER", 5),
            (table.Count, table[0].hand_rank, table[0].amount, table[^1].hand_rank, table[^1].amount));
        machine.iname = "roulette-1";
        Assert.Empty(machine.payout_table);
        Assert.Equal(9, new VideoPoker { iname = "vpoker_tens" }.payout_table.Count);
        Assert.Equal(("B631AF", ""), (VideoPoker.get_win_table_color("vpoker_tens"), VideoPoker.get_win_table_color("roulette")));
    }

    [Fact]
    public void A_bet_is_never_more_than_the_chips()
    {
        Assert.True(machine.betMax());
        // With 4 chips the bet of 2 can be paid and the bet of 5 can't, so index 1 is the highest.
        Assert.Equal(1, machine.bet_idx);
        Assert.False(machine.betPlus());
        machine.self!.chips = 10;
        Assert.True(machine.betPlus());
        // At the highest bet already, betMax goes round to index 0 and still returns true.
        Assert.True(machine.betMax());
        Assert.Equal(0, machine.bet_idx);
        Assert.False(machine.betMinus());
        Assert.Equal((0, 5), (new VideoPoker().buyin_suggested, machine.intToState(5) is { } state ? machine.stateToInt(state) : -1));
    }
}
