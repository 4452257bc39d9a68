/*
 * Keeps the list of open friend requests and turns accepted ones into friendships. A new request
 * may need a profile first: created then notes the id in Player.friend_requests_pending and asks
 * the server, and profileArrived, called from outside this class, finishes the job through add.
 * Until then the request is not in the list. Acceptance, rejection and withdrawal delete it by the
 * other player's id.
 */
using core.models.players;
using core.models.profiles;
using core.state.alerts;
using static core.messages.social.ProfileReading;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>Offers of friendship, made and received.</summary>
internal static class FriendRequests
{
    /// <summary>
    /// Messages about the own action and about the other player's often share a handler. Rejection
    /// differs: being turned down runs rejected, which also notifies, while turning someone down
    /// runs canceled. The last two names have no handler attached.
    /// </summary>
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_FRIEND_REQS_ACK", JSON, list },
        { "CA_MSG_FRIEND_REQ_ACK", DELIMITED, (api, msg) => created(api, msg.Text(2), by_me: true) },
        { "CA_MSG_FRIEND_REQ_CREATED", DELIMITED, (api, msg) => created(api, msg.Text(2), by_me: false) },
        { "CA_MSG_FRIEND_REQ_ACCEPTED", DELIMITED, accepted },
        { "CA_MSG_ACCEPT_FRIEND_REQ_ACK", DELIMITED, accepted },
        { "CA_MSG_FRIEND_REQ_REJECTED", DELIMITED, rejected },
        { "CA_MSG_REJECT_FRIEND_REQ_ACK", DELIMITED, canceled },
        { "CA_MSG_DELETE_FRIEND_REQ_ACK", DELIMITED, canceled },
        { "CA_MSG_FRIEND_REQ_DELETED", DELIMITED, canceled },
        "CA_MSG_FRIEND_REQ_REJ",
        "CA_MSG_DELETE_FRIEND_REQ_REJ",
    };

    private static void list(InboundMessage msg)
    {
        // The entries are read completely before the old requests are cleared, so a failure while
        // reading leaves the list as it was.
        var entries = msg.Json.Entries("friend_reqs").Select(entry => (request: request(entry), profile: requester(entry))).ToList();
        Player.clearFriendRequests();
        foreach (var (request, profile) in entries)
        {
            Player.addFriendRequest(request);
            Player.setProfile(profile);
        }
        Player.onFriendsRequestsRefresh();
    }

    private static FriendRequest request(Record entry) => new()
    {
        id = entry.Text("hashed_id", ""),
        name = entry.Text("display_name", ""),
        avatar_url = entry.Text("avatar_url", ""),
        reg_date = entry.Date("reg_date"),
        is_subscribed = entry.Flag("subscribed"),
        initiated_by_me = entry.Flag("owned"),
        request_date = entry.Date("since"),
    };

    private static PublicProfile requester(Record entry)
    {
        var requester = profile(entry);
        requester.reg_date = entry.Date("reg_date");
        requester.friends_since = CoreClock.Local;
        return requester;
    }

    // A request shows the other player's name and picture. Those of whoever asks may have changed since they were last seen.
    private static void created(API api, string id, bool by_me)
    {
        // A known profile is enough for an own request, which is then added at once. A request
        // from someone else goes on to the question below even when the profile is known.
        if (by_me && Player.getProfile(id) is { } known)
        {
            add(known, by_me);
            return;
        }
        // The note must exist before the question goes out, because profileArrived ignores ids it
        // does not find here. Setting by key means that a repeated request for the same id
        // replaces the note and does not fail.
        Player.friend_requests_pending[id] = by_me;
        api.callM(MethodName.GetPlayerProfile, [id]);
    }

    /// <summary>Completes the request that has waited for this profile, whichever question brought it.</summary>
    public static void profileArrived(PublicProfile profile)
    {
        // Remove tests, reads and deletes in one step. If "a7" waits with by_me false, its first
        // profile adds the request and notifies; a second profile for "a7" finds no note and adds
        // nothing.
        if (Player.friend_requests_pending.Remove(profile.id, out var by_me)) add(profile, by_me);
    }

    private static void add(PublicProfile profile, bool by_me)
    {
        Player.addFriendRequest(new FriendRequest
        {
            id = profile.id,
            name = profile.name,
            avatar_url = profile.avatar_url,
            reg_date = profile.reg_date,
            is_subscribed = profile.is_subscribed,
            initiated_by_me = by_me,
            request_date = CoreClock.Local,
        });
        // The request is read back by id, so listeners get what the store holds. An own request
        // raises this callback but no notification.
        Player.onFriendRequestAdded(Player.getFriendRequest(profile.id));
        if (!by_me) Global.onNotification(NotificationType.FRIEND_REQ_CREATED, new Record { ["id"] = profile.id });
    }

    private static void accepted(API api, InboundMessage msg)
    {
        // The profile is marked as a friend before FRIEND_ADDED is raised, and the request is
        // deleted after it, so at that moment the request has not yet been removed here. The
        // profile is then requested anew.
        var id = msg.Text(2);
        update(id, friend =>
        {
            friend.is_friend = true;
            friend.friends_since = CoreClock.Local;
        });
        Global.onNotification(NotificationType.FRIEND_ADDED, new Record { ["id"] = id });
        Player.deleteFriendRequest(id);
        api.callM(MethodName.GetPlayerProfile, [id]);
    }

    private static void rejected(InboundMessage msg)
    {
        canceled(msg);
        Global.onNotification(NotificationType.FRIENDSHIP_REJECTED, new Record { ["id"] = msg.Text(2), ["name"] = msg.Text(3) });
    }

    private static void canceled(InboundMessage msg)
    {
        // Deletion comes first, so whoever handles the callback no longer finds the request.
        Player.deleteFriendRequest(msg.Text(2));
        Player.onFriendRequestCanceled(msg.Text(2));
    }
}
