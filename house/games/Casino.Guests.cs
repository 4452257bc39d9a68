namespace house.games;

// Who is here, and who may come back after a lost connection.
public sealed partial class Casino
{
    private const int ComeBackSeconds = 60, AwaySeconds = 10;

    // Whoever lost the connection: for a while the place is kept.
    private readonly List<Guest> absent = [];

    /// <summary>A player has logged in. Coming back after a lost connection is no new login.</summary>
    public event Action<Guest>? LoggedIn;

    /// <summary>A player is connected no longer, but may still come back.</summary>
    public event Action<Account>? Disconnected;

    /// <summary>A player hasn't come back soon: the game was closed, or the connection is really gone. The place is still kept.</summary>
    public event Action<Account>? WentAway;

    /// <summary>A player has taken up the kept place under the same session.</summary>
    public event Action<Account>? CameBack;

    /// <summary>A player has logged out, has logged in elsewhere, or has not come back in time.</summary>
    public event Action<Account>? LoggedOut;

    public List<Guest> Guests { get; } = [];

    private IEnumerable<List<GameInstance>> GameLists => Guests.Concat(absent).Select(guest => guest.Games);

    public Guest? GuestOf(Account player) =>
        Guests.Find(guest => guest.IsLoggedIn && guest.Account == player);

    /// <summary>
    /// The games that a player has joined, also while the place is only kept; null
    /// for somebody who isn't in the house.
    /// </summary>
    public List<GameInstance>? GamesOf(Account player) =>
        (GuestOf(player) ?? absent.Find(guest => guest.Account == player))?.Games;

    /// <summary>Sends a message to a player; nothing happens when the player isn't connected.</summary>
    public void Send(Account player, string text) => GuestOf(player)?.Send(text);

    /// <summary>Tells everybody what has happened to a player, who hears it upon coming back at the latest.</summary>
    /// <param name="chips">What has come into the player's account with it.</param>
    public void Announce(Account player, string text, decimal chips)
    {
        foreach (var guest in Guests.Where(guest => guest.IsLoggedIn && guest.Account != player)) guest.Send(text);
        News.Tell(player, text, chips);
    }

    /// <summary>Lets an account in through a new connection. Wherever it was logged in before, it is put out.</summary>
    /// <param name="welcome">Makes the first message, once the session is known.</param>
    public void LogIn(Guest guest, Account player, Func<string> welcome)
    {
        if (TakeOver(guest, player)) LoggedOut?.Invoke(player);
        player.Arrived = Now;
        guest.Send(welcome());
        LoggedIn?.Invoke(guest);
    }

    /// <summary>Lets a player in again under a session; false when no place is kept for it.</summary>
    public bool Resume(Guest guest, string id, string session)
    {
        // The client can notice a dead connection long before the house does.
        if (Guests.Find(IsMeant) is { } old) Drop(old);
        if (absent.Find(IsMeant) is not { Account: var player }) return false;
        TakeOver(guest, player);
        guest.FormerSession = session;
        CameBack?.Invoke(player);
        return true;

        bool IsMeant(Guest other) =>
            other.IsLoggedIn && other.Account.Id == id && (other.Session == session || other.FormerSession == session);
    }

    /// <summary>
    /// Ends a connection without a message. The player's seats play on by themselves and wait a while.
    /// </summary>
    /// <param name="why">What the client has done to deserve it, for the log.</param>
    public void Drop(Guest guest, string? why = null)
    {
        if (why != null && !guest.IsGone) Log.Write($"A connection was closed because of {why}");
        if (!Disconnect(guest)) return;
        absent.Add(guest);
        foreach (var game in guest.Games.ToList()) game.Detach(guest);
        Scheduler.After(AwaySeconds, () =>
        {
            if (absent.Contains(guest)) WentAway?.Invoke(guest.Account);
        });
        Scheduler.After(ComeBackSeconds, () =>
        {
            if (!absent.Remove(guest)) return;
            foreach (var game in guest.Games)
                if (game.SeatOf(guest.Account) != null) game.LeaveChair(guest.Account);
            LoggedOut?.Invoke(guest.Account);
        });
    }

    /// <summary>Ends a player's stay: all games are left and nobody can come back under the session.</summary>
    public void PutOut(Guest guest, string lastMessage)
    {
        foreach (var game in guest.Games.ToList()) Quit(guest, game);
        Ledger.Announce();
        guest.Send(lastMessage);
        if (Disconnect(guest)) LoggedOut?.Invoke(guest.Account);
    }

    // Closing sends what is still waiting, and that too has to be on the disk first. True when a player has gone with it.
    private bool Disconnect(Guest guest)
    {
        guest.Close(Accounts.Save(Ledger.Total));
        if (!Guests.Remove(guest) || !guest.IsLoggedIn) return false;
        Disconnected?.Invoke(guest.Account);
        return true;
    }

    // The new connection inherits the player's games; true when the player was still in the house.
    private bool TakeOver(Guest guest, Account player)
    {
        if (GuestOf(player) is { } other)
        {
            other.Send(Wire.Pipe("auth", "SESSION_TAKE_OVER_BY", guest.Connection.Address, other.Connection.Address));
            Drop(other);
        }
        var kept = absent.FindAll(left => left.Account == player);
        foreach (var left in kept)
        {
            guest.Games.AddRange(left.Games);
            guest.SeatAt = left.SeatAt;
            absent.Remove(left);
        }
        guest.Account = player;
        player.Address = guest.Connection.Address;
        guest.Session = Identifiers.Session();
        return kept.Count > 0;
    }
}
