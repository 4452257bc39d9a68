using core.runtime;
using house.accounts;
using house.net;
using house.runtime;
using house.table;
using house.web;

namespace house;

/// <summary>Everything that is in the house at a moment: players, tables, jackpots. Only the house's thread touches it.</summary>
public sealed class Casino
{
    private const int ComeBackSeconds = 60, SecondsBetweenRounds = 10;

    // Whoever lost the connection, by session: for a while the place is kept.
    private readonly Dictionary<string, Absence> absent = [];
    private int tableNumber;

    public Casino(Scheduler scheduler, AccountBook accounts, RandomSource random, HouseLog log)
    {
        Scheduler = scheduler;
        Accounts = accounts;
        RandomSource = random;
        HouseLog = log;
        Services = new TableServices(scheduler, random, Picture, log.Write);
        scheduler.Every(SecondsBetweenRounds, CloseDeserted);
    }

    /// <summary>A table has been opened.</summary>
    public event Action<PokerTable>? Opened;

    public event Action<PokerTable>? Closed;

    public Scheduler Scheduler { get; }

    public AccountBook Accounts { get; }

    public RandomSource RandomSource { get; }

    public HouseLog HouseLog { get; }

    /// <summary>Where the web service is found.</summary>
    public string WebAddress { get; set; } = "";

    /// <summary>Where the game server is found.</summary>
    public IReadOnlyList<int> GamePorts { get; set; } = [];

    public Dictionary<string, PokerTable> Tables { get; } = [];

    public List<Guest> Guests { get; } = [];

    public Jackpots Jackpots { get; } = new();

    public ScreenshotStore Screenshots { get; } = new();

    public DateTimeOffset Now => Scheduler.Now;

    /// <summary>The house is about to close: no new hands and no new tables.</summary>
    public bool Closing { get; private set; }

    private TableServices Services { get; }

    public Guest? GuestOf(Account player) => Guests.Find(guest => guest.IsLoggedIn && guest.Account == player);

    public string Picture(Account player) => WebAddress + "pic/" + Uri.EscapeDataString(player.Name) + ".png";

    /// <summary>Chips that a player has on all tables.</summary>
    public decimal AtTables(Account player) =>
        Tables.Values.Sum(table => table.SeatOf(player) is { } seat ? seat.Chips + seat.Paid : 0);

    public PokerTable Open(TableRules rules)
    {
        var table = new PokerTable(rules with { Number = ++tableNumber }, Services);
        table.BalanceChanged += SayBalance;
        table.HandOver += hand => Reward(table, hand);
        Tables.Add(table.Rules.Instance, table);
        Opened?.Invoke(table);
        return table;
    }

    /// <summary>A player looks at a table no longer, and leaves the chair if there is one.</summary>
    public void Quit(Guest guest, PokerTable table)
    {
        guest.Tables.Remove(table);
        // The view goes first: a client that has closed the table wants to hear no more of it.
        table.Detach(guest);
        if (table.SeatOf(guest.Account) != null) table.LeaveChair(guest.Account);
        CloseDeserted();
    }

    public void SayBalance(Account player)
    {
        if (player.IsBot) return;
        GuestOf(player)?.Send(Wire.Pipe("cashier", "GET_BALANCE_ACK", player.Balance, AtTables(player), 0));
        Save();
    }

    /// <summary>Keeps the accounts. When the disk is full the game goes on, and the next change tries again.</summary>
    public void Save()
    {
        try
        {
            Accounts.Save(AtTables);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            HouseLog.Write($"The accounts could not be kept: {e.Message}");
        }
    }

    /// <summary>Lets an account in through a new connection. Wherever it was logged in before, it is put out.</summary>
    public void LogIn(Guest guest, Account player)
    {
        if (GuestOf(player) is { } other)
        {
            other.Send(Wire.Pipe("auth", "SESSION_TAKE_OVER_BY", guest.Connection.Address, other.Connection.Address));
            Drop(other);
        }
        foreach (var (session, absence) in absent.Where(entry => entry.Value.Player == player).ToList())
        {
            guest.Tables.UnionWith(absence.Tables);
            absent.Remove(session);
        }
        guest.Account = player;
        player.Address = guest.Connection.Address;
        guest.Session = Tickets.Session();
    }

