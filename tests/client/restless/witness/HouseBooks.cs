using core.models.players;
using house.accounts;
using house.games;
using house.games.tournaments;
using house.people;

namespace tests.client.restless.witness;

/// <summary>What the house knows, and has written down since the player came: who had which chips from whom, and who said what.</summary>
internal sealed class HouseBooks
{
    // In seconds: news may have waited for the end of a broken connection.
    private const double Latest = 180;

    private readonly HeadlessGame game;
    private readonly Watchdog dog;
    private readonly List<Booking> bookings = [];
    private readonly List<Line> lines = [];
    private readonly List<PlayedRound> rounds = [];
    private double loggedInAt;

    public HouseBooks(HeadlessGame game, Watchdog dog)
    {
        (this.game, this.dog) = (game, dog);
        Callback.subscribe(typeof(Player), PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        Casino = game.House.Ask(casino =>
        {
            casino.Ledger.Booked += (player, chips, reason) => bookings.Add(new(dog.Now, player, chips, reason));
            casino.People.Chat.Delivered += (writer, reader, text) => lines.Add(new(dog.Now, writer, reader, text));
            casino.RoundPlayed += rounds.Add;
            return casino;
        });
    }

    public Casino Casino { get; }

    /// <summary>Whoever is logged in.</summary>
    public Account Me => Casino.Accounts.ById(Player.self.id!)!;

    /// <summary>Where the player sits.</summary>
    public IEnumerable<GameInstance> MyGames => Casino.Games.Values.Where(game => game.SeatOf(Me) != null);

    /// <summary>The player's places in poker tournaments.</summary>
    public IEnumerable<Placing> Places => Casino.Tournaments.All.SelectMany(tournament => tournament.Placings).Where(placing => placing.Player == Me);

    public IReadOnlyList<Line> Lines => lines;

    public IReadOnlyList<PlayedRound> Rounds => rounds;

    /// <summary>What the game has asked the house for last, and when.</summary>
    public (double At, string Deed)? AskedFor { get; private set; }

    /// <summary>All that is asked of the books is asked here: only the house's own thread may read in them.</summary>
    public T? Ask<T>(Func<HouseBooks, T> question) =>
        game.House.Ask(casino => casino.Accounts.ById(Player.self.id ?? "") is null ? default : question(this));

    public void Note(string request) => AskedFor = (dog.Now, request);

    public bool IsRecent(double at) => dog.Now - at < Latest;

    public bool IsRecent(DateTimeOffset date) => Casino.Now - date < TimeSpan.FromSeconds(Latest);

    public Account? Find(string name) => Casino.Accounts.All.FirstOrDefault(player => player.Name == name);

    /// <summary>Whoever has chosen a name is still called by the first one in what was written before.</summary>
    public string NameOf(string name) => Casino.Accounts.All.FirstOrDefault(player => player.LoginName == name)?.Name ?? name;

    public Friendship? FriendshipWith(string name) => Find(name) is { } other ? Casino.People.Friendships.Between(Me, other) : null;

    /// <summary>What the player and another one have said to each other since the login, in private.</summary>
    public IEnumerable<string> Said(Account other) =>
        lines.Where(line => line.At > loggedInAt && (line.Writer == Me && line.Reader == other || line.Writer == other && line.Reader == Me))
            .Select(line => line.Text);

    /// <summary>The player's own bookings, as far as a notice could still speak of them.</summary>
    public IEnumerable<Booking> Lately(params Reason[] reasons) =>
        bookings.Where(booking => booking.Player == Me && IsRecent(booking.At) && (reasons is [] || reasons.Contains(booking.Reason)));

    /// <summary>Such a sum, as the game writes it, has been booked for somebody for one of these reasons.</summary>
    public bool HasBooked(Account? player, string chips, params Reason[] reasons) =>
        bookings.Exists(booking => booking.Player == player && reasons.Contains(booking.Reason)
            && (Math.Abs(booking.Chips).Whole() == chips || Math.Abs(booking.Chips).Short() == chips));

    /// <summary>The game has heard what stands here by now.</summary>
    public bool HaveArrived => dog.IsCalm;

    /// <summary>When one player gave another so many chips.</summary>
    public IEnumerable<double> Transfers(Account? from, Account? to, string chips) => bookings.Zip(bookings.Skip(1))
        .Where(pair => pair is { First: { Reason: Reason.Transfer, Chips: < 0 }, Second: { Reason: Reason.Transfer, Chips: > 0 } }
            && pair.First.Player == from && pair.Second.Player == to && pair.Second.Chips.Whole() == chips)
        .Select(pair => pair.First.At);

    private void OnLogin(Message message) => loggedInAt = dog.Now;

    public sealed record Line(double At, Account Writer, Account Reader, string Text);

    public sealed record Booking(double At, Account Player, decimal Chips, Reason Reason);
}
