/*
 * Fills a running house with accounts, gifts, tallies and a tournament whose names and sums strain
 * the width of the client's windows. MoveIn comes first, before the login, and makes the regulars
 * rich and long-named. OpenTable draws its nine guests from the same regulars, so it builds on
 * what MoveIn has done to them.
 */
using house.accounts;
using house.games;
using house.games.poker;
using house.games.tournaments;
using house.people;
using house.shop;

namespace tests.play.doors;

/// <summary>
/// Somebody who has played here for months, among others who have, too: with much of everything, long names and large sums.
/// </summary>
internal static class Veteran
{
    public const string Name = "SzentgyorgyvolgyiKleopatra1978", Password = "Bluebell7", TableName = "Szentgyörgyvölgyi Kleopátra vendégei";

    private const int Friends = 40, LongestName = 30;
    private const decimal Fortune = 123_456_789_012;

    /// <summary>Furnishes a new house before the veteran logs in.</summary>
    public static Account MoveIn(Casino casino)
    {
        var own = casino.OpenAccount(Name, Passwords.Hash(Password), Fortune);
        casino.Ledger.GivePoints(own, 9_876_543, Reason.Opening);
        casino.Ledger.GiveVipDays(own, 365, Reason.Opening);
        // The order by id settles the roles: the first 40 become friends, the next five ask for
        // friendship.
        var others = casino.Regulars.All.OrderBy(player => player.Id).ToList();
        foreach (var player in others)
        {
            casino.Ledger.Give(player, Fortune, Reason.Opening);
            // The suffix has 25 characters, so a five-letter name fills the 30 exactly and a
            // longer one loses its end. The gifts below take their senders' names from here, so
            // renaming must come first.
            casino.Accounts.Rename(player, string.Concat($"{player.Name} Konstantinápolyi Ottokár".Take(LongestName)));
        }
        foreach (var friend in others.Take(Friends))
        {
            casino.People.Friendships.Ask(friend, own);
            casino.People.Friendships.Accept(own, friend);
            // Six repeats of 38 characters make 228, enough for the cut at 200; five would make
            // 190 and the range would throw.
            own.Notes[friend.Id] = new Note(string.Concat(Enumerable.Repeat("Raises with nothing, folds with aces. ", 6))[..200], 3);
        }
        // Nobody accepts these, so five requests stay open.
        foreach (var asker in others.Skip(Friends).Take(5)) casino.People.Friendships.Ask(asker, own);
        // Takes one gift of each kind, each a day older than the last, from two neighbouring
        // regulars; there must be more regulars than kinds of gifts.
        foreach (var (number, gift) in Gift.All.Index())
            own.Belongings.Gifts.Add(new OwnGift(1000 + number, gift.Name, $"{others[number].Name}, {others[number + 1].Name}", casino.Now.AddDays(-number), gift.Hands));
        own.Belongings.ShownGift = own.Belongings.Gifts[0].Id;
        foreach (var player in others.Append(own))
            foreach (var manager in (string[])[TableRules.Holdem, TableRules.Omaha])
                player.Tallies[manager] = new Tally(123_456, 23_456, 12_345, 9_876, 1_234_567, 2_345_678);
        foreach (var feat in AchievementCatalogue.Feats) own.Feats[feat.Key] = feat.Value.Levels[^1];

        casino.Tournaments.Announce(TournamentList.Final with
        {
            Name = new(TableName, TableName),
            Guaranteed = 98_765_432_100,
            Stake = 12_500_000,
            HouseFee = 1_250_000,
        });
        return own;
    }

    /// <summary>Opens a table at which nine others play for large stakes.</summary>
    public static PokerTable OpenTable(Casino casino)
    {
        // Ten seats for nine guests leave one chair, which the walk gives to the veteran.
        var table = casino.Open(new PokerTable(casino, new TableRules { Name = TableName, Seats = 10, SmallBlind = 5_000_000 }));
        // Those who sit at the fewest games come first.
        foreach (var guest in casino.Regulars.All.OrderBy(guest => casino.Games.Values.Count(game => game.SeatOf(guest) != null)).Take(9))
        {
            table.TakeChair(guest, -1);
            table.BuyIn(guest, table.GreatestBuyIn);
            table.SitIn(guest);
        }
        return table;
    }
}
