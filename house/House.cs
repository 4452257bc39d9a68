using core.net;
using house.bots;
using house.web;

namespace house;

/// <summary>The practice server: a small web service and a game server on loopback, with bots at the tables.</summary>
/// <example><code>using var house = House.Start(new HouseOptions { Seed = 7 });</code></example>
public sealed class House : IDisposable
{
    private const int MostConnections = 16, HandshakeSeconds = 10, SilentSeconds = 150;

    // Clients log in as soon as the handshake is done, and give up after as long.
    private const int LoginSeconds = 30;

    // What a player asks at once takes less. Whoever needs more goes on when everybody else has had a turn.
    private static readonly TimeSpan Turn = TimeSpan.FromMilliseconds(10);

    private readonly Keys keys;
    private readonly HandshakeAcceptor acceptor;
    private readonly HouseLog log;
    private readonly TimeProvider clock;
    private readonly Casino casino;
    private readonly Reception reception;
    private readonly HouseThread thread;
    private readonly GameServer game;
    private readonly WebService web;
    private readonly Lazy<Tracker?> tracker;
    private readonly IInterpreter? interpreter;
    private readonly FileStream? claim;

    private House(HouseOptions options, FileStream? claim)
    {
        this.claim = claim;
        log = new HouseLog(options.Log);
        clock = options.Clock;
        interpreter = options.Interpreter;
        // New keys take the longest, so they are made while the tables are laid.
        var making = Task.Run(() => Keys.Open(options.KeysFolder, log));
        tracker = new(() =>
            options.TicketsFolder is { } tickets ? new Tracker(options.TrackerPort, tickets, Keys.OpenTracker(options.KeysFolder, log)) : null);
        var accounts = new AccountBook(options.AccountsFile, log, options.Warn);
        casino = new Casino(new Scheduler(options.Clock.GetUtcNow()), accounts, new RandomSource(options.Seed), log);
        if ((accounts.Folder ?? options.KeysFolder) is { } folder)
            casino.People.Invitations.Folder = Path.Combine(folder, "invitations");
        reception = new Reception(casino);
        if (options.TrialAccounts) OpenTrialAccounts();
        casino.Start(options.Bots);
        if (options.GivesPresents) BeginPresents();
        casino.Scheduler.Every(SilentSeconds / 5, DropSilent);

        keys = making.GetAwaiter().GetResult();
        casino.Shop.Orders.Key = keys.Receipts;
        casino.Shop.HasStore = options.HasStore;
        acceptor = new HandshakeAcceptor(keys.HandshakeModulus, keys.HandshakeExponent);
        var settings = new ClientSettings(casino, keys.HandshakeModulus);
        settings.AddCommands(reception.Operator);
        thread = new HouseThread(clock, casino.Scheduler, () => casino.Flush(), error => log.Write($"Something went wrong: {error}"));
        accounts.SaveAgain = () => thread.Post(() => { });
        try
        {
            game = new GameServer(options.GamePorts, Admit);
            var logins = new Logins(thread, casino, reception.Auth, keys.Passwords);
            web = new WebService(options.WebPort, options.WebDoor, thread, casino, settings, logins, new PracticeStore(thread, casino));
        }
        catch
        {
            game?.Dispose();
            Finish();
            throw;
        }
        Ask(_ => (casino.GamePorts, casino.WebAddress) = (game.Ports, web.Address));
    }

    /// <summary>The web service's address, ending in "/": what a brand record calls its API address.</summary>
    public string WebAddress => web.Address;

    /// <summary>The ports the game server really listens on.</summary>
    public IReadOnlyList<int> GamePorts => game.Ports;

    /// <summary>The certificate, as PEM text, under which clients encrypt passwords.</summary>
    public string Certificate => keys.Certificate;

    /// <summary>
    /// Takes bug reports; null for a house without a folder for them. It opens when it is first asked for.
    /// </summary>
    public Tracker? Tracker => tracker.Value;

