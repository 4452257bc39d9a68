using core.models.players;
using core.models.poker;
using core.models.profiles;
using core.state;

namespace tests.core.models;

public class ProfilesTests : CoreTest
{
    private readonly Events events;

    public ProfilesTests() => events = new Events(typeof(Player));

    [Fact]
    public void A_friend_is_announced_once_and_an_end_of_friendship_too()
    {
        Player.setProfile(new PublicProfile { id = "a", is_friend = true });
        Assert.Equal(["FRIEND_ADD", "UPDATE_PROFILE"], events.Take());
        Player.setProfile(new PublicProfile { id = "a", is_friend = true });
        Assert.Equal(["UPDATE_PROFILE"], events.Take());
        Player.deleteFriend("a");
        Assert.Equal(["FRIEND_DELETED", "UPDATE_PROFILE"], events.Take());
        Player.setProfile(new PublicProfile { id = "a" });
        Assert.Equal(["UPDATE_PROFILE"], events.Take());
        Assert.Throws<InvalidOperationException>(() => Player.deleteFriend("b"));
    }

    [Fact]
    public void A_cleared_friend_list_still_knows_who_was_a_friend()
    {
        Player.setProfile(new PublicProfile { id = "a", is_friend = true });
        Player.clearFriends();
        Assert.Empty(Player.getFriends());
        events.Clear();
        Player.setProfile(new PublicProfile { id = "a", is_friend = true });
        Assert.Equal(["UPDATE_PROFILE"], events.Names);
        Assert.Single(Player.getFriends());
    }

    [Fact]
    public void A_new_profile_keeps_what_it_lacks_from_the_old_one()
    {
        var since = new DateTime(2025, 1, 1);
        var old = new PublicProfile { id = "a", friends_since = since, color_note = new ColorNote { note = "bluffs" } };
        old.game_stats["HOLDEM_TOTAL"] = new GameStats { rounds = 7 };
        Player.setProfile(old);

        var bare = new PublicProfile { id = "a", name = "Wren" };
        Player.setProfile(bare);
        Assert.Equal(("Wren", since, "bluffs", 7),
            (bare.name, bare.friends_since, bare.color_note?.note, Player.getGameStats("a", "HOLDEM_TOTAL")?.rounds));

        var full = new PublicProfile { id = "a", friends_since = since.AddDays(1) };
        full.game_stats["OMAHA_TOTAL"] = new GameStats();
        Player.setProfile(full);
        Assert.Equal(since.AddDays(1), Player.getProfile("a")!.friends_since);
        Assert.Null(Player.getGameStats("a", "HOLDEM_TOTAL"));
    }

    [Fact]
    public void A_picture_is_announced_when_it_changed_or_when_told_so()
    {
        Player.updateProfileAvatarUrl("a", "1.png");
        Player.setProfile(new PublicProfile { id = "a", avatar_url = "1.png" });
        events.Clear();
        Player.updateProfileAvatarUrl("a", "1.png");
        Assert.Empty(events);
        Player.updateProfileAvatarUrl("a", "1.png", true);
        Player.updateProfileAvatarUrl("a", "2.png");
        Assert.Equal(["UPDATE_PROFILE", "UPDATE_PROFILE"], events.Names);
    }

    [Fact]
    public void A_note_waits_for_the_server_and_then_reaches_profile_and_tables()
    {
        var table = new TexasHoldem { iname = "tpoker_holdem_nl-1" };
        table.addPlayer(new Player { id = "a", chair = 2 });
        GameManager.addGame(table);
        Player.setProfile(new PublicProfile { id = "a" });

        Player.setColorNote("a", "first", 1, false);
        Player.setColorNote("a", "second", 5, true);
        Assert.Null(Player.getProfile("a")!.color_note);
        // The answer to an older question comes in between.
        Player.applyColorNote("a", new ColorNote { note = "old" });
        Assert.Equal("old", Player.getProfile("a")!.color_note!.note);
        Player.applyColorNote("a");
        Assert.Equal(("second", 5u), (Player.getProfile("a")!.color_note!.note, table.getPlayerByChair(2).color));
        Assert.True(table.getPlayerByChair(2).muted);
        Assert.Throws<InvalidOperationException>(() => Player.applyColorNote("a"));
    }

    [Fact]
    public void Requests_are_found_and_removed_one_at_a_time()
    {
        Assert.Equal(-1, Player.getFriendRequestIdx("a"));
        var second = new FriendRequest { id = "a" };
        Player.addFriendRequest(new FriendRequest { id = "a" });
        Player.addFriendRequest(second);
        Player.deleteFriendRequest("a");
        Player.deleteFriendRequest("b");
        Assert.Same(second, Player.getFriendRequest("a"));
    }

    [Fact]
    public void A_login_forgets_everybody()
    {
        Player.setProfile(new PublicProfile { id = "a", is_friend = true });
        Player.addFriendRequest(new FriendRequest { id = "b" });
        Player.setColorNote("a", "", 0, false);
        Player.reset();
        events.Clear();
        Assert.Empty(Player.getFriendRequests());
        Assert.Throws<InvalidOperationException>(() => Player.applyColorNote("a"));
        Player.setProfile(new PublicProfile { id = "a", is_friend = true });
        Assert.Equal("FRIEND_ADD", events[0].type);
    }

    [Fact]
    public void Events_carry_what_they_are_about()
    {
        Player.onComment("a", "note", 3, false);
        var comment = events.Data!;
        Assert.Equal((false, 3u), (comment["muted"], comment["color"]));

        Player.self.private_chat_enabled = true;
        Player.onChatEnabled();
        Assert.Equal(true, events.Data!["state"]);

        Player.onSelfUpdateAvatar("");
        Assert.Equal("", Player.self.avatar_url);
        Assert.Equal(["COMMENT", "CHAT_ENABLED_TOGGLE", "SELF_UPDATE_AVATAR"], events.Names);
    }
}