    /// <summary>Lets a player in again under a session; false when no place is kept for it.</summary>
    public bool Resume(Guest guest, string id, string session)
    {
        // The client can notice a dead line long before the house does.
        if (Guests.Find(other => other.IsLoggedIn && other.Account.Id == id && other.Session == session) is { } old) Drop(old);
        if (!absent.TryGetValue(session, out var absence) || absence.Player.Id != id) return false;
        LogIn(guest, absence.Player);
        return true;
    }

    /// <summary>Ends a connection without a word. The player's seats play on by themselves and wait a while.</summary>
    /// <param name="why">What the client has done to deserve it, for the log.</param>
    public void Drop(Guest guest, string? why = null)
    {
        if (why != null && !guest.IsGone) HouseLog.Write($"A connection was closed because of {why}");
        guest.Close();
        if (!Guests.Remove(guest) || !guest.IsLoggedIn) return;
        foreach (var table in guest.Tables) table.Detach(guest);
        var session = guest.Session;
        absent[session] = new Absence(guest.Account, guest.Tables);
        Scheduler.After(ComeBackSeconds, () =>
        {
            if (!absent.Remove(session, out var absence)) return;
            foreach (var table in absence.Tables)
                if (table.SeatOf(absence.Player) != null) table.LeaveChair(absence.Player);
        });
    }

    /// <summary>Ends a player's stay: all tables are left and nobody can come back under the session.</summary>
    public void PutOut(Guest guest, string lastWord)
    {
        foreach (var table in guest.Tables.ToList()) Quit(guest, table);
        guest.Send(lastWord);
        Guests.Remove(guest);
        guest.Close();
    }

    /// <summary>Announces the end: hands being played are finished, no others begin.</summary>
    public void ShutDown(int seconds)
    {
        Closing = true;
        foreach (var table in Tables.Values) table.Closing = true;
        foreach (var guest in Guests) guest.Send(Wire.Pipe("core", "SERVER_SHUTDOWN", seconds));
        Scheduler.After(seconds, () =>
        {
            foreach (var guest in Guests.ToList()) PutOut(guest, Wire.Pipe("core", "DISCONNECT", "SHUTDOWN"));
        });
    }

    /// <summary>Raises a player's level at a game by one hand, or by the whole rest of a level.</summary>
    public void Rise(Account player, PokerTable table, bool wholeLevel = false)
    {
        var manager = table.Rules.Manager;
        var reached = Levels.Rise(player, manager, Now, wholeLevel);
        table.Voice.Tell(player, "GAME_LEVEL_PROGRESS", Levels.Level(player, manager), Levels.Progress(player, manager));
        if (!reached) return;
        table.Voice.Tell(player, "GAME_LEVEL_UP", 0, Levels.Level(player, manager));
        SayBalance(player);
    }

    // A table that a player opened lasts as long as somebody plays or watches there, or may come back to it. Bots don't count.
    private void CloseDeserted()
    {
        var wanted = Guests.SelectMany(guest => guest.Tables).Concat(absent.Values.SelectMany(absence => absence.Tables)).ToHashSet();
        foreach (var table in Tables.Values.Where(table => table.Rules.Creator != "" && table.Hand == null && !wanted.Contains(table)).ToList())
        {
            if (table.Seats.Any(seat => !seat.Player.IsBot)) continue;
            table.Closing = true;
            foreach (var seat in table.Seats.ToList()) table.LeaveChair(seat.Player);
            Tables.Remove(table.Rules.Instance);
            Closed?.Invoke(table);
        }
    }

    private void Reward(PokerTable table, Hand hand)
    {
        if (hand.Winners.Count == 0) return;
        foreach (var seat in hand.Players) seat.Player.HandsPlayed++;
        foreach (var seat in hand.Winners) seat.Player.HandsWon++;
        var people = hand.Players.Where(seat => !seat.Player.IsBot).ToList();
        foreach (var seat in people) Rise(seat.Player, table);
        if (people.Count > 0) Save();
    }

    private sealed record Absence(Account Player, IReadOnlyCollection<PokerTable> Tables);
}
