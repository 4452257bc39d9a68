using client.social.chat;
using client.ui.windows;
using core.models.players;
using house.accounts;

namespace tests.play;

public class FriendsTests
{
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    [Fact]
    public void A_friend_is_accepted_noted_and_written_to_on_a_narrow_hungarian_screen() => WindowedGame.Play(game =>
    {
        var wren = Identifiers.Bot("Wren");
        game.Await(() => Current == WindowID.Login, "the login");
        game.LogIn();
        game.Await(() => Current == WindowID.GameChooser && Player.self.subs_active, "the lobby");
        game.Watch(1);
        game.House.Do("friend request");
        WindowManager.Instance.ShowWindow(WindowID.MenuFriends);
        game.Click("AcceptRequestButton");
        game.See("UnfriendButton");
        Look(game, "friends");

        game.Click("Wren");
        game.Click("NotesInput");
        game.Type("Bluffs on the river");
        game.Click("NoteColorButtons4");
        Look(game, "profile");

        game.Click("ButtonChat");
        game.See("ChatInput");
        game.Type("Szia!");
        game.Press("Return");
        game.Await(() => PrivateChatHandler.Instance.GetConversation(wren)!.Lines.Count > 1, "an answer");
        Look(game, "private-chat");
        Assert.Equal(("Bluffs on the river", 4u), (Player.getProfile(wren)!.color_note!.note, Player.getProfile(wren)!.color_note!.color));

        WindowManager.Instance.ShowWindow(WindowID.Leaderboards);
        game.See("UserItem0");
        Look(game, "rankings");
        Assert.Empty(game.Errors);
    }, 1024, 768, "hu_HU");

    private static void Look(WindowedGame game, string name)
    {
        game.Watch(0.2);
        game.Picture(name + "-hu");
        Assert.Empty(Neatness.Faults());
    }
}
