/*
 * Checks what messages about friends, profiles, chat, notes, gifts and high scores do to the
 * client, with the test in the role of the server. Messages go in through server.Says, mostly by
 * way of the small helpers at the end, and the results are read from Player, Global and
 * GameManager. Two lists made before the tests run record the events of Player and of Global, and
 * server.Sent gives the requests since it was last read. The id set in the constructor decides
 * which profile counts as the player's own.
 */
using core.models;
using core.models.players;
using core.models.profiles;
using core.runtime;
using core.runtime.utils;
using core.state;
using core.state.alerts;

namespace tests.core.messages;

public class SocialMessageTests
{
    /// <summary>
    /// Two different ids of 32 characters, one for the player and one for somebody else.
    /// </summary>
    private const string Me = "0123456789abcdef0123456789abcdef";
    private const string Jay = "fedcba9876543210fedcba9876543210";

    private readonly Connected server = new();
    private readonly Events players = new(typeof(Player));
    private readonly Events notices = new(typeof(Global));

    /// <summary>
    /// Has to be set before any message, since sender, receiver and profile ids are compared with
    /// it.
    /// </summary>
    public SocialMessageTests() => Player.self.id = Me;

    [Fact]
    public void The_friends_list_is_made_anew()
    {
        // The comment travels in Base64 and must come out as plain text, and chat_mute shows both
        // on the note and on the profile. The space between the last two braces is needed: in a $$
        // raw string two closing braces in a row would not be read as content.
        Friends($$"""
            {"hashed_id":"{{Jay}}","display_name":"Jay","online":"1","since":"2026-05-01","games":[{"iname":"g"}],
             "player_comment":{"comment":"{{Base64.encode("nice")}}","color":"3","chat_mute":"1"} }
            """);
        var jay = Player.getProfile(Jay)!;
        Assert.True(jay is { is_friend: true, is_online: true, is_muted: true, color_note: { note: "nice", color: 3, muted: true } });
        // An empty list ends the friendship on the same profile object, so code that holds on to
        // it sees the change.
        Friends("");
        Assert.False(jay.is_friend);
        // The first list raises three events and the empty one just the refresh.
        Assert.Equal(["FRIEND_ADD", "UPDATE_PROFILE", "FRIENDS_REFRESH", "FRIENDS_REFRESH"], players.Names);

        // Text in place of the list is refused without a further event, so the count stays at
        // four.
        Json("LIST_FRIENDS_ACK", "\"friends\":\"broken\"");
        Assert.Equal(4, players.Count);
    }

    /// <summary>
    /// The friends list brings the mute with an empty comment, and the profile that follows says
    /// nothing of a note. What is missing there must not be taken as "not muted".
    /// </summary>
    [Fact]
    public void A_muted_friend_stays_muted_when_the_profile_comes_without_the_note()
    {
        Friends($$"""{"hashed_id":"{{Jay}}","since":"2026-05-01","games":[],"player_comment":{"comment":"","color":"3","chat_mute":"1"} }""");
        Profile(Jay, "Jay", "");
        Assert.True(Player.getProfile(Jay) is { is_muted: true, color_note.muted: true });
    }

    [Fact]
    public void Friends_sit_down_and_leave()
    {
        Friends($$"""{"hashed_id":"{{Jay}}","since":"2026-05-01","games":[]}""");
        // The same seat is told twice. That raises two events but leaves one game on the profile,
        // as Single below requires.
        for (var i = 0; i < 2; i++)
            server.Says($"@social|CA_MSG_FRIEND_CHOSEN_CHAIR|g-1|Table|public|{Jay}|Jay|4");
        server.Says($"@social|CA_MSG_FRIEND_LEFT_CHAIR|g-1|Table|{Jay}|Jay");
        // Somebody without a known profile leaves: the event is still raised and nothing fails.
        server.Says("@social|CA_MSG_FRIEND_LEFT_CHAIR|g-1|Table|stranger|Who");
        // The entry is still on the profile after the message about leaving, with state 4 from the
        // seat message.
        Assert.Equal(("g-1", 4, "plain"),
            (Player.getProfile(Jay)!.games.Single().iname, Player.getProfile(Jay)!.games[0].player_state, Player.getProfile(Jay)!.games[0].type));
        Assert.Equal(["FRIEND_GAME_ADDED", "FRIEND_GAME_ADDED", "FRIEND_GAME_LEFT", "FRIEND_GAME_LEFT"], notices.Names);
    }

