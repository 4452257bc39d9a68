using house.games.poker;

namespace tests.house.people;

public sealed class FriendsTests
{
    private readonly Room room = new();
    private readonly Room.Person bob, eve;
    private Room.Person ann;

    public FriendsTests()
    {
        ann = room.Enter("Ann");
        bob = room.Enter("Bob");
        eve = room.Enter("Eve");
    }

    [Fact]
    public void Only_the_one_who_was_asked_can_accept_and_only_friends_get_chips()
    {
        Assert.Equal("FRIEND_REQ_REJ|SELF", To(ann, "FRIEND_REQ", ann));
        Assert.StartsWith("FRIEND_REQ_ACK", To(ann, "FRIEND_REQ", bob));
        Assert.Equal("FRIEND_REQ_REJ|ALREADY", To(bob, "FRIEND_REQ", ann));
        Assert.Equal("ACCEPT_FRIEND_REQ_REJ|NO_REQUEST", To(ann, "ACCEPT_FRIEND_REQ", bob));
        Assert.Equal("ACCEPT_FRIEND_REQ_REJ|NO_REQUEST", To(eve, "ACCEPT_FRIEND_REQ", ann));
        Assert.Equal("GIVE_FRIEND_MONEY_REJ|NOT_FRIENDS", To(ann, "GIVE_FRIEND_MONEY", bob, "|500"));

        To(bob, "ACCEPT_FRIEND_REQ", ann);
        Assert.Equal("GIVE_FRIEND_MONEY_REJ|BALANCE", To(ann, "GIVE_FRIEND_MONEY", bob, "|10001"));
        Assert.Equal("GIVE_FRIEND_MONEY_REJ|AMOUNT", To(ann, "GIVE_FRIEND_MONEY", bob, "|0"));
        Assert.EndsWith($"|{bob.Account.Id}|0|0|500", To(ann, "GIVE_FRIEND_MONEY", bob, "|500"));
        Assert.Equal((9500, 10_500, true), (ann.Account.Balance, bob.Account.Balance, room.Casino.Ledger.AddsUp));
    }

    [Fact]
    public void Friends_alone_hear_where_somebody_sits_and_come_to_a_table_for_friends()
    {
        To(ann, "FRIEND_REQ", bob);
        To(bob, "ACCEPT_FRIEND_REQ", ann);
        var table = room.Open(new TableRules { Name = "Ours", Privacy = "friends_only", Creator = ann.Account.Id });
        ann.Sit(table);
        Assert.Contains("PLAYERS_NOT_FRIENDS", eve.Ask(Room.Lobby, "CHOOSE_GAME|" + table.Instance));
        Assert.StartsWith("CHOOSE_GAME_ACK", bob.Ask(Room.Lobby, "CHOOSE_GAME|" + table.Instance));
        ann.Ask("auth", "LOGOUT");
        Assert.Equal(["CA_MSG_FRIEND_CHOSEN_CHAIR", "CA_MSG_FRIEND_LEFT_CHAIR", "CA_MSG_FRIEND_LOGGED_OUT"], News(bob).Skip(1));
        Assert.Empty(News(eve));
    }

    [Fact]
    public void Whoever_closes_the_game_has_soon_left_and_a_short_cut_is_no_news()
    {
        To(ann, "FRIEND_REQ", bob);
        To(bob, "ACCEPT_FRIEND_REQ", ann);
        Leave(9);
        ann = room.ComeBack(ann);
        room.Wait(70);
        Assert.Empty(News(bob).Skip(1));

        Leave(11);
        Assert.Equal(["CA_MSG_FRIEND_LOGGED_OUT"], News(bob).Skip(1));
        ann = room.ComeBack(ann);
        Leave(70);
        Assert.Equal(["CA_MSG_FRIEND_LOGGED_OUT", "CA_MSG_FRIEND_LOGGED_IN", "CA_MSG_FRIEND_LOGGED_OUT"], News(bob).Skip(1));

        void Leave(double seconds)
        {
            room.Casino.Drop(room.Casino.GuestOf(ann.Account)!);
            room.Wait(seconds);
        }
    }

    [Fact]
    public void Of_equal_friends_both_read_that_the_same_one_is_first()
    {
        To(ann, "FRIEND_REQ", bob);
        To(bob, "ACCEPT_FRIEND_REQ", ann);
        foreach (var list in new[] { "BALANCE", "GAME" })
            foreach (var reader in new[] { ann, bob })
            {
                reader.Ask("social", $"GET_FRIEND_{list}_HISCORE{(list == "GAME" ? "|" + Room.Lobby : "")}");
                var rows = reader.Heard[^1].Json.List($"friend_{list.ToLowerInvariant()}_hiscore");
                Assert.Equal(["Ann", "Bob"], rows.Select(row => ((IReadOnlyList<object?>)row!)[1]));
                reader.Ask("social", $"GET_PLAYER_PROFILE|{bob.Account.Id}");
                Assert.Equal(2, reader.Heard[^1].Json.Nested("balance_hiscore_rank")!.Integer("friends"));
            }
    }

