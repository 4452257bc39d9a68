using house.games.poker;
using house.games.poker.hands;

namespace tests.house.games.poker;

public class LineUpTests
{
    // A letter a chair: p plays, n is new, w waits for the big blind. Blinds and players come back as chairs.
    [Theory]
    [InlineData("pp", 1, "dealer 1 small 1 big 0 plays 01")]
    [InlineData("ppp", 1, "dealer 0 small 1 big 2 plays 120")]
    [InlineData("nn", -1, "dealer 0 small 0 big 1 plays 10")]
    [InlineData("pppn", 1, "dealer 0 small 1 big 2 plays 1230")]
    [InlineData("pnpp", 2, "dealer 0 small 2 big 3 plays 1230")]
    [InlineData("pwpp", 2, "dealer 0 small 2 big 3 plays 230")]
    [InlineData("ppnp", 1, "dealer 0 small 1 big 2 plays 1230")]
    [InlineData("pppw", 1, "dealer 0 small 1 big 2 plays 120")]
    [InlineData("ppwp", 1, "dealer 0 small 1 big 2 plays 1230")]
    [InlineData("pnp", 1, "dealer 0 small 0 big 2 plays 20")]
    public void Moves_the_big_blind_on_and_lets_newcomers_in(string chairs, int lastBigBlind, string expected)
    {
        var seats = chairs.Select((kind, i) => new PokerSeat(i, new Account { Id = $"{i}", Name = $"{i}" })
        {
            Chips = 100,
            OwesBlind = kind != 'p',
            WaitsForBigBlind = kind == 'w',
        }).ToList();

        var lineUp = LineUp.Make(seats, lastBigBlind)!;

        var players = string.Concat(lineUp.Players.Select(seat => seat.Chair));
        Assert.Equal(expected, $"dealer {lineUp.Dealer.Chair} small {lineUp.SmallBlind.Chair} big {lineUp.BigBlind.Chair} plays {players}");
    }
}