    /// <summary>
    /// The answers name just the player and not the note, so they can only be told apart by their
    /// order. The second one must neither bring back "old" nor log anything.
    /// </summary>
    [Fact]
    public void Of_two_notes_saved_in_a_row_the_newer_one_stays()
    {
        var (log, errors) = (CoreLog.Sink, new List<string>());
        // The sink is shared by the whole process, so the former one is kept and put back before
        // the assertions, where a failure would otherwise leave this one in place.
        CoreLog.Sink = (_, text, _) => errors.Add(text);
        Player.setProfile(new PublicProfile { id = Jay });
        Player.setColorNote(Jay, "old", 1, false);
        Player.setColorNote(Jay, "new", 2, false);
        for (var answer = 0; answer < 2; answer++) server.Says("@player|CA_MSG_SET_PLAYER_COMMENT_ACK|" + Jay);
        CoreLog.Sink = log;
        Assert.Equal("new", Player.getProfile(Jay)!.color_note!.note);
        Assert.Empty(errors);
    }

    [Fact]
    public void A_strangers_request_waits_for_the_profile()
    {
        server.Says($"@social|CA_MSG_FRIEND_REQ_CREATED|{Jay}");
        // Jay is unknown, and a request is shown with a name, so the profile is fetched first and
        // the list stays empty until then.
        Assert.Equal([$"@social|GET_PLAYER_PROFILE|{Jay}"], server.Sent);
        Assert.Empty(Player.friend_requests);
        Profile(Jay, "Jay", "");
        Assert.True(Player.friend_requests.Single() is { name: "Jay", initiated_by_me: false });
        // The profile is stored before the request is announced, so a listener can already look it
        // up.
        Assert.Equal(["UPDATE_PROFILE", "FRIEND_REQUEST_ADDED"], players.Names);
        Assert.Equal(["FRIEND_REQ_CREATED"], notices.Names);

        server.Says($"@social|CA_MSG_ACCEPT_FRIEND_REQ_ACK|{Jay}");
        Assert.Empty(Player.friend_requests);
        Assert.True(Player.getProfile(Jay)!.is_friend);
        // This is the answer to a request of the player's own, which is why initiated_by_me is
        // true here and false above.
        server.Says($"@social|CA_MSG_FRIEND_REQ_ACK|{Jay}");
        Assert.True(Player.friend_requests.Single().initiated_by_me);
        server.Says($"@social|CA_MSG_FRIEND_REQ_REJECTED|{Jay}|Jay");
        Assert.Equal("FRIENDSHIP_REJECTED", notices.Names.Last());

        // Since then Jay has taken another name.
        server.Says($"@social|CA_MSG_FRIEND_REQ_CREATED|{Jay}");
        // The stored profile still says "Jay" when the request comes. The name has to be taken
        // from the profile that arrives after it.
        Profile(Jay, "Magpie", "");
        Assert.Equal("Magpie", Player.friend_requests.Single().name);
    }

    [Fact]
    public void A_request_is_remembered_by_id_whatever_profile_answers_first()
    {
        var other = new string('o', 32);
        server.Says($"@social|CA_MSG_FRIEND_REQ_CREATED|{other}");
        server.Says($"@social|CA_MSG_FRIEND_REQ_CREATED|{Jay}");
        // The refusal does not say whose profile is missing, so it must not cost either waiting
        // request its place.
        server.Says("@social|CA_MSG_GET_PLAYER_PROFILE_REJ|UNKNOWN");
        // The player's own profile is no answer to a waiting request and must not be taken for
        // one.
        Profile(Me, "Me", "");
        Profile(Jay, "Jay", "");
        // A second copy of the profile must not add the request again; Single would throw on two
        // entries.
        Profile(Jay, "Jay", "");
        Assert.Equal(Jay, Player.friend_requests.Single().id);

        // One that is taken back before its profile comes never shows.
        server.Says($"@social|CA_MSG_FRIEND_REQ_DELETED|{other}");
        // The request was withdrawn while it waited, so this late profile adds nothing and Jay's
        // stays the only one.
        Profile(other, "Other", "");
        Assert.Single(Player.friend_requests);
    }

