using core.state;

namespace tests.house.games;

/// <summary>What happens to a player is told once, whatever the connection did at that moment.</summary>
public sealed class NewsTests : IDisposable
{
    private static readonly string[] Told =
        ["GIVE_FRIEND_MONEY_ACK", "PRIVATE_CHAT_ACK One", "PRIVATE_CHAT_ACK Two", "JACKPOT_HIT", "RANDOM_GIFT", "TOURNAMENT_WINNERS", "FEED"];

    private readonly string folder = Directory.CreateTempSubdirectory("news").FullName;
    private readonly Room room;
    private readonly Room.Person ann, bob;

    public NewsTests()
    {
        room = Open();
        ann = room.Enter("Ann");
        bob = room.Enter("Bob");
        room.Casino.Ledger.GiveVipDays(ann.Account, 1, Reason.Operator);
        room.Casino.People.Friendships.Ask(ann.Account, bob.Account);
        room.Casino.People.Friendships.Accept(bob.Account, ann.Account);
        bob.Ask("casino_tour", "REGISTER_PLAYER|slot_cup");
    }

    public enum Return { ToTheSession, WithALogin, ToAnotherRunOfTheHouse }

    [Theory]
    [InlineData(Return.ToTheSession)]
    [InlineData(Return.WithALogin)]
    [InlineData(Return.ToAnotherRunOfTheHouse)]
    public void Who_could_not_hear_the_house_is_told_all_of_it_in_order_upon_coming_back(Return way)
    {
        // Only the way back is dead: the house goes on hearing the client's polls.
        room.Reception.Operator.Run("as Bob mute 60");
        TellBobEverything();
        room.Wait(50);
        bob.Ask("core", "PING|1");
        Assert.Empty(News(bob));

        var later = way == Return.ToAnotherRunOfTheHouse ? Reopen() : room;
        var back = way == Return.ToTheSession ? later.ComeBack(bob) : later.Enter(later.Casino.Accounts.Find("Bob")!);
        AskWhatWasMissed(later, back);
        Assert.Equal(Told, News(back));

        var again = later.ComeBack(back);
        AskWhatWasMissed(later, again);
        Assert.Empty(News(again));
    }

    [Fact]
    public void What_a_player_has_heard_is_not_told_again()
    {
        TellBobEverything();
        room.Wait(1);
        Assert.Equal(Told, News(bob));

        var back = room.ComeBack(bob);
        AskWhatWasMissed(room, back);
        Assert.Empty(News(back));
    }

    [Fact]
    public void Of_what_a_client_never_confirms_the_newest_hundred_are_kept()
    {
        room.Reception.Operator.Run("as Bob mute 60");
        for (var line = 1; line <= 250; line++) room.Casino.News.Tell(bob.Account, Wire.Pipe("social", "PRIVATE_CHAT_ACK", "", "", "", "", line));

        var back = room.ComeBack(bob);
        AskWhatWasMissed(room, back);
        Assert.Equal(Enumerable.Range(151, 100).Select(line => $"PRIVATE_CHAT_ACK {line}"), News(back));
    }

    [Fact]
    public void Lines_that_nobody_reads_are_turned_down_before_they_push_other_news_out()
    {
        room.Reception.Operator.Run("as Bob mute 60");
        TellBobEverything();
        room.Wait(1);
        var answers = Enumerable.Range(0, 200).Select(_ => ann.Ask("social", $"PRIVATE_CHAT|{bob.Account.Id}|Read this")).ToList();
        Assert.StartsWith("PRIVATE_CHAT_REJ|OFFLINE", answers[^1]);

        var back = room.ComeBack(bob);
        AskWhatWasMissed(room, back);
        Assert.Equal(Told, News(back).Take(Told.Length));
        Assert.StartsWith("PRIVATE_CHAT_ACK", ann.Ask("social", $"PRIVATE_CHAT|{bob.Account.Id}|And this"));
    }

    [Fact]
    public void A_line_to_somebody_whose_connection_has_just_broken_is_taken_as_long_as_the_place_is_kept()
    {
        room.Casino.Drop(room.Casino.GuestOf(bob.Account)!);
        Assert.StartsWith("PRIVATE_CHAT_ACK", ann.Ask("social", $"PRIVATE_CHAT|{bob.Account.Id}|One"));
        var back = room.ComeBack(bob);
        // It doesn't overtake the one that was missed.
        ann.Ask("social", $"PRIVATE_CHAT|{bob.Account.Id}|Two");
        AskWhatWasMissed(room, back);
        Assert.Equal(["PRIVATE_CHAT_ACK One", "PRIVATE_CHAT_ACK Two"], News(back));

        room.Casino.Drop(room.Casino.GuestOf(bob.Account)!);
        room.Wait(61);
        Assert.StartsWith("PRIVATE_CHAT_REJ|OFFLINE", ann.Ask("social", $"PRIVATE_CHAT|{bob.Account.Id}|Three"));
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private static void AskWhatWasMissed(Room room, Room.Person person)
    {
        person.Ask("core", "LIST_ACTIVE_GAMES");
        room.Wait(0);
    }

    private static IEnumerable<string> News(Room.Person person)
    {
        person.Listen();
        return person.Heard.Select(message => $"{message.command![Wire.Prefix.Length..]} {message.Field(6)}".Trim())
            .Where(news => Told.Any(told => news.StartsWith(told.Split(' ')[0], StringComparison.Ordinal)))
            .Select(news => news.StartsWith("PRIVATE", StringComparison.Ordinal) ? news : news.Split(' ')[0]);
    }

    private Room Open()
    {
        var house = new Room(accountsFile: Path.Combine(folder, "accounts.json"));
        house.Casino.Start(bots: 0);
        return house;
    }

    private Room Reopen()
    {
        room.Casino.Flush();
        return Open();
    }

    private void TellBobEverything()
    {
        ann.Ask("social", $"GIVE_FRIEND_MONEY|{bob.Account.Id}|500");
        foreach (var line in (string[])["One", "Two"]) ann.Ask("social", $"PRIVATE_CHAT|{bob.Account.Id}|{line}");
        room.Casino.Jackpots.Hit(GameManager.JACKPOT_GROUP_SLOT, bob.Account);
        room.Casino.Shop.Presents.Give(bob.Account, "chip", 1000);
        room.Reception.Operator.Run("as Bob tour end");
        room.Casino.People.Achievements.Placed(bob.Account, 1);
    }
}
