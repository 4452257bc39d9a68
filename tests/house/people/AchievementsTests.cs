using house.games.poker;
using house.games.poker.hands;
using house.people;

namespace tests.house.people;

public sealed class AchievementsTests
{
    [Theory]
    [InlineData(true, true, 6, 0, 2, 1, "FULL_HOUSE")]
    [InlineData(true, false, 6, 0, 49, 2, "")]
    [InlineData(true, true, 7, 1, 50, 3, "FOUR_A_KIND LUCKY_STREAK NO_FISH_NO_MORE")]
    [InlineData(true, true, 8, 2, 100, 4, "STRAIGHT_FLUSH NO_FISH_NO_MORE GRINDER HEAD_HUNTER")]
    [InlineData(true, true, 9, 3, 500, 5, "ROYAL_FLUSH POKER_DOZER NO_FISH_NO_MORE GRINDER MILLIONAIRE HEAD_HUNTER MERCENARY")]
    [InlineData(false, true, 7, 0, 0, 0, "BAD_BEAT_POKER")]
    [InlineData(false, true, 6, 0, 0, 0, "")]
    public void A_hand_makes_its_feats(bool won, bool shown, int category, int knockedOut, int blinds, int streak, string feats)
    {
        var made = PokerFeats.In(new HandResult(won, AtShowdown: true, shown, category, knockedOut), blinds, streak).ToList();
        Assert.Equal(feats, string.Join(' ', made));
        Assert.All(made, feat => Assert.Contains(feat, AchievementCatalogue.Feats));
    }

    [Fact]
    public void An_all_in_counts_for_statistics_and_its_feats_come_one_after_the_other()
    {
        var room = new Room();
        var table = room.Open(new TableRules { Name = "Primrose" });
        var people = Enumerable.Range(0, 3).Select(chair => room.Enter($"Person{chair}").Sit(table, chair)).ToList();
        table.NextCards = [.. "0e 1e 2e 0d 1d 27 33 02 14 05 16".Split(' ').Select(Card.Parse)];
        foreach (var person in people)
            person.Whim = question => question.Kind == QuestionKind.Turn ? $"BET|{Wire.Text(person.Seat.Chips)}" : null;
        room.Until(() => people[0].Account.Tallies.Count > 0);

        var winner = people.Single(person => person.Account.Feats.Count > 0);
        Assert.Equal(["FULL_HOUSE", "NO_FISH_NO_MORE", "GRINDER", "HEAD_HUNTER"], winner.Account.Feats.Keys);
        foreach (var person in people)
        {
            var tally = Tally.Of(person.Account, [table.Manager]);
            Assert.Equal(person == winner ? (1, 100m, 100m, 3m) : (1, 0, 0, 0), (tally.Rounds, tally.Efficiency, tally.Strength, tally.WinRatio));
        }
        room.Wait(1);
        Assert.Single(winner.Heard, message => message.command == "CA_MSG_FEED");
        room.Wait(20);
        Assert.Equal(4, people.Sum(person => person.Heard.Count(message => message.command == "CA_MSG_FEED")));
    }
}