    [Fact]
    public void Chips_received_are_announced_and_the_balance_asked_for()
    {
        // The fields are the sender's id, name and picture, then the receiver's id, two empty ones
        // and the amount. As the receiver is the player, the new balance is asked for.
        server.Says($"@social|CA_MSG_GIVE_FRIEND_MONEY_ACK|{Jay}|Jay|url|{Me}|||250.5");
        Assert.Equal(["@cashier|GET_BALANCE"], server.Sent);
        Assert.Equal($$"""{"id":"{{Jay}}","name":"Jay","avatar_url":"url","amount":250.5}""", notices.Data!.ToJson());
        // Now the player is the sender, and the own profile is requested instead of the balance.
        // FRIEND_MONEY is raised in both directions.
        server.Says($"@social|CA_MSG_GIVE_FRIEND_MONEY_ACK|{Me}|Me|url|{Jay}|||10");
        Assert.Equal([$"@social|GET_PLAYER_PROFILE|{Me}"], server.Sent);
        Assert.Equal(["FRIEND_MONEY", "FRIEND_MONEY"], players.Names);
    }

    /// <summary>
    /// Repeats are known by their number and not by their text: 7 and 8 both say "One" and both
    /// count, but the second 8 does not.
    /// </summary>
    [Fact]
    public void News_is_heard_once_and_answered_whenever_it_comes()
    {
        Hear(7, "One");
        Hear(8, "One");
        Hear(8, "One");
        Assert.Equal(["CHAT_RECEIVED", "CHAT_RECEIVED"], players.Names);
        // A repeat is acknowledged as well, although it is not heard again.
        Assert.Equal(["@core|PING|7", "@core|PING|8", "@core|PING|8"], server.Sent);

        // What came as the player left is told again at the next login.
        Player.onSelfGone();
        // Number 8 was heard before, but onSelfGone has cleared that memory, so the chat is raised
        // once more.
        Hear(8, "One");
        Assert.Equal(["SELF_GONE", "CHAT_RECEIVED"], players.Names.Skip(2));

        // The JSON message wraps a complete pipe message in its text, which is then handled as if
        // it had come by itself.
        void Hear(int number, string line) => server.Says(new Record
        {
            ["__mod"] = "core",
            ["__cmd"] = "CA_MSG_NEWS",
            ["number"] = number,
            ["text"] = $"@social|CA_MSG_PRIVATE_CHAT_ACK|{Jay}|Jay|{Me}|Me|{line}",
        }.ToJson());
    }

    /// <summary>
    /// Since the id is the player's own, the values go to the account too, and changes of points
    /// and picture get events of their own after UPDATE_PROFILE.
    /// </summary>
    [Fact]
    public void The_own_profile_fills_the_account()
    {
        Profile(Me, "Me",
            ",\"xp\":\"77\",\"contact\":{\"city\":\"Vác\"},\"login_info\":{\"platform\":\"android\",\"since\":\"2026-05-01 10:00:00\"},"
            + "\"avatar_url\":\"me.png\"");
        Assert.Equal((77u, "Vác", "android", "me.png"), (Player.self.xp, Player.self.contact!.city, Player.self.platform, Player.self.avatar_url));
        Assert.Equal(["UPDATE_PROFILE", "SELF_UPDATE_XP", "SELF_UPDATE_AVATAR"], players.Names);
    }

