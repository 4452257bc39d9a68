namespace house.people;

/// <summary>
/// Who is whose friend, and who has asked. Each change is told to the other side;
/// the one who made it gets the desk's answer.
/// </summary>
public sealed class Friendships(Casino casino)
{
    private const int MostForOnePlayer = 1000;

    private readonly List<Friendship> all = casino.Accounts.Kept<List<Friendship>>("friendships");

    /// <summary>The first player has asked the second.</summary>
    public event Action<Account, Account>? Asked;

    /// <summary>The second player has accepted the first one's request.</summary>
    public event Action<Account, Account>? Made;

    public Friendship? Between(Account one, Account other) =>
        all.Find(pair => pair.Has(one) && pair.Other(one) == other.Id);

    public bool AreFriends(Account one, Account other) => Between(one, other) is { Accepted: true };

    /// <summary>
    /// A player's friendships and open requests. Those with a regular who doesn't play in this run rest.
    /// </summary>
    public IEnumerable<(Account Other, Friendship Friendship)> Of(Account player) =>
        from pair in all
        where pair.Has(player)
        let other = casino.Accounts.ById(pair.Other(player))
        where other != null
        select (other, pair);

    public IEnumerable<Account> FriendsOf(Account player) =>
        Of(player).Where(entry => entry.Friendship.Accepted).Select(entry => entry.Other);

    public void Ask(Account asker, Account other)
    {
        if (asker == other) throw new Refusal("SELF");
        if (Between(asker, other) != null) throw new Refusal("ALREADY");
        if (other.Muted.Contains(asker.Id)) throw new Refusal("MUTED");
        if (all.Count(pair => pair.Has(asker)) >= MostForOnePlayer) throw new Refusal("LIMIT");
        all.Add(new Friendship(asker.Id, other.Id, casino.Now, Accepted: false));
        Tell(other, "FRIEND_REQ_CREATED", asker.Id);
        Asked?.Invoke(asker, other);
    }

    public void Accept(Account player, Account asker)
    {
        all.Add(TakeRequest(asker, player) with { Since = casino.Now, Accepted = true });
        Tell(asker, "FRIEND_REQ_ACCEPTED", player.Id);
        Made?.Invoke(asker, player);
    }

    public void Decline(Account player, Account asker)
    {
        TakeRequest(asker, player);
        Tell(asker, "FRIEND_REQ_REJECTED", player.Id, player.Name);
    }

    public void Withdraw(Account asker, Account other)
    {
        TakeRequest(asker, other);
        Tell(other, "FRIEND_REQ_DELETED", asker.Id);
    }

    public void End(Account player, Account friend)
    {
        if (Between(player, friend) is not { Accepted: true } friendship) throw new Refusal("NOT_FRIENDS");
        all.Remove(friendship);
        Tell(friend, "FRIEND_DELETED", player.Id);
    }

    /// <summary>Moves chips from one friend to the other; both get the same message.</summary>
    public void GiveChips(Account giver, Account friend, decimal chips)
    {
        if (!AreFriends(giver, friend)) throw new Refusal("NOT_FRIENDS");
        if (chips <= 0) throw new Refusal("AMOUNT");
        casino.Ledger.Transfer(giver, friend, chips);
        var news = Wire.Pipe("social", "GIVE_FRIEND_MONEY_ACK", giver.Id, giver.Name, casino.Picture(giver), friend.Id, 0, 0, chips);
        casino.Send(giver, news);
        casino.News.Tell(friend, news, chips);
    }

    /// <summary>Sends a message to those of a player's friends who are connected.</summary>
    public void TellFriends(Account player, string message)
    {
        foreach (var guest in casino.Guests.Where(guest => guest.IsLoggedIn && AreFriends(guest.Account, player)))
            guest.Send(message);
    }

    private Friendship TakeRequest(Account asker, Account asked)
    {
        if (Between(asker, asked) is not { Accepted: false } request || request.From != asker.Id)
            throw new Refusal("NO_REQUEST");
        all.Remove(request);
        return request;
    }

    private void Tell(Account player, string command, params ReadOnlySpan<object?> fields)
    {
        casino.Accounts.MarkChanged();
        casino.Send(player, Wire.Pipe("social", command, fields));
    }
}
