/*
 * Makes a friend, looks at the profile, sends a message and then visits the search and the
 * rankings. The pictures of empty windows must come before the friend request, and everything up
 * to the chat needs the friend it brings. Both halves end at the game chooser, where the menu is
 * opened again.
 */
using client.social;
using client.social.chat;
using client.ui.windows;
using house.accounts;
using static tests.play.doors.Walker;

namespace tests.play.doors;

// Friends, and what one does with them.
internal sealed partial class Walk
{
    private void People()
    {
        Menu("PRIVATE_CHAT", WindowID.MenuChat, "messages-none");
        me.Open(Text("menu", "FRIENDS"), WindowID.MenuFriends, "friends-none");
        game.House.Do("friend request");
        me.Click("AcceptRequestButton");
        me.See("UnfriendButton");
        me.Look("friends");
        me.Open("InviteEmailButton", WindowID.InviteFriends, "invite");
        me.Escape(WindowID.MenuFriends);

        // Takes a face inside a row of the list, not one that stands elsewhere on the screen.
        me.Click<AvatarComponent>(static face => face.Node.Above<UserListItem>() != null);
        me.Arrive(WindowID.Profile, "profile");
        me.Open("ButtonSendChips", WindowID.SendChips, "send-chips");
        me.Escape(WindowID.Profile);
        me.Open("ButtonChat", WindowID.MenuChat);
        me.Fill("ChatInput", "Hello!");
        game.Press("Return");
        // The first line is the greeting just sent, so a second one is the answer.
        me.Until(() => PrivateChatHandler.Instance.GetConversation(Identifiers.Bot("Wren"))!.Lines.Count > 1, "an answer");
        me.Look("messages");
        me.Back(WindowID.GameChooser);

        Menu("SEARCH", WindowID.SearchPlayer, "search-empty");
        me.Fill("Username", "ill");
        me.Pause(1);
        me.Look("search");
        me.Escape(WindowID.GameChooser);
        Menu("LEADERBOARDS", WindowID.Leaderboards);
        me.See("UserItem0");
        me.Look("rankings");
        me.Click("FriendsOnly");
        me.Look("rankings-other");
        me.Escape(WindowID.GameChooser);
    }
}
