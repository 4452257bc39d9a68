using client.social;
using client.social.chat;
using client.social.friends;
using core.api;
using core.models.players;
using house.accounts;
using house.games;

namespace tests.client.social;

/// <summary>The connection breaks in the middle of something: first before the house has heard of it, then before its answer has come.</summary>
public sealed class LostAnswerTests : SocialTest
{
    private static Conversation Talk => PrivateChatHandler.Instance.GetConversation(Wren)!;

    [Fact]
    [Trait("Casino", "ours")]
    public void What_the_house_has_done_counts_as_answered_and_the_rest_did_not_get_through()
    {
        PrivateChatHandler.Instance.CreateConversation(new PlayerProfile { id = Wren, name = "Wren", is_online = true });
        var chat = Open<PrivateChatWindow>(WindowID.MenuChat);
        const string greeting = @"Good evening \o/ |";
        Game.Eyes.Type(greeting);
        Lose(() => Game.Eyes.Press(Key.Enter), (casino, _) => casino.Accounts.Kept<List<NewsItem>>("news").Count > 0, () => chat.ChatInput.Text, greeting, "", "UNCERTAIN");
        Assert.Equal("Good evening /o/ ¦", Talk.Lines[0].Text);

        OpenProfile(Wren);
        Lose(() => Click(Profile.BlockButton), (_, me) => me.Muted.Contains(Wren), Blocking, "BlockButton", "UnblockButton");
        Lose(() => Click(Profile.UnblockButton), (_, me) => me.Muted.Count == 0, Blocking, "UnblockButton", "BlockButton");
        Lose(() => Click(Profile.ButtonAddFriend), (casino, me) => casino.People.Friendships.Of(me).Any(),
            () => Shown(Profile.ButtonAddFriend, Profile.ButtonCancelFriend).Single(), "ButtonAddFriend", "ButtonCancelFriend");
        Lose(() => Requests.Ask(MethodName.SetDisplayName, ["Sparrow"]), (_, me) => me.Name == "Sparrow",
            () => Game.Eyes.Find<ProfileHeader>().UsernameLabel.Text, "player", "Sparrow");
        // A note is saved in passing, and so it is sent again.
        OpenProfile(Wren);
        Profile.NotesInput.Text = "Bluffs on Fridays";
        Game.Interrupted(Windows.Back);
        Assert.Equal((false, "Bluffs on Fridays"), (Windows.HasPopup, Player.getProfile(Wren)!.color_note?.note));
        OpenProfile(Me);
        Game.Interrupted(() => Profile.UploadProfilePicture(new Pixels(100, 100).ToTexture()), (_, me) => me.Portrait != null);
        Assert.Equal((false, false, (bool?)true), (Windows.HasPopup, Profile.Loader.Active, Player.self.avatar_url?.Contains("portrait/")));
        Do("balance 100");
        Lose(() => Requests.Ask(MethodName.RefillBalance), (_, me) => me.Balance > 100, () => $"{Player.self.balance}", "100", "5000");

        static string Blocking() => Shown(Profile.BlockButton, Profile.UnblockButton).Single();
    }

    [Fact]
    public void Who_came_asked_or_left_while_the_connection_was_away_is_seen_so_everywhere()
    {
        InHouse((casino, me) => casino.People.Friendships.Ask(casino.Accounts.ById(Wren)!, me));
        Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Game.Interrupted(() => Click("AcceptRequestButton"), (casino, me) => casino.People.Friendships.AreFriends(me, casino.Accounts.ById(Wren)!));
        Assert.Equal(["JoinButton", "SendChipsButton", "UnfriendButton"], Buttons());

        PrivateChatHandler.Instance.CreateConversation(new PlayerProfile(Player.getProfile(Wren)));
        var chat = Open<PrivateChatWindow>(WindowID.MenuChat);
        Assert.True(chat.InputPanel.Active);
        Game.Interrupted(() => InHouse((casino, me) =>
        {
            casino.People.Presence.Leaves(casino.Accounts.ById(Wren)!);
            casino.People.Friendships.Ask(casino.Accounts.ById(Bodza)!, me);
        }));
        Assert.True(chat.OfflinePanel.Active);
        Assert.Equal(1, Windows.MenuBar.Entries[(int)WindowManager.MenuItems.Friends].NotificationBadge.Count);

        Open<MenuFriendsWindow>(WindowID.MenuFriends);
        Assert.Equal(["AcceptRequestButton", "CancelRequestButton", "SendChipsButton", "UnfriendButton"], Buttons());
        // The next moment brings the contrary of all that.
        Game.Interrupted(() => InHouse((casino, me) =>
        {
            casino.People.Presence.Returns(casino.Accounts.ById(Wren)!);
            casino.People.Friendships.Withdraw(casino.Accounts.ById(Bodza)!, me);
        }));
        Assert.Equal(["JoinButton", "SendChipsButton", "UnfriendButton"], Buttons());
    }

    private static string[] Buttons() => Shown([.. Scenes.All<UserListItem>().SelectMany(row => row.ButtonContainer.AllBelow<Button>())]);

    private void InHouse(Action<Casino, Account> act)
    {
        var id = Me;
        Game.House.Ask(casino =>
        {
            act(casino, casino.Accounts.ById(id)!);
            return true;
        });
        Settle();
    }

    private void Lose(Action act, Func<Casino, Account, bool> isDone, Func<string> look, string before, string after, string lost = "UNDONE")
    {
        Game.Interrupted(act);
        Assert.True(Game.Sees("errors", lost), Game.Tail());
        Answer("OK");
        Assert.Equal(before, look());
        Game.Interrupted(act, isDone);
        Assert.Equal((after, false), (look(), Windows.HasPopup));
    }
}
