/*
 * Checks the Omaha rule that a hand is made of exactly two own cards and three from the board, and
 * that the bots reckon with it. The first tests work on bare cards, which Cards reads from text.
 * The last one opens a whole house with bots, lets Ann watch an Omaha table and counts what
 * happens there over forty hands.
 */
using house.bots;
using house.games.poker;

namespace tests.house.games.poker;

public sealed class OmahaTests
{
    [Theory]
    [InlineData("0e 2d 1c 33", "02 05 08 09 2b", "0edb98")] // one heart makes no flush
    [InlineData("0e 0d 1c 33", "02 05 08 19 2b", "5ed852")]
    [InlineData("0e 0d 0c 03", "02 05 18 19 27", "0ed987")] // nor do four, with two on the board
    [InlineData("0e 1e 2e 3e", "02 15 28 39 2b", "1eb980")] // four aces are a pair
    [InlineData("0e 1d 23 34", "09 19 29 39 2b", "39ed00")] // four on the board are three
    [InlineData("0d 12 22 3e", "05 16 27 38 29", "129870")] // a straight on the board is nobody's
    [InlineData("0e 1e 2d 3d", "", "1e0000")]
    public void Exactly_two_own_cards_play(string own, string board, string value)
    {
        // The six hex digits are the kind of hand and then the ranks that decide it: 5ed852 is a
        // flush with e, d, 8, 5 and 2.
        Assert.Equal(value, HandValue.Of(Cards(own), Cards(board)).ToString("x6"));
        Assert.Equal(2, HandValue.Best(Cards(own), Cards(board)).Intersect(Cards(own)).Count());
    }

    [Fact]
    public void A_bot_does_not_count_on_a_flush_with_one_card()
    {
        var brain = new Brain(default, new Random(7));
        var board = Cards("02 05 08 09 2b");
        // With two own cards one heart completes the flush that four hearts on the board offer.
        // With four own cards the same heart is worth nothing, so the chance drops from nearly 1
        // to at most 0.1.
        Assert.InRange(brain.Chance(Cards("0e 2d"), board, 1), 0.98, 1);
        Assert.InRange(brain.Chance(Cards("0e 2d 14 33"), board, 1), 0, 0.1);
        Assert.True(StartingHand.Points(Cards("0e 1e 0d 1d")) > 3 * StartingHand.Points(Cards("0e 1e 2e 3e")));
    }

    [Fact]
    public void A_large_table_gets_four_cards_each_and_sees_many_flops()
    {
        var room = new Room();
        room.Casino.Start(bots: 70);
        var table = room.Casino.Games.Values.OfType<PokerTable>().First(table => table.Rules is { Manager: TableRules.Omaha, Seats: 10 });
        var ann = room.Enter("Ann").Join(table);
        int hands = 0, flops = 0;
        table.HandOver += hand =>
        {
            // A hand that ends before the flop has an empty board, so it counts as a hand but not
            // as a flop.
            hands++;
            if (hand.Board.Count > 0) flops++;
        };
        room.Until(() => hands == 40);
        Assert.InRange(flops, 15, 40);
        var dealt = ann.Heard.Last(message => message.command == "CA_MSG_PLAYERS_CARDS").Json.Records("players");
        Assert.All(dealt, player => Assert.Equal(4, player.List("cards").Count));
        Assert.True(room.Casino.Ledger.AddsUp);
    }

    /// <summary>
    /// An empty text gives no cards, as for the row without a board, because empty entries are
    /// dropped before parsing.
    /// </summary>
    private static Card[] Cards(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Card.Parse)];
}
