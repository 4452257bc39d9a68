/*
 * Plays friendship, private chat, gifts of chips and muting between the game under test and a
 * guest who speaks to the same house over a connection of its own. A click in the game is checked
 * by what the guest hears, and a request from the guest by what the game then shows. Say waits for
 * the house to answer the guest, not for the game, so Settle, Pass or Until comes before a look at
 * the screen. Steps within a test build on each other: friendship, balance and conversation carry
 * over.
 */
using client.social;
using client.social.chat;
using client.social.friends;
using core.models.players;

namespace tests.client.social;

public sealed class TwoPlayersTests : SocialTest
{
    /// <summary>
    /// Single throws unless exactly one list item is in the scenes, so this can be read only while
    /// one other person is listed. Buttons come in the order of the tree, and the expected arrays
    /// depend on it.
    /// </summary>
    private static string[] Buttons =>
        Shown([.. Scenes.All<UserListItem>().Single().ButtonContainer.AllBelow<Button>()]);

    [Fact]
    public void They_find_each_other_become_friends_and_part()
    {
        using var guest = new SecondPlayer(Game);
        Open<SearchPlayerWindow>(WindowID.SearchPlayer);
        Game.Eyes.Type("gues");
        Settle();
        Click("AddFriendButton");
        Assert.Equal(["RequestSentButton"], Buttons);
        // Listen pings the house and reads up to the acknowledgement, which also empties the
        // guest's stream: a later Listen can't find this line again.
        Assert.Contains($"FRIEND_REQ_CREATED|{Me}", guest.Listen());

        guest.Say($"REJECT_FRIEND_REQ|{Me}");
        Settle();
        Assert.Equal(["AddFriendButton"], Buttons);

        var friends = Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Assert.True(friends.NoFriendsPanel.Active);
        guest.Say($"FRIEND_REQ|{Me}");
        Settle();
        // The same button turns down a request that came from the other side, so the guest hears a
        // rejection under this player's id and name.
        Click("CancelRequestButton");
        Assert.Contains($"FRIEND_REQ_REJECTED|{Me}|player", guest.Listen());
        Assert.True(friends.NoFriendsPanel.Active);

        guest.Say($"FRIEND_REQ|{Me}");
        Settle();
        Assert.Equal(["AcceptRequestButton", "CancelRequestButton"], Buttons);
        Click("AcceptRequestButton");
        Assert.Contains($"FRIEND_REQ_ACCEPTED|{Me}", guest.Listen());
        Assert.Equal(["SendChipsButton", "UnfriendButton"], Buttons);

        guest.Say($"GIVE_FRIEND_MONEY|{Me}|500");
        // The 500 come on top of the 100,000 chips the player has had until now.
        Game.Until(() => Player.self.balance == 100_500);

        Click("UnfriendButton");
        // Unfriending asks first. Nothing may have gone to the house before the question is
        // answered.
        Assert.Empty(Sent("DELETE_FRIEND"));
        Answer();
        Assert.Contains($"FRIEND_DELETED|{Me}", guest.Listen());
        Assert.True(friends.NoFriendsPanel.Active);

        // Both end it at the same time: what is done isn't refused.
        guest.Say($"FRIEND_REQ|{Me}");
        Settle();
        Click("AcceptRequestButton");
        Click("UnfriendButton");
        // The guest ends the friendship while the game's own question is still open, so the yes
        // below asks for something already done.
        guest.Say($"DELETE_FRIEND|{Me}");
        Answer();
        // Two requests in all: one from the first parting, one from this. No popup means that the
        // late one brought up no refusal.
        Assert.Equal((2, false), (Sent("DELETE_FRIEND").Count, Windows.HasPopup));
    }

