using house.games.poker;
using house.games.poker.hands;

namespace tests.house.games.poker;

public class LineUpTests
{
    // A letter a chair: p plays, n is new, w waits for the big blind, nobody sits at a dot. Blinds and players come back as chairs.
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
    // The last big blind has left, or has been followed by a newcomer; then the last small blind has.
    [InlineData("pp.pp", 2, "dealer 1 small - big 3 plays 3401")]
    [InlineData("ppnpp", 2, "dealer 1 small - big 3 plays 23401")]
    [InlineData("p.ppp", 2, "dealer 0 small 2 big 3 plays 2340")]
    [InlineData("ppp", -1, "dealer 0 small 1 big 2 plays 120")]
    // Of two, the one with the button always pays it.
    [InlineData("pp.", 2, "dealer 1 small 1 big 0 plays 01")]
    public void Moves_the_big_blind_on_and_lets_newcomers_in(string chairs, int lastBigBlind, string expected)
    {
        var seats = chairs.Select((kind, i) => new PokerSeat(i, new Account { Id = $"{i}", Name = $"{i}" })
        {
            Chips = 100,
            OwesBigBlind = kind != 'p',
            WaitsForBigBlind = kind == 'w',
        }).Where(seat => chairs[seat.Chair] != '.').ToList();

        var lineUp = LineUp.Make(seats, lastBigBlind)!;

        var players = string.Concat(lineUp.Players.Select(seat => seat.Chair));
        Assert.Equal(expected, $"dealer {lineUp.Dealer.Chair} small {lineUp.SmallBlind?.Chair.ToString() ?? "-"} big {lineUp.BigBlind.Chair} plays {players}");
    }
}