    /// <summary>Opens the doors and returns when both services listen.</summary>
    /// <exception cref="IOException">Another house has the accounts, or a port.</exception>
    public static House Start(HouseOptions? options = null)
    {
        options ??= new HouseOptions();
        var claim = options.AccountsFile is { } accounts ? AccountsFile.Claim(accounts) : null;
        try
        {
            return new House(options, claim);
        }
        catch
        {
            claim?.Dispose();
            throw;
        }
    }

    /// <summary>Runs an operator command, such as "log on" or "balance 5000", and returns what it has to say.</summary>
    public string Do(string command) => Ask(_ => reception.Operator.Run(command));

    /// <summary>
    /// Looks at the house, or changes it, on its own thread; what that leads to has
    /// been saved and sent on return.
    /// </summary>
    public T Ask<T>(Func<Casino, T> question)
    {
        var (answer, saved) = thread.Ask(() => (question(casino), casino.Flush()));
        saved.Wait();
        return answer;
    }

    public void Dispose()
    {
        Ask(_ =>
        {
            casino.Accounts.MarkChanged();
            casino.Flush();
            foreach (var guest in casino.Guests.ToList()) casino.Drop(guest);
            return true;
        });
        game.Dispose();
        web.Dispose();
        if (tracker.IsValueCreated) Tracker?.Dispose();
        Finish();
    }

    /// <summary>Serves a client, as it does each that comes through a game port, until the connection has ended.</summary>
    public Task Admit(ILine line)
    {
        var connection = new Connection(line, acceptor, clock);
        var guest = new Guest(connection) { Interpreter = interpreter };
        thread.Post(() =>
        {
            guest.LastHeard = casino.Uptime;
            casino.Guests.Add(guest);
            // The newest may be a player who is coming back.
            if (casino.Guests.Count > MostConnections) casino.Drop(casino.Guests.Find(other => !other.IsLoggedIn)!, "too many connections");
            casino.Scheduler.After(HandshakeSeconds, () =>
            {
                if (!connection.IsReady) casino.Drop(guest, "a handshake that did not come");
            });
            casino.Scheduler.After(LoginSeconds, () =>
            {
                if (!guest.IsLoggedIn) casino.Drop(guest, "a login that did not come");
            });
        });
        return Serve();

        async Task Serve()
        {
            var reason = await connection.Run(async texts =>
            {
                for (var waiting = new Queue<string>(texts); waiting.Count > 0;) await thread.Do(() => Answer(guest, waiting));
            });
            thread.Post(() => casino.Drop(guest, reason));
        }
    }

    // Another house may have the accounts only when nothing writes them here any more.
    private void Finish()
    {
        thread.Dispose();
        casino.Accounts.Finish(casino.Ledger.Total);
        claim?.Dispose();
    }

    private void Answer(Guest guest, Queue<string> waiting)
    {
        if (guest.IsCutOff) casino.Drop(guest);
        else guest.LastHeard = casino.Uptime;
        var begun = clock.GetTimestamp();
        do
        {
            var text = waiting.Dequeue();
            if (!guest.IsGone && interpreter?.Answers(guest, text) != true) reception.Receive(guest, text);
        }
        while (waiting.Count > 0 && clock.GetElapsedTime(begun) < Turn);
        guest.HasAskedMore = waiting.Count > 0;
    }

    // One who has everything, and one whose chips are running out.
    private void OpenTrialAccounts()
    {
        if (casino.Accounts.Find("player") == null)
            casino.Ledger.GiveVipDays(casino.OpenAccount("player", Passwords.Hash("Player1"), 100_000), 30, Reason.Opening);
        if (casino.Accounts.Find("guest") == null)
            casino.OpenAccount("guest", Passwords.Hash("Guest1"), 2_000);
    }

    private void BeginPresents()
    {
        casino.Shop.Presents.Begin();
        GiftGiving.Begin(casino);
    }

    private void DropSilent()
    {
        foreach (var guest in casino.Guests.Where(guest => guest.LastHeard < casino.UptimeIn(-SilentSeconds)).ToList())
            casino.Drop(guest, "a long silence");
    }
}
