using house.bots;
using house.games.poker;
using house.games.tournaments;
using house.people;
using house.shop;
using house.web;

namespace house.games;

/// <summary>
/// Everything that is in the house at a moment: players, games, jackpots. Only the house's thread touches it.
/// </summary>
public sealed partial class Casino
{
    private const int SecondsBetweenChecks = 10, NewcomerPoints = 1500, MostOpenGames = 10;

    private int gameNumber;

    public Casino(Scheduler scheduler, AccountBook accounts, RandomSource randomSource, HouseLog log)
    {
        Scheduler = scheduler;
        Accounts = accounts;
        RandomSource = randomSource;
        Log = log;
        Ledger = new Ledger(accounts, scheduler, Send);
        News = new News(this);
        Jackpots = new Jackpots(this);
        Regulars = new Regulars(this);
        People = new Community(this);
        Shop = new Shop(this);
        Tournaments = new Programme(this);
        scheduler.Every(SecondsBetweenChecks, CloseDeserted);
    }

    /// <summary>
    /// The desks are open and the regulars have come: the time to lay the tables that are always there.
    /// </summary>
    public event Action? Started;

    public event Action<GameInstance>? Opened;

    public event Action<GameInstance>? Closed;

    public event Action<GameInstance, Account>? SatDown;

    public event Action<GameInstance, Account>? GotUp;

    /// <summary>A round has been decided: once for each who played in it, bots too.</summary>
    public event Action<PlayedRound>? RoundPlayed;

    /// <summary>After <see cref="ShutDown"/> the last player has gone.</summary>
    public event Action? Emptied;

    public Scheduler Scheduler { get; }

    public AccountBook Accounts { get; }

    public Ledger Ledger { get; }

    public RandomSource RandomSource { get; }

    public HouseLog Log { get; }

    /// <summary>Where the web service is found.</summary>
    public string WebAddress { get; set; } = "";

    /// <summary>Where the game server is found.</summary>
    public IReadOnlyList<int> GamePorts { get; set; } = [];

    /// <summary>All open tables and machines, by instance name.</summary>
    public Dictionary<string, GameInstance> Games { get; } = [];

    public News News { get; }

    public Jackpots Jackpots { get; }

    public Regulars Regulars { get; }
    public Community People { get; }

    public Shop Shop { get; }

    public Programme Tournaments { get; }

    public ScreenshotStore Screenshots { get; } = new();

    /// <inheritdoc cref="Scheduler.Now"/>
    public DateTimeOffset Now => Scheduler.Now;

    /// <inheritdoc cref="Scheduler.Uptime"/>
    public TimeSpan Uptime => Scheduler.Uptime;

    /// <summary>What the <see cref="Uptime"/> will be after so many seconds.</summary>
    public TimeSpan UptimeIn(double seconds) => Uptime + TimeSpan.FromSeconds(seconds);

    /// <summary>The house is about to close: no new rounds and no new games.</summary>
    public bool Closing { get; private set; }

    public void Start(int bots)
    {
        Regulars.Invite(bots);
        Started?.Invoke();
    }

    public string Picture(Account player) => player.Portrait is { } portrait
        ? $"{WebAddress}portrait/{player.Id}.jpg?ts={portrait.Version}"
        : $"{WebAddress}pic/{Uri.EscapeDataString(player.LoginName ?? player.Name)}.png";

    public Account OpenAccount(string name, string passwordHash, decimal chips)
    {
        var player = Accounts.Add(new Account { Id = Identifiers.Player(), Name = name, PasswordHash = passwordHash, Registered = Now });
        Ledger.Give(player, chips, Reason.Opening);
        Ledger.GivePoints(player, NewcomerPoints, Reason.Opening);
        return player;
    }

    public TGame Open<TGame>(TGame game) where TGame : GameInstance
    {
        Games.Add(game.Instance, game);
        Ledger.Add(game);
        Opened?.Invoke(game);
        return game;
    }

