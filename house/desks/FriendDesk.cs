/*
 * Answers the "social" commands about friendships. The desk holds no state: it finds the accounts,
 * leaves the rules and changes to the casino's Friendships, and shapes the replies. Both lists
 * come from one method, split by whether the friendship has been accepted.
 */
namespace house.desks;

/// <summary>
/// Friends and those who would like to be: their lists, asking and answering, and chips for a friend.
/// </summary>
public static class FriendDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        var friendships = casino.People.Friendships;
        On("LIST_FRIENDS", request => request.Acknowledge(new Record { ["friends"] = List(casino, request.Player, accepted: true) }));
        On("LIST_FRIEND_REQS", request => request.Acknowledge(new Record { ["friend_reqs"] = List(casino, request.Player, accepted: false) }));
        // FriendsOf is put into a list first, so that both counts come from the same set of
        // friends.
        On("GET_FRIENDS_N", request =>
        {
            var friends = friendships.FriendsOf(request.Player).ToList();
            var count = new Record { ["online"] = friends.Count(casino.People.Presence.IsOnline), ["total"] = friends.Count };
            request.Acknowledge(new Record { ["friends_n"] = count });
        });
        OnChange("FRIEND_REQ", friendships.Ask);
        OnChange("ACCEPT_FRIEND_REQ", friendships.Accept);
        OnChange("REJECT_FRIEND_REQ", friendships.Decline);
        OnChange("DELETE_FRIEND_REQ", friendships.Withdraw);
        OnChange("DELETE_FRIEND", friendships.End);
        // An unknown id is refused as NOT_FRIENDS before the amount is read, and GiveChips is not
        // called.
        On("GIVE_FRIEND_MONEY", request =>
            friendships.GiveChips(request.Player, casino.Accounts.ById(request[0]) ?? throw new Refusal("NOT_FRIENDS"), request.Amount(1)));

        void On(string command, Action<Request> answer) => reception.On("social", command, answer);

        // Runs a change from the asking player towards the one named in the first argument. The
        // acknowledgement comes last, so a change that throws is never confirmed.
        void OnChange(string command, Action<Account, Account> change) => On(command, request =>
        {
            change(request.Player, casino.Accounts.Known(request[0]));
            request.Acknowledge(request[0]);
        });
    }

    /// <summary>
    /// An iterator: nothing is looked up until the record that holds it is enumerated, and then the
    /// friendships are read as they stand at that moment.
    /// </summary>
    private static IEnumerable<Record> List(Casino casino, Account player, bool accepted)
    {
        foreach (var (other, friendship) in casino.People.Friendships.Of(player).Where(entry => entry.Friendship.Accepted == accepted))
        {
            var entry = casino.People.Profiles.Entry(other, player);
            entry["since"] = Wire.Text(friendship.Since);
            // True when the asking player is the one in From, so the two sides of a friendship get
            // opposite values.
            entry["owned"] = Wire.Text(friendship.From == player.Id);
            yield return entry;
        }
    }
}
