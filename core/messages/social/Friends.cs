/*
 * Tracks friends in the shared player profiles, where a friend is a profile with is_friend set.
 * The full list replaces the friends known so far; later messages change single profiles through
 * update and then raise callbacks and notifications. Tables are kept in the profile's games,
 * matched by iname. The counts of friends and players online come in answers of their own.
 */
using core.models.players;
using core.models.profiles;
using core.state.alerts;
using static core.messages.social.ProfileReading;
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>The friends: who they are, when they come and go, and at which tables they sit.</summary>
internal static class Friends
{
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_LIST_FRIENDS_ACK", JSON, list },
        { "CA_MSG_FRIEND_LOGGED_IN", DELIMITED, msg => online(msg, true, NotificationType.FRIEND_LOGGED_IN) },
        { "CA_MSG_FRIEND_LOGGED_OUT", DELIMITED, msg => online(msg, false, NotificationType.FRIEND_LOGGED_OUT) },
        { "CA_MSG_FRIEND_CHOSEN_CHAIR", DELIMITED, satDown },
        { "CA_MSG_FRIEND_LEFT_CHAIR", DELIMITED, stoodUp },
        { "CA_MSG_FRIEND_DELETED", DELIMITED, deleted },
        { "CA_MSG_DELETE_FRIEND_ACK", DELIMITED, deleted },
        { "CA_MSG_GET_FRIENDS_N_ACK", JSON, friendCount },
        { "CA_MSG_GET_PLAYERS_N_ACK", JSON, playerCount },
    };

    private static void list(InboundMessage msg)
    {
        // All entries are parsed before clearFriends runs, so an entry that cannot be read does
        // not cost the friends already known.
        var friends = msg.Json.Entries("friends").Select(friend).ToList();
        Player.clearFriends();
        friends.ForEach(Player.setProfile);
        Player.onFriendsRefresh();
    }

    private static PublicProfile friend(Record entry)
    {
        // The shared reader profile fills the common part. What applies to friends alone is added
        // here: the mark, the date since when, and the tables.
        var friend = profile(entry);
        friend.is_friend = true;
        friend.friends_since = entry.Date("since");
        friend.games = games(entry.Entries("games"));
        return friend;
    }

    private static void online(InboundMessage msg, bool is_online, NotificationType notice)
    {
        // The flag is set before the notification, so that a listener reading the profile finds
        // the new state.
        update(msg.Text(2), friend => friend.is_online = is_online);
        Global.onNotification(notice, new Record { ["id"] = msg.Text(2), ["name"] = msg.Text(3), ["avatar_url"] = msg.Text(4) });
    }

    private static void satDown(InboundMessage msg)
    {
        // Here the privacy level takes field 4, which moves id and name to fields 5 and 6. In
        // stoodUp they are fields 4 and 5, so the two layouts must not be mixed up.
        var (iname, ename, id, name) = (msg.Text(2), msg.Text(3), msg.Text(5), msg.Text(6));
        update(id, friend => friend.games.Add(new ProfileGame
        {
            iname = iname,
            ename = ename,
            privacy_level = msg.Text(4),
            player_state = msg.Integer(7),
            type = "plain",
        }));
        // Both announcements follow the update, so a listener that reads the friend's games finds
        // the new table among them.
        Player.onFriendGameAdded(id, iname, ename);
        Global.onNotification(NotificationType.FRIEND_GAME_ADDED, new Record { ["id"] = id, ["iname"] = iname, ["name"] = name, ["ename"] = ename });
    }

    private static void stoodUp(InboundMessage msg)
    {
        var (iname, ename, id, name) = (msg.Text(2), msg.Text(3), msg.Text(4), msg.Text(5));
        update(id, friend =>
        {
            // FindIndex gives -1 for a table that is not listed, and the pattern then fails and
            // nothing is removed. Otherwise it names the index: with tables "x" and "y", leaving
            // "y" removes entry 1.
            if (friend.games.FindIndex(game => game.iname == iname) is >= 0 and var at)
                friend.games.RemoveAt(at);
        });
        // These calls stand outside the update, so the departure is announced even if the table
        // was not in the list.
        Player.onFriendGameLeft(id, iname, ename);
        Global.onNotification(NotificationType.FRIEND_GAME_LEFT, new Record { ["id"] = id, ["iname"] = iname, ["name"] = name, ["ename"] = ename });
    }

    private static void deleted(InboundMessage msg)
    {
        // The profile is not removed here; it just loses its mark as a friend. The same handler
        // serves whichever side ended the friendship.
        update(msg.Text(2), friend => friend.is_friend = false);
        Global.onNotification(NotificationType.FRIEND_DELETED, new Record { ["id"] = msg.Text(2) });
    }

    private static void friendCount(InboundMessage msg)
    {
        // The counts are taken as the server sends them, not worked out from the stored profiles.
        var count = msg.Json.Object("friends_n");
        Global.online_friend_count = count.Integer("online", 0);
        Global.friend_count = count.Integer("total", 0);
        Global.onFriendCountChange();
    }

    private static void playerCount(InboundMessage msg)
    {
        // The number of players online is the sum of two groups: 3 under friend_partner and 5
        // under partner give 8. A missing group counts as 0.
        var count = msg.Json.Object("online_players_n");
        Global.online_player_count = count.Integer("friend_partner", 0) + count.Integer("partner", 0);
        Global.onPlayerCountChange();
    }
}
