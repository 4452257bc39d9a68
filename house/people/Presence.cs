using house.games.poker;

namespace house.people;

/// <summary>
/// Who is in the house. Friends hear when somebody comes and goes, sits down at a cash table and gets up.
/// </summary>
public sealed class Presence
{
    private readonly Casino casino;
    private readonly Friendships friendships;

    // Their friends know that they have gone, though they may come back: regulars, and players whose places are kept.
    private readonly HashSet<Account> away = [];

    public Presence(Casino casino, Friendships friendships)
    {
        this.casino = casino;
        this.friendships = friendships;
        casino.LoggedIn += guest => Announce(guest.Account, "FRIEND_LOGGED_IN");
        casino.WentAway += Leaves;
        casino.CameBack += Returns;
        casino.LoggedOut += player =>
        {
            Leaves(player);
            away.Remove(player);
        };
        casino.SatDown += OnSatDown;
        casino.GotUp += (game, player) => TellOfChair(game, player, "FRIEND_LEFT_CHAIR", player.Id, player.Name);
    }

    public bool IsOnline(Account player) =>
        player.IsBot ? !away.Contains(player) : casino.GuestOf(player) != null;

    public void Leaves(Account player)
    {
        if (away.Add(player)) Announce(player, "FRIEND_LOGGED_OUT");
    }

    public void Returns(Account player)
    {
        if (!away.Remove(player)) return;
        player.Arrived = casino.Now;
        Announce(player, "FRIEND_LOGGED_IN");
    }

    /// <summary>
    /// Sends news about a player to all who see that player: friends, those asked,
    /// and whoever watches the table.
    /// </summary>
    public void TellAllWhoSee(Account player, string message)
    {
        foreach (var guest in casino.Guests.Where(guest => guest.IsLoggedIn))
            if (guest.Account == player || friendships.Between(guest.Account, player) != null
                || guest.Games.Exists(game => game.SeatOf(player) != null))
                guest.Send(message);
    }

    private void Announce(Account player, string command)
    {
        player.LastSeen = casino.Now;
        if (!player.IsBot) casino.Accounts.MarkChanged();
        friendships.TellFriends(player, Wire.Pipe("social", command, player.Id, player.Name, casino.Picture(player)));
    }

    private void OnSatDown(GameInstance game, Account player)
    {
        // A tournament that a regular has entered starts whether or not they were out for a walk.
        if (player.IsBot) Returns(player);
        TellOfChair(game, player, "FRIEND_CHOSEN_CHAIR", game.Privacy.ToUpperInvariant(), player.Id, player.Name, (int)SeatState.Playing);
    }

    // Clients offer to join whatever they hear of here.
    private void TellOfChair(GameInstance game, Account player, string command,
        params ReadOnlySpan<object?> fields)
    {
        if (game is PokerTable { Tournament: null })
            friendships.TellFriends(player, Wire.Pipe("social", command, [game.Instance, game.Name, .. fields]));
    }
}
