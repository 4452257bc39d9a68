using house.web;

namespace house.games.tournaments;

/// <summary>
/// The house's poker tournaments: announces them, has the regulars fill them,
/// starts them, and keeps their results for a while.
/// </summary>
public sealed class Programme(Casino casino)
{
    private const int FillSeconds = 10, SecondsBetweenRounds = 5, RecentResults = 3, PlacesKeptFree = 4, SecondsBetweenRegulars = 100;

    private readonly List<Tournament> all = [];
    private readonly Dictionary<(Tournament, Account), IDisposable> waits = [];
    private readonly TournamentBooks books = casino.Accounts.Kept<TournamentBooks>("tournaments");

    public event Action<Tournament>? Announced;

    /// <summary>It was cancelled, or its result is old.</summary>
    public event Action<Tournament>? Dropped;

    public IReadOnlyList<Tournament> All => all;

    private Random Random => field ??= casino.RandomSource.For("tournaments");

    public Tournament? Find(string name) => all.Find(tournament => tournament.Name == name);

    /// <summary>The run of a plan that is still to start.</summary>
    public Tournament? NextOf(TournamentPlan? plan) =>
        all.Find(tournament => tournament.IsWaiting && ReferenceEquals(tournament.Plan, plan));

    /// <summary>Offers these from now on, as far as there are regulars enough to fill them.</summary>
    public void Open(IEnumerable<TournamentPlan> plans)
    {
        EntryFees.Return(casino);
        foreach (var plan in plans.Where(plan => plan.Field <= casino.Regulars.All.Count + 1)) Announce(plan);
        casino.LoggedIn += guest => guest.Games.AddRange([.. TablesOf(guest.Account).Except(guest.Games)]);
        casino.Scheduler.Every(SecondsBetweenRounds, Tidy);
        casino.Scheduler.Every(SecondsBetweenRegulars, () =>
        {
            foreach (var tournament in all.Where(tournament => tournament.Plan.IsScheduled))
                Invite(tournament, Math.Min(tournament.Players.Count + 1, tournament.Plan.Field - PlacesKeptFree));
        });
    }

    /// <summary>
    /// The evening is well under way when the first guest arrives: one run of this
    /// plan is over, and one is being played.
    /// </summary>
    public void CatchUp(TournamentPlan plan)
    {
        var field = casino.Regulars.All.OrderBy(_ => Random.Next()).Take(plan.Field).ToList();
        if (field.Count < plan.Field) return;
        var start = NextStart(plan, casino.Now).AddMinutes(-3 * plan.Every);
        Add(plan, start).Recall(field, start.AddMinutes(27));
        var running = Add(plan, casino.Now);
        Invite(running, plan.Field);
        running.Begin();
    }

    /// <summary>Opens the next run of a plan, with a few regulars in it.</summary>
    public Tournament Announce(TournamentPlan plan, DateTimeOffset? after = null)
    {
        var tournament = Add(plan, plan.IsScheduled ? NextStart(plan, after ?? casino.Now) : null);
        if (tournament.RegistrationOpens is { } opens && opens > casino.Now)
            At(opens, tournament.OpenRegistration);
        if (tournament.Start is { } start) At(start, () => Start(tournament));
        Invite(tournament, plan.Field / 3);
        return tournament;
    }

    /// <summary>A person has registered. A sit-and-go starts when it is full, which the regulars soon see to.</summary>
    public void OnRegistered(Tournament tournament, Account player)
    {
        if (tournament.Plan.IsScheduled) return;
        // Who had registered before, and took it back, waits anew.
        if (waits.Remove((tournament, player), out var earlier)) earlier.Dispose();
        if (tournament.IsFull) Start(tournament);
        else waits[(tournament, player)] = casino.Scheduler.After(FillSeconds, () =>
        {
            waits.Remove((tournament, player));
            if (tournament.Players.Contains(player)) Start(tournament);
        });
    }

    /// <summary>Fills it up and starts it now, or cancels it for lack of players.</summary>
    public void Start(Tournament tournament)
    {
        if (!tournament.IsWaiting || casino.Closing) return;
        var planned = tournament.Start;
        tournament.OpenRegistration();
        Invite(tournament, tournament.Plan.Field);
        if (tournament.IsFull) tournament.Begin();
        else tournament.Cancel();
        Announce(tournament.Plan, planned);
    }

    private static DateTimeOffset NextStart(TournamentPlan plan, DateTimeOffset after)
    {
        var runs = Math.Floor(((after - DateTimeOffset.UnixEpoch).TotalMinutes - plan.Offset) / plan.Every) + 1;
        return DateTimeOffset.UnixEpoch.AddMinutes(runs * plan.Every + plan.Offset);
    }

    private IEnumerable<GameInstance> TablesOf(Account player) =>
        all.Select(tournament => tournament.Seating.TableOf(player)).OfType<GameInstance>();

    private void At(DateTimeOffset moment, Action act) =>
        casino.Scheduler.After((moment - casino.Now).TotalSeconds, act);

    private Tournament Add(TournamentPlan plan, DateTimeOffset? start)
    {
        var tournament = new Tournament(casino, plan, ++books.LastNumber, start);
        all.Add(tournament);
        Announced?.Invoke(tournament);
        return tournament;
    }

    private void Invite(Tournament tournament, int players)
    {
        if (tournament.Phase != Phase.Registering) return;
        var willing = casino.Regulars.All.Where(bot => tournament.Objection(bot) == null).OrderBy(_ => Random.Next()).ToList();
        // First those with a face that isn't there yet.
        var distinct = willing.ExceptBy(tournament.Players.Select(Faces.Of), Faces.Of);
        foreach (var bot in distinct.Union(willing).Take(players - tournament.Players.Count).ToList())
            tournament.Register(bot);
    }

    // Of the regulars' own results only the latest are kept, those of a person for a day.
    private void Tidy()
    {
        foreach (var tournament in all.Where(tournament => casino.Closing || tournament.Seating.Tables.Any(table => table.Closing)).ToList())
            tournament.Cancel();
        var old = all.Where(tournament => tournament.Phase == Phase.Completed)
            .OrderByDescending(tournament => tournament.End).Skip(RecentResults)
            .Where(tournament => tournament.Players.All(player => player.IsBot) || tournament.End < casino.Now.AddDays(-1));
        foreach (var tournament in all.Where(tournament => tournament.Phase == Phase.Cancelled).Concat(old).ToList())
        {
            all.Remove(tournament);
            Dropped?.Invoke(tournament);
        }
    }
}