    /// <summary>Takes a game away between two rounds. Who still sits there gets up.</summary>
    public void Close(GameInstance game)
    {
        game.Closing = true;
        foreach (var seat in game.Seats.ToList()) game.LeaveChair(seat.Player);
        foreach (var games in GameLists) games.Remove(game);
        Games.Remove(game.Instance);
        Ledger.Remove(game);
        Closed?.Invoke(game);
    }

    /// <summary>Why a player may not open one more game; null when nothing speaks against it.</summary>
    public string? ObjectionToNewGame(Guest guest) =>
        Closing ? "SHUTDOWN" : guest.Games.Count >= MostOpenGames ? "GAMES_N_LIMIT" : null;

    /// <summary>Lets a player look at a game, and sends its terms from the manager that was asked.</summary>
    public static void Join(Guest guest, GameInstance game, string manager)
    {
        if (!guest.Games.Contains(game)) guest.Games.Add(game);
        guest.Send(Wire.Pipe(manager, "CHOOSE_GAME_ACK", [.. game.Terms.Select(term => $"{term.Key}={term.Value}")]));
    }

    /// <summary>A player looks at a game no longer, and leaves the chair if there is one.</summary>
    public void Quit(Guest guest, GameInstance game)
    {
        guest.Games.Remove(game);
        // The view goes first: a client that has closed the game wants to hear no more of it.
        game.Detach(guest);
        if (game.SeatOf(guest.Account) != null) game.LeaveChair(guest.Account);
        CloseDeserted();
    }

    /// <summary>A game has decided a player's round.</summary>
    public void Report(PlayedRound round)
    {
        if (!round.Player.IsBot)
        {
            if (round.Game.Tournament == null) Levels.Rise(round.Player, round.Game);
            Accounts.MarkChanged();
        }
        RoundPlayed?.Invoke(round);
    }

    /// <summary>Saves what has changed, and only then sends: what a player has been told is on the disk.</summary>
    /// <returns>Ends when it is saved.</returns>
    public Task Flush()
    {
        News.TellMissed();
        Ledger.Announce();
        var saved = Accounts.Save(Ledger.Total);
        foreach (var guest in Guests) guest.Flush(Uptime, Log.Sent, saved);
        return saved;
    }

    /// <summary>Announces the end: rounds being played are finished, no others begin.</summary>
    public void ShutDown(int seconds)
    {
        Closing = true;
        foreach (var game in Games.Values) game.Closing = true;
        foreach (var guest in Guests) guest.Send(Wire.Pipe("core", "SERVER_SHUTDOWN", seconds));
        Scheduler.After(seconds, PutOutAll);
    }

    // Whoever is in a hand plays it to its end first, and so loses no bet.
    private void PutOutAll()
    {
        // Whoever was put out a second ago has heard why.
        if (Guests.Exists(guest => guest.IsLoggedIn)) Scheduler.After(1, PutOutAll);
        else Emptied?.Invoke();
        foreach (var guest in Guests.Where(guest => !guest.Games.Exists(game => game is PokerTable table && table.IsPlayedFor(guest.Account))).ToList())
            PutOut(guest, Wire.Pipe("core", "DISCONNECT", "SHUTDOWN"));
    }

    internal int NextGameNumber() => ++gameNumber;

    internal void ReportSatDown(GameInstance game, Account player) => SatDown?.Invoke(game, player);

    internal void ReportGotUp(GameInstance game, Account player) => GotUp?.Invoke(game, player);

    // A game that was opened for a player lasts as long as somebody plays or watches
    // there, or may come back to it. Bots don't count.
    private void CloseDeserted()
    {
        var wanted = GameLists.SelectMany(games => games).ToHashSet();
        foreach (var game in Games.Values.Where(game => game.IsTemporary && !game.InRound && !wanted.Contains(game)).ToList())
            if (game.Seats.All(seat => seat.Player.IsBot)) Close(game);
    }
}
