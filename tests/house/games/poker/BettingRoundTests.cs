using house.games.poker;
using house.games.poker.hands;

namespace tests.house.games.poker;

public class BettingRoundTests
{
    private static PokerSeat[] Seats(params decimal[] chips) =>
        [.. chips.Select((amount, i) => new PokerSeat(i, new Account { Id = $"{i}", Name = $"{i}" }) { Chips = amount })];

    [Fact]
    public void A_raise_is_at_least_as_large_as_the_last_one()
    {
        var seats = Seats(800, 500, 640);
        var round = new BettingRound(seats, bigBlind: 10, unit: 1);

        Assert.Equal(new Choice(0, 10, 800), round.ChoiceOf(round.Next()!));
        Assert.Equal("BET", round.Take(seats[0], 20.9m));
        Assert.Equal(new Choice(20, 40, 500), round.ChoiceOf(round.Next()!));
        Assert.Null(round.Take(seats[1], 39));
        Assert.Null(round.Take(seats[1], 19));
        Assert.Equal("RAISE", round.Take(seats[1], 70));
        Assert.Equal(new Choice(70, 120, 640), round.ChoiceOf(round.Next()!));
        round.Fold(seats[2]);
        Assert.Equal("CALL", round.Take(round.Next()!, 50));
        Assert.Null(round.Next());
        Assert.Equal(seats[1], round.Aggressor);
    }

    [Fact]
    public void No_raise_is_offered_when_no_rival_has_more_than_the_bet()
    {
        var seats = Seats(300, 1000, 200);
        var round = new BettingRound(seats, bigBlind: 10, unit: 1);
        round.Take(round.Next()!, 300);
        Assert.Equal(new Choice(300, 0, 0), round.ChoiceOf(round.Next()!));
    }

    [Fact]
    public void A_short_all_in_does_not_open_the_betting_again()
    {
        var seats = Seats(1000, 130, 1000, 1000);
        var round = new BettingRound(seats, bigBlind: 10, unit: 1);
        round.Take(round.Next()!, 100);
        Assert.Equal("ALLIN", round.Take(round.Next()!, 130));
        // The third seat has not acted yet and may raise; the first one may not.
        Assert.Equal(new Choice(130, 230, 1000), round.ChoiceOf(round.Next()!));
        round.Take(seats[2], 130);
        round.Fold(round.Next()!);
        Assert.Equal(new Choice(30, 0, 0), round.ChoiceOf(round.Next()!));
        Assert.Null(round.Take(seats[0], 500));
        Assert.Equal("CALL", round.Take(seats[0], 30));
        Assert.Null(round.Next());
    }

    [Fact]
    public void A_call_that_takes_the_whole_stack_can_still_be_made()
    {
        var seats = Seats(1000, 60);
        var round = new BettingRound(seats, bigBlind: 10, unit: 1);
        round.Take(round.Next()!, 100);
        Assert.Equal(new Choice(60, 60, 60), round.ChoiceOf(round.Next()!));
        Assert.Equal("ALLIN", round.Take(seats[1], 60));
        Assert.Null(round.Next());
    }

    [Fact]
    public void The_big_blind_may_raise_when_everyone_just_called()
    {
        var seats = Seats(100, 100, 100);
        seats[1].Pay(5);
        seats[2].Pay(10);
        var round = new BettingRound(seats, bigBlind: 10, unit: 1, opening: 10);
        Assert.Equal("CALL", round.Take(round.Next()!, 10));
        Assert.Equal("CALL", round.Take(round.Next()!, 5));
        Assert.Equal(new Choice(0, 10, 90), round.ChoiceOf(round.Next()!));
        Assert.Equal("CHECK", round.Take(seats[2], 0));
        Assert.Null(round.Next());
    }
}
