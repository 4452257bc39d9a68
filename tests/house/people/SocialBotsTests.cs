using core.net;
using house.bots;
using house.games.poker;
using house.games.poker.hands;
using house.web;

namespace tests.house.people;

public sealed class SocialBotsTests
{
    private readonly Room room = new();
    private readonly Room.Person ann;

    public SocialBotsTests()
    {
        room.Casino.Start(bots: 20);
        ann = room.Enter("Ann");
    }

    [Fact]
    public void One_asks_after_some_hands_together_and_then_writes_answers_and_sends_chips()
    {
        ann.Sit(room.Open(new TableRules { Name = "Primrose" }));
        ann.Whim = question => question.Kind == QuestionKind.Turn ? "FOLD" : null;
        room.Until(() => Heard("FRIEND_REQ_CREATED") > 0);
        var friend = ann.Heard.Single(message => message.command == "CA_MSG_FRIEND_REQ_CREATED").Field(2);
        Assert.True(ann.Account.HandsPlayed >= 8);

        ann.Ask("social", "ACCEPT_FRIEND_REQ|" + friend);
        room.Until(() => Heard("PRIVATE_CHAT_ACK") == 1);
        ann.Ask("social", $"PRIVATE_CHAT|{friend}|Hello!");
        room.Until(() => Heard("PRIVATE_CHAT_ACK") == 3);
        room.Wait(600);
        Assert.Equal((1, 1, true), (Heard("GIVE_FRIEND_MONEY_ACK"), Heard("FRIEND_REQ_CREATED"), room.Casino.Ledger.AddsUp));
    }

    [Fact]
    public void Most_accept_and_some_go_for_a_walk_without_keeping_a_chair()
    {
        foreach (var bot in room.Casino.Regulars.All) ann.Ask("social", "FRIEND_REQ|" + bot.Id);
        room.Wait(10);
        Assert.InRange(Heard("FRIEND_REQ_ACCEPTED"), 14, 19);
        Assert.Equal(20, Heard("FRIEND_REQ_ACCEPTED") + Heard("FRIEND_REQ_REJECTED"));

        room.Until(() => Heard("FRIEND_LOGGED_OUT") > 0);
        var walker = room.Casino.Accounts.Known(ann.Heard.First(message => message.command == "CA_MSG_FRIEND_LOGGED_OUT").Field(2)!);
        room.Wait(120);
        Assert.DoesNotContain(room.Casino.Games.Values, game => game.SeatOf(walker) != null);
        room.Until(() => room.Casino.People.Presence.IsOnline(walker));
        Assert.True(Heard("FRIEND_LOGGED_IN") > 0);
    }

    [Fact]
    public void They_write_Hungarian_to_who_plays_in_it()
    {
        Choose(ann, "language", "hu_HU");
        foreach (var bot in room.Casino.Regulars.All) ann.Ask("social", "FRIEND_REQ|" + bot.Id);
        room.Until(() => Heard("PRIVATE_CHAT_ACK") == 1);
        Assert.Equal(PrivateTalk.ToNewFriend(hungarian: true), LastLine().Field(6));

        ann.Ask("social", $"PRIVATE_CHAT|{LastLine().Field(2)}|ok");
        room.Until(() => Heard("PRIVATE_CHAT_ACK") == 3);
        Assert.Contains(LastLine().Field(6), PrivateTalk.Answers("ok", hungarian: true));

        InboundMessage LastLine() => ann.Heard.Last(message => message.command == "CA_MSG_PRIVATE_CHAT_ACK");
    }

    [Fact]
    public void Who_restricts_the_chat_reads_only_friends_and_the_own_lines()
    {
        var table = room.Open(new TableRules { Name = "Primrose" });
        var bob = room.Enter("Bob").Join(table);
        ann.Join(table);
        Choose(ann, "restrictChat", "True");
        bob.Ask("CHAT|from a stranger");
        ann.Ask("CHAT|my own");
        Assert.Equal("DISABLED", room.Casino.People.Chat.Objection(room.Casino.Regulars.All.First(), ann.Account));

        bob.Ask("social", "FRIEND_REQ|" + ann.Account.Id);
        ann.Ask("social", "ACCEPT_FRIEND_REQ|" + bob.Account.Id);
        bob.Ask("CHAT|from a friend");
        ann.Listen();
        Assert.Equal(["my own", "from a friend"], ann.Heard.Where(message => message.command == "CA_MSG_CHAT_ACK").Select(line => line.Field(4)));

        // Settings that mean nothing to the house, or unpack to more than it reads, are kept all the same.
        var endless = ClientSettings.Pack($$$"""{"":{"restrictChat":"True","x":"{{{new string('x', 100_000)}}}"}}""");
        foreach (var settings in new[] { "bm9uc2Vuc2U=", endless })
        {
            Assert.Equal("SET_CLIENT_CONFIG_ACK", ann.Ask("core", "SET_CLIENT_CONFIG|" + settings));
            Assert.Null(room.Casino.People.Chat.Objection(room.Casino.Regulars.All.First(), ann.Account));
        }
    }

    private static void Choose(Room.Person person, string key, string value) =>
        person.Ask("core", "SET_CLIENT_CONFIG|" + ClientSettings.Pack(new Record { [""] = new Record { [key] = value } }.ToJson()));

    private int Heard(string command) => ann.Heard.Count(message => message.command == Wire.Prefix + command);
}
