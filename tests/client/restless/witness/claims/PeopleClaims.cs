using client.social;
using client.social.chat;
using client.social.profile;
using core.net;
using house.accounts;
using house.games;
using house.games.poker;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>Who the others are, what they are to the player, and what was said in private.</summary>
internal static class PeopleClaims
{
    public const string Talk = "the lines of the talk with";

    private const int LastLines = 5;

    public static IEnumerable<Claim> Of(HouseBooks books) => [.. Rows(books.Casino, books.Me), .. Profile(books.Casino, books.Me), .. Talks(books)];

    private static IEnumerable<Claim> Rows(Casino casino, Account me)
    {
        foreach (var row in Seen<UserListItem>())
        {
            if (casino.Accounts.ById(row.id) is not { } other) continue;
            yield return new($"the row of {other.Name}, name", row.NameLabel.Text, other.Name);
            // Who sits at a table is only named.
            if (!row.ButtonContainer.Active) continue;
            yield return new($"the row of {other.Name}, relation", Offered(row.UnfriendButton, row.AcceptRequestButton, row.RequestSentButton),
                Relation(casino, me, other));
            if (!casino.People.Friendships.AreFriends(me, other)) continue;
            if (!me.Muted.Contains(other.Id))
                yield return new($"the row of {other.Name}, presence", IsGreen(row.Avatar), casino.People.Presence.IsOnline(other));
            // Where a new friend plays is told with the next list.
            if (casino.Now - casino.People.Friendships.Between(me, other)!.Since < TimeSpan.FromMinutes(10)) continue;
            yield return new($"the row of {other.Name}, to join", row.JoinButton.Node.Active, CanJoin(casino, me, other));
        }
    }

    private static IEnumerable<Claim> Profile(Casino casino, Account me)
    {
        if (Manager.CurrentWindow is not ProfileWindow { IsComplete: true } profile
            || casino.Accounts.ById(profile.Avatar.id) is not { } shown) yield break;
        yield return new("the profile's name", profile.NameLabel.Text, shown.Name);
        if (shown == me) yield break;
        yield return new("the profile's relation", Offered(profile.ButtonUnfriend, profile.ButtonAcceptFriend, profile.ButtonCancelFriend),
            Relation(casino, me, shown));
        yield return new("the profile's muting", profile.UnblockButton.Node.Active, me.Muted.Contains(shown.Id));
        if (!casino.People.Friendships.AreFriends(me, shown)) yield break;
        yield return new("the profile's presence", profile.ButtonChat.Node.Active, casino.People.Presence.IsOnline(shown));
        yield return new("the profile, to join", profile.ButtonJoin.Node.Active, CanJoin(casino, me, shown));
    }

    private static IEnumerable<Claim> Talks(HouseBooks books)
    {
        var talks = PrivateChatHandler.Instance.GetConversations(ConversationOrder.Username);
        yield return new("the number beside Private messages", Manager.MenuBar.Entries[(int)WindowManager.MenuItems.Chat].NotificationBadge.Count,
            talks.Sum(talk => talk.UnreadCount));
        foreach (var talk in talks)
        {
            if (books.Casino.Accounts.ById(talk.UserId) is not { } peer) continue;
            // Each line stands there once, in its order.
            var said = books.Said(peer).Select(Pipe.withoutEscapes).TakeLast(LastLines).ToList();
            if (said.Count > 0)
                yield return new($"{Talk} {talk.Username}",
                    string.Join(" / ", talk.Lines.Select(line => Pipe.withoutEscapes(line.Text)).TakeLast(said.Count)), string.Join(" / ", said));
            if (!talk.IsOpen || Manager.CurrentWindow is not PrivateChatWindow window) continue;
            // Of a stranger nobody hears that they have gone or come, or have another name.
            if (!books.Casino.People.Friendships.AreFriends(books.Me, peer)) continue;
            yield return new("the talk's name", window.PeerName.Text, peer.Name);
            yield return new($"the talk with {peer.Name}, presence", window.InputPanel.Active, books.Casino.People.Presence.IsOnline(peer));
        }
    }

    private static bool IsGreen(AvatarComponent avatar) => avatar.OnlineIndicator.Color.G > avatar.OnlineIndicator.Color.R;

    private static string Offered(Widget end, Widget accept, Widget sent) =>
        end.Node.Active ? "friends" : accept.Node.Active ? "asked by them" : sent.Node.Active ? "asked by me" : "strangers";

    private static string Relation(Casino casino, Account me, Account other) => casino.People.Friendships.Between(me, other) switch
    {
        null => "strangers",
        { Accepted: true } => "friends",
        { From: var from } => from == me.Id ? "asked by me" : "asked by them",
    };

    private static bool CanJoin(Casino casino, Account me, Account friend) => casino.People.Presence.IsOnline(friend)
        && casino.Games.Values.OfType<PokerTable>().Any(table => table.Tournament == null && table.SeatOf(friend) != null
            && (table.Privacy is "public" or "friends_only" || table.Privacy == "subscribers_only" && me.IsVip(casino.Now)));
}