    /// <summary>
    /// The reason decides how the remaining fields are read. BANNED takes four of them and the name
    /// at the end, passing over 7, 8 and 9, while MUTED takes an id and a name. The limit of 20 is
    /// kept for TOO_LONG and dropped for USED. The last command gives OFFLINE whatever its field
    /// says.
    /// </summary>
    [Theory]
    [InlineData("PRIVATE_CHAT_REJ|BANNED|t|n|u|r|7|8|9|Jay",
        """{"reason":"BANNED","type":"t","now":"n","chat_ban_until_date":"u","chat_ban_reason":"r","name":"Jay"}""")]
    [InlineData("PRIVATE_CHAT_REJ|MUTED|||id|Jay", """{"reason":"MUTED","id":"id","name":"Jay"}""")]
    [InlineData("SET_DISPLAY_NAME_REJ||TOO_LONG|20", """{"reason":"TOO_LONG","max_len":"20"}""")]
    [InlineData("SET_DISPLAY_NAME_REJ||USED|20", """{"reason":"USED"}""")]
    [InlineData("CHAT_MUTE_PLAYER_REJ|x", """{"reason":"OFFLINE"}""")]
    public void Refusals_become_alerts(string message, string values)
    {
        var alerts = new Events(typeof(Alert));
        server.Says("@social|CA_MSG_" + message);
        Assert.Equal(values, alerts.Data!.Nested("text_values")!.ToJson());
    }

    [Fact]
    public void High_scores_are_ranked_as_they_come()
    {
        // The second row stops after the name, yet it must be listed all the same, with rank 2.
        // Ranks are the positions in the message counted from 1.
        Json("GET_GLOBAL_GAME_HISCORE_ACK",
            "\"type\":\"2\",\"game\":[\"g\"],\"global_game_hiscore\":[[\"a\",\"A\",\"5\",\"0.5\",\"1\",\"2\",\"1\",\"u\"],[\"b\",\"B\"]]");
        Json("GET_GLOBAL_BALANCE_HISCORE_ACK", "\"global_balance_hiscore\":[[\"a\",\"A\",\"900\",\"0\",\"u\"]]");
        Assert.Equal("""{"id":"a","name":"A","rounds":5,"win_ratio":0.5,"strength":1,"efficiency":2,"subscribed":true,"avatar_url":"u","rank":1}""",
            Global.game_highscore[0].ToJson());
        // The global list uses the same key "rounds" for its third column, which here holds the
        // balance of 900.
        Assert.Equal((2, 900d), (Global.game_highscore[1]["rank"], Global.global_higscore[0]["rounds"]));
        Assert.Equal(["GAME_HIGHSCORE", "GLOBAL_HIGHSCORE"], notices.Names);
        Assert.Equal(2, ((Record)notices[0].data!)["order_index"]);
    }

    [Fact]
    public void A_note_of_the_server_reaches_the_profile_and_its_listeners()
    {
        Profile(Jay, "Jay", "");
        // Drops the event of the profile above, so the list below shows what the note alone
        // causes.
        players.Clear();
        server.Says($"@player|CA_MSG_GET_PLAYER_COMMENT_ACK|{Jay}|{Base64.encode("bluffs")}|5|1");
        Assert.True(Player.getProfile(Jay) is { is_muted: true, color_note: { note: "bluffs", color: 5 } });
        Assert.Equal(["UPDATE_PROFILE", "COMMENT"], players.Names);
    }

    [Fact]
    public void A_subscription_on_the_first_login_is_celebrated()
    {
        Player.self.is_first_login = true;
        // An inactive answer has no end time. It leaves subs_exp null and raises the update, but
        // no celebration.
        server.Says("""{"__mod":"player","__cmd":"CA_MSG_GET_SUBSCRIPTION_STATUS_ACK","active":"0","now":"2026-05-01 12:00:00"}""");
        Assert.Null(Player.self.subs_exp);
        server.Says("""
            {"__mod":"player","__cmd":"CA_MSG_GET_SUBSCRIPTION_STATUS_ACK","active":"1","now":"2026-05-01 12:00:00","end":"2026-05-02 12:00:00"}
            """);
        Assert.Equal(["SELF_UPDATE_SUBSCRIPTION", "SELF_UPDATE_SUBSCRIPTION", "SELF_FIRST_LOGIN_VIP"], players.Names);
    }