    [Fact]
    public void Notes_addresses_and_lines_reach_nobody_else()
    {
        ann.Ask("player", "SET_CONTACT_DATA|Ann|HU|Eger|3300|Secret street|ann@example.org");
        ann.Ask("player", $"SET_PLAYER_COMMENT|{bob.Account.Id}|U2VjcmV0|3");
        Assert.Contains("Secret street", ProfileFor(ann, ann));
        Assert.Contains("U2VjcmV0", ProfileFor(ann, bob));
        Assert.DoesNotMatch("Secret|U2VjcmV0|example", ProfileFor(bob, ann) + ProfileFor(bob, bob) + ProfileFor(eve, bob));
        Assert.EndsWith("||0|0", eve.Ask("player", $"GET_PLAYER_COMMENT|{bob.Account.Id}"));

        Assert.StartsWith("PRIVATE_CHAT_REJ|SUBSCRIPTION_EXPIRED", To(ann, "PRIVATE_CHAT", bob, "|Psst"));
        Assert.Equal("SUBSCRIBE_FROM_XP_REJ|BALANCE", ann.Ask("player", "SUBSCRIBE_FROM_XP|6"));
        Assert.Equal("SUBSCRIBE_FROM_XP_ACK", ann.Ask("player", "SUBSCRIBE_FROM_XP|5"));
        Assert.Equal(0, ann.Account.Points);
        Assert.StartsWith("PRIVATE_CHAT_ACK", To(ann, "PRIVATE_CHAT", bob, "|Psst"));
        Assert.StartsWith("PRIVATE_CHAT_ACK", To(bob, "PRIVATE_CHAT", ann, "|Yes?"));
        bob.Ask("social", "PRIVATE_CHAT_ENABLE|0");
        Assert.StartsWith("PRIVATE_CHAT_REJ|DISABLED", To(ann, "PRIVATE_CHAT", bob, "|Psst"));
        Assert.StartsWith("PRIVATE_CHAT_ACK", To(bob, "PRIVATE_CHAT", ann, "|One thing"));
        Assert.StartsWith("PRIVATE_CHAT_ACK", To(ann, "PRIVATE_CHAT", bob, "|Yes?"));
        eve.Listen();
        Assert.DoesNotContain(eve.Heard, message => message.command!.Contains("PRIVATE_CHAT"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_note_and_a_muting_are_seen_at_the_table_whoever_sat_down_first(bool others)
    {
        var table = room.Open(new TableRules { Name = "Ours" });
        ann.Ask("player", $"SET_PLAYER_COMMENT|{bob.Account.Id}|U2VjcmV0|3");
        ann.Ask("social", $"CHAT_MUTE_PLAYER|1|{eve.Account.Id}");
        foreach (var person in others ? new[] { bob, eve, ann } : [ann, bob, eve]) person.Sit(table);

        ann.Listen();

        Assert.Equal([$"{bob.Account.Id}|U2VjcmV0|3|0", $"{eve.Account.Id}||0|1"],
            ann.Heard.Where(message => message.manager == table.Instance && message.command == "CA_MSG_GET_PLAYER_COMMENT_ACK")
                .Select(message => string.Join('|', message.Fields.Skip(2))));
        Assert.DoesNotContain(bob.Heard, message => message.command == "CA_MSG_GET_PLAYER_COMMENT_ACK");
    }

    [Fact]
    public void Whoever_comes_back_to_a_table_hears_again_who_has_muted_them()
    {
        var table = room.Open(new TableRules { Name = "Ours" });
        ann.Ask("social", $"CHAT_MUTE_PLAYER|1|{eve.Account.Id}");
        ann.Sit(table);
        foreach (var enter in new Func<Room.Person>[] { () => eve, () => room.Enter(eve.Account) })
        {
            var visit = enter().Join(table);
            visit.Ask("CHAT|Hello");
            Assert.Contains(visit.Heard, message => message.command == "CA_MSG_CHAT_ACK_MUTED");
        }
    }

    [Fact]
    public void A_name_is_chosen_once_and_nobody_takes_the_old_one()
    {
        Assert.Equal("SET_DISPLAY_NAME_REJ|0|USED", ann.Ask("social", "SET_DISPLAY_NAME|BOB"));
        Assert.Equal("SET_DISPLAY_NAME_REJ|0|INVALID|CHARS", ann.Ask("social", "SET_DISPLAY_NAME|<b>Ann"));
        Assert.Equal("SET_DISPLAY_NAME_ACK", ann.Ask("social", "SET_DISPLAY_NAME|Annabel"));
        Assert.Equal("SET_DISPLAY_NAME_REJ|0|ALREADY", ann.Ask("social", "SET_DISPLAY_NAME|Anna"));
        Assert.Equal("SET_DISPLAY_NAME_REJ|0|USED", eve.Ask("social", "SET_DISPLAY_NAME|Ann"));
    }

    private static string To(Room.Person person, string command, Room.Person other, string more = "") =>
        person.Ask("social", $"{command}|{other.Account.Id}{more}");

    private static string ProfileFor(Room.Person viewer, Room.Person player)
    {
        To(viewer, "GET_PLAYER_PROFILE", player);
        return ((Record)viewer.Heard[^1].data!).ToJson();
    }

    private static IEnumerable<string> News(Room.Person person)
    {
        person.Listen();
        return person.Heard.Select(message => message.command!).Where(command => command.StartsWith("CA_MSG_FRIEND_"));
    }
}
