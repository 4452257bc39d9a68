using house.games.videopoker;

namespace tests.house.games.videopoker;

public class VideoPokerRulesTests
{
    [Theory]
    [InlineData("vpoker_dwild", new[] { 4, 48, 480, 624, 2068, 31_552, 12_672, 14_472, 62_232, 355_080 })]
    [InlineData("vpoker_jwild", new[] { 4, 13, 20, 180, 3120, 6552, 7804, 20_532, 137_280, 123_552 })]
    [InlineData("vpoker_dbonus", new[] { 4, 48, 144, 36, 432, 3744, 5108, 10_200, 54_912, 123_552, 337_920 })]
    public void All_deals_fall_into_the_rows_as_often_as_is_known(string manager, int[] expected)
    {
        var rules = VideoPokerRules.Of(manager);
        var pack = rules.Pack.ToArray();
        var counts = new int[rules.Pays.Count];
        var hand = new Card[5];

        Deal(0, 0);
        Assert.Equal(expected, counts);

        void Deal(int place, int from)
        {
            if (place == hand.Length)
            {
                if (rules.RowOf(hand) is >= 0 and var row) counts[row]++;
                return;
            }
            for (var next = from; next < pack.Length; next++)
            {
                hand[place] = pack[next];
                Deal(place + 1, next + 1);
            }
        }
    }

    [Theory]
    [InlineData("vpoker_jacks", "0a 1a 23 35 07", 0)]
    [InlineData("vpoker_tens", "0a 1a 23 35 07", 1)]
    [InlineData("vpoker_tens", "09 19 23 35 07", 0)]
    [InlineData("vpoker_jacks", "0b 1b 2b 35 05", 9)]
    [InlineData("vpoker_tens", "0b 1b 2b 35 05", 6)]
    [InlineData("vpoker_american", "0e 12 23 34 05", 8)]
    [InlineData("vpoker_american", "0d 1e 22 33 04", 0)]
    [InlineData("vpoker_dbonus", "04 14 24 34 0e", 80)]
    [InlineData("vpoker_dbonus", "05 15 25 35 02", 50)]
    [InlineData("vpoker_dwild", "12 0b 0c 0d 0e", 25)]
    [InlineData("vpoker_jwild", "0a 0b 0c 0d 0e", 1000)]
    public void Each_variant_pays_by_its_own_table(string manager, string cards, int pays)
    {
        var rules = VideoPokerRules.Of(manager);
        var row = rules.RowOf([.. cards.Split(' ').Select(Card.Parse)]);
        Assert.Equal(pays, row == VideoPokerRules.NoRow ? 0 : rules.Pays[row].Times);
    }
}