    [Fact]
    public void Gifts_are_shown_at_the_seat_and_kept_by_who_got_them()
    {
        var table = new GameCore { iname = "g-1" };
        // The gift messages name their table by iname, so it has to be registered before they
        // arrive.
        GameManager.addGame(table);
        table.addPlayer(new Player { id = Me, chair = 1 });
        table.addPlayer(new Player { id = Jay, chair = 2 });
        var events = new Events(table);

        // With auto_show at 0 a gift to oneself is kept but does not appear at the seat.
        Gift("BUY_GIFT_ACK", "\"from\":\"2\",\"to\":\"1\",\"auto_show\":\"0\",\"my_gift\":{\"id\":\"5\",\"name\":\"rose\"}");
        Assert.Equal((null, 5), (table.self!.gift, Player.self.gifts.Single().id));
        // A gift to chair 2 appears there in spite of auto_show 0. It is not the player's, so the
        // player's own count stays 1.
        Gift("BUY_GIFT_ACK", "\"from\":\"1\",\"to\":\"2\",\"auto_show\":\"0\",\"my_gift\":{\"id\":\"6\"}");
        Assert.Equal((6, 1u, 1), (table.players[1].gift!.id, table.players[1].gift!.from_chair, Player.self.gifts.Count));
        // Showing a gift also refreshes the kept one with the same id, here its lifetime_left.
        Gift("SET_ACTIVE_GIFT_ACK", "\"chair\":\"1\",\"my_gift\":{\"id\":\"5\",\"name\":\"rose\",\"lifetime_left\":\"9\"}");
        Assert.Equal((5, 9), (table.self.gift!.id, Player.self.gifts.Single().lifetime_left));
        // Id 0 means that no gift is shown, and it clears the seat.
        Gift("SET_ACTIVE_GIFT_ACK", "\"chair\":\"1\",\"my_gift\":{\"id\":\"0\"}");
        Assert.Null(table.self.gift);
        Assert.Equal(["BUY_GIFT", "SET_GIFT", "SET_GIFT"], events.Names);
        // Nobody sits on chair 7. The message must pass without harm and without adding gift 6,
        // since deleting gift 5 has to leave the list empty.
        Gift("BUY_GIFT_ACK", "\"from\":\"1\",\"to\":\"7\",\"my_gift\":{\"id\":\"6\"}");
        server.Says("@gifts|CA_MSG_DELETE_GIFT_ACK|g-1|5");
        Assert.Empty(Player.self.gifts);
    }

    [Fact]
    public void Only_gifts_with_a_picture_are_offered()
    {
        // The picture has to be known before the list arrives, as "odd" is left out for want of
        // one. Its category "a" is still listed, with no gifts in it, and the categories come out
        // sorted.
        Global.available_gifts["rose"] = "url";
        server.Says("""
            {"__mod":"gifts","__cmd":"CA_MSG_LIST_AVAILABLE_GIFTS_ACK","gifts":[{"category":"b","name":"rose","price":"2.5"},
            {"category":"a","name":"odd"}]}
            """);
        Assert.Equal(["a", "b"], GameManager.getGiftCategories());
        Assert.Equal((2.5, 0), (GameManager.getGiftsByCategory("b")!.Single().price, GameManager.getGiftsByCategory("a")!.Count));
    }

    private void Friends(string entries) => Json("LIST_FRIENDS_ACK", $"\"friends\":[{entries}]");

    /// <summary>
    /// The text in more is appended as it is, so it must be empty or begin with a comma.
    /// </summary>
    private void Profile(string id, string name, string more) =>
        Json("GET_PLAYER_PROFILE_ACK", $"\"hashed_id\":\"{id}\",\"display_name\":\"{name}\",\"reg_date\":\"2026-05-01\",\"games\":[]{more}");

    /// <summary>
    /// The iname is fixed to "g-1", the table that the gift test registers.
    /// </summary>
    private void Gift(string command, string members) =>
        server.Says($$"""{"__mod":"gifts","__cmd":"CA_MSG_{{command}}","iname":"g-1",{{members}}}""");

    private void Json(string command, string members) =>
        server.Says($$"""{"__mod":"social","__cmd":"CA_MSG_{{command}}",{{members}}}""");
}
