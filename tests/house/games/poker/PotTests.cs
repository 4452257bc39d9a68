/*
 * Checks how the money paid in a hand is cut into pots and how a pot is shared out. Paid makes
 * seats that have put in all they had, Pot.Cut layers those payments, and Share divides one pot
 * among its winners.
 */
using house.games.poker;
using house.games.poker.hands;

namespace tests.house.games.poker;

public class PotTests
{
    /// <summary>
    /// The seat gets just the amount it then pays, so it is left with no chips, as after an all-in.
    /// </summary>
    private static PokerSeat Paid(int chair, decimal amount, bool folded = false)
    {
        var seat = new PokerSeat(chair, new Account { Id = $"{chair}", Name = $"{chair}" }) { Chips = amount, Folded = folded };
        seat.Pay(amount);
        return seat;
    }

    [Fact]
    public void Three_all_ins_and_a_fold_make_three_pots()
    {
        // The layers end at 50, 120 and 300: 5 × 50 = 250, then 3 × 70 + 30 from the folded seat =
        // 240, then 2 × 180 = 360.
        var pots = Pot.Cut([Paid(0, 50), Paid(1, 120), Paid(2, 300), Paid(3, 300), Paid(4, 80, folded: true)]);
        Assert.Equal([250, 240, 360], pots.Select(pot => pot.Amount));
        Assert.Equal(["0123", "123", "23"], pots.Select(pot => string.Concat(pot.Rivals.Select(seat => seat.Chair))));
    }

    [Fact]
    public void Folded_money_above_all_others_stays_in_the_last_pot()
    {
        var pots = Pot.Cut([Paid(0, 50), Paid(1, 80), Paid(2, 200, folded: true)]);
        // 3 × 50 = 150, then 30 from chair 1 and 150 of folded money make 180.
        Assert.Equal([150, 180], pots.Select(pot => pot.Amount));
    }

    [Fact]
    public void Blinds_of_those_who_left_go_to_the_last_one_in()
    {
        var pots = Pot.Cut([Paid(0, 5, folded: true), Paid(1, 10, folded: true), Paid(2, 0)]);
        Assert.Equal(15, Assert.Single(pots).Amount);
    }

    [Fact]
    public void A_missed_small_blind_belongs_to_everyone()
    {
        var late = Paid(0, 10);
        // Dead money goes into the pot without raising this seat's own stake, so 10 + 10 + 5 stays
        // one pot instead of opening a second layer.
        late.PayDead(5);
        var pot = Assert.Single(Pot.Cut([late, Paid(1, 10)]));
        Assert.Equal(25, pot.Amount);
        Assert.Equal(2, pot.Rivals.Count);
    }

    [Fact]
    public void Odd_units_go_to_the_first_winners()
    {
        PokerSeat[] winners = [Paid(3, 0), Paid(4, 0), Paid(1, 0)];
        // 101 is 3 × 33 with two units left over, which go to the first two in the order given,
        // not by chair number. With a unit of 0.5, 2 is four units, and the first winner gets the
        // odd one.
        Assert.Equal([34, 34, 33], new Pot(101, winners).Share(winners, 1).Select(share => share.Amount));
        Assert.Equal([1, 0.5m, 0.5m], new Pot(2, winners).Share(winners, 0.5m).Select(share => share.Amount));
    }
}
