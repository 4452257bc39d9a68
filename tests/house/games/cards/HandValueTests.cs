namespace tests.house.games.cards;

public class HandValueTests
{
    private static Card[] Cards(string text) => [.. text.Split(' ').Select(Card.Parse)];

    [Theory]
    [InlineData("2e 1e", "1e0000")]
    [InlineData("2e 1e 3c 0a 17 24 32", "1eca70")]
    [InlineData("2e 0d 3b 09 17 25 32", "edb97")]
    [InlineData("2e 1e 3c 0c 1a 2a 32", "2ec a00")]
    [InlineData("29 19 09 3c 1a 25 32", "39ca00")]
    [InlineData("2e 12 03 34 15 2b 3b", "450000")]
    [InlineData("2e 1d 0c 3b 1a 29 02", "4e0000")]
    [InlineData("12 14 16 18 1b 2b 3b", "5b8642")]
    [InlineData("29 19 09 3c 1c 2c 32", "6c9000")]
    [InlineData("29 19 09 39 1c 2c 32", "79c000")]
    [InlineData("1e 12 13 14 15 2e 3e", "850000")]
    [InlineData("3e 3d 3c 3b 3a 39 38", "9e0000")]
    public void Values_the_best_five(string cards, string value) =>
        Assert.Equal(value.Replace(" ", ""), HandValue.Of(Cards(cards)).ToString("x"));

    [Theory]
    [InlineData("2e 1e 3c 0a 17 24 32", "1e 2e 3c 0a 17")]
    [InlineData("29 19 09 3c 1c 2c 32", "2c 1c 3c 29 19")]
    [InlineData("2e 12 03 34 15 2b 3b", "15 34 03 12 2e")]
    public void Names_the_five_cards(string cards, string five) =>
        Assert.Equal(Cards(five).Order(ByText), HandValue.Best(Cards(cards)).Order(ByText));

    [Fact]
    public void The_board_plays_for_both()
    {
        const string Board = " 3e 2d 1c 0b 3a";
        Assert.Equal(HandValue.Of(Cards("22 13" + Board)), HandValue.Of(Cards("0e 1e" + Board)));
    }

    private static readonly Comparer<Card> ByText = Comparer<Card>.Create((a, b) => string.CompareOrdinal(a.ToString(), b.ToString()));
}