    [Fact]
    public void A_message_and_chips_from_a_friend_are_heard_once_each()
    {
        using var guest = new SecondPlayer(Game);
        OpenProfile(guest.Id);
        Click(Profile.ButtonChat);
        Game.Eyes.Type("Hi").Press(Key.Enter);
        Settle();
        Windows.Back();
        // The ear is put in after the game's own line has been sent and the chat left, so it hears
        // just what the guest's message sets off.
        var ear = new Ear();
        Mixer.Main.Use(ear);
        guest.Say($"PRIVATE_CHAT|{Me}|Hello");
        Game.Until(() => Toasts.Contains("guest: Hello"));
        Assert.Equal(["message"], ear.Heard);

        guest.Say($"FRIEND_REQ|{Me}");
        Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Settle();
        Click("AcceptRequestButton");
        Settle();
        Game.Pass(2);
        // Forgets the sounds of the friend request and its acceptance, after two seconds in which
        // late ones could still come.
        ear.Heard.Clear();
        guest.Say($"GIVE_FRIEND_MONEY|{Me}|500");
        Game.Until(() => Player.self.balance == 100_500);
        // Waits well past the gift, so that a sound played twice would be caught by the exact
        // list. The list is sorted because the order of the two sounds doesn't matter.
        Game.Pass(10);
        Assert.Equal(["chips", "message"], ear.Heard.Order());
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void What_a_friend_sends_to_somebody_away_is_told_once_upon_coming_back()
    {
        using var guest = new SecondPlayer(Game);
        Open<MenuFriendsWindow>(WindowID.MenuFriends);
        guest.Say($"FRIEND_REQ|{Me}");
        Settle();
        Click("AcceptRequestButton");
        // Me reads Player.self anew at each use; the guest needs the id later, when nobody is
        // logged in.
        var me = Me;
        OpenProfile(guest.Id);
        Click(Profile.ButtonChat);
        Game.Eyes.Type("Hi").Press(Key.Enter);
        Settle();

        // The first line is heard, but the house doesn't learn of it.
        Game.Proxy.LosesRequests = true;
        guest.Say($"PRIVATE_CHAT|{me}|One");
        Game.Until(() => Lines().Contains("One"));
        Game.Proxy.IsDead = true;
        guest.Say($"PRIVATE_CHAT|{me}|Two");
        guest.Say($"GIVE_FRIEND_MONEY|{me}|300");
        Game.Pass(1);
        Game.Proxy.Cut();
        // Both faults are lifted before the game comes back, or the new connection would suffer
        // from them too.
        Game.Proxy.IsDead = Game.Proxy.LosesRequests = false;
        Game.ComeBack();
        Game.Pass(2);
        // "One" was shown before the break and "Two" sent during it. Coming back must add the
        // missing line without repeating the one whose receipt got lost.
        Assert.Equal(["Hi", "One", "Two"], Lines());
        Assert.Equal(["guest has sent you 300 chips"], Toasts.Where(text => text.Contains("300")));

        LoginController.Instance.Logout();
        Game.Until(() => !LoginController.IsLoggedIn);
        guest.Say($"GIVE_FRIEND_MONEY|{me}|500");
        // The first visit tells of the 500 chips given in absence; the second must tell of
        // nothing, as the news has been delivered. The filter would also catch the earlier 300, so
        // that toast has to be gone as well.
        for (var visit = 0; visit < 2; visit++)
        {
            LogIn();
            Game.Pass(2);
            Assert.Equal(visit == 0 ? ["guest has sent you 500 chips"] : [], Toasts.Where(text => text.Contains("has sent you")));
            LoginController.Instance.Logout();
            Game.Until(() => !LoginController.IsLoggedIn);
        }

        string[] Lines() => [.. PrivateChatHandler.Instance.GetConversation(guest.Id)!.Lines.Select(line => line.Text)];
    }

    [Fact]
    public void They_write_to_each_other_until_one_mutes_the_other_or_leaves()
    {
        using var guest = new SecondPlayer(Game);
        OpenProfile(guest.Id);
        Click(Profile.ButtonChat);
        var chat = Assert.IsType<PrivateChatWindow>(Windows.CurrentWindow);
        Game.Eyes.Type("  Fancy a hand? ").Press(Key.Enter);
        Settle();
        // The zero right after the question mark marks the end of the message, which shows that
        // the typed spaces were cut off at both ends.
        Assert.Contains($"PRIVATE_CHAT_ACK|{Me}|player|{guest.Id}|guest|Fancy a hand?\0", guest.Listen() + '\0');
        guest.Say($"PRIVATE_CHAT|{Me}|<color=#f00>Gladly</color>");
        Settle();
        // Labels with markup are left out. The guest's tags must turn up as plain characters in a
        // label without it, not as colour.
        Assert.Equal(["Fancy a hand?", "<color=#f00>Gladly</color>"],
            chat.ChatText.AllBelow<Label>().Where(line => !line.Markup).Select(line => line.Text));
        Assert.Equal(0, PrivateChatHandler.Instance.TotalUnread);

        Windows.Back();
        guest.Say($"PRIVATE_CHAT|{Me}|{new string('a', 100)}");
        // A long line is cut for the toast: 67 of its 100 letters and three dots make 70
        // characters.
        Game.Until(() => Toasts.Contains("guest: " + new string('a', 67) + "..."), 600);
        Assert.Equal(1, Windows.MenuBar.Entries[(int)WindowManager.MenuItems.Chat].NotificationBadge.Count);

        Settle();
        Click(Profile.BlockButton);
        Assert.Contains("PRIVATE_CHAT_REJ|MUTED", guest.Say($"PRIVATE_CHAT|{Me}|Hello?"));
        Click(Profile.UnblockButton);
        // The greeting, its answer and the long line make three; the "Hello?" refused while muted
        // left no trace.
        Assert.Equal(3, PrivateChatHandler.Instance.GetConversation(guest.Id)!.Lines.Count);

        Open<PrivateChatWindow>(WindowID.MenuChat);
        Assert.Equal(0, Windows.Header.NotificationCounter.Count);
        // Goes to the house directly, not through Do, so the answer isn't checked and no time
        // passes before the next line is typed.
        Game.House.Do("as guest disconnect");
        Game.Eyes.Type("Still there?").Press(Key.Enter);
        Settle();
        Assert.True(chat.OfflinePanel.Active);
        Assert.False(chat.InputPanel.Active);

        // VIP days wouldn't bring the other one back.
        Player.self.subs_active = false;
        Open<PrivateChatWindow>(WindowID.MenuChat);
        Assert.True(chat.VIPPanel.Active);
        Assert.Empty(chat.VIPPanel.AllBelow<Button>());
    }
}
