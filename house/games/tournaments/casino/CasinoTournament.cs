namespace house.games.tournaments.casino;

/// <summary>One run of a casino tournament: what a round wins beyond its bets counts as points.</summary>
public sealed class CasinoTournament(Casino casino, CasinoTournamentPlan plan, DateTimeOffset start)
{
    private readonly EntryFees fees = new(casino, plan.Fee);
    private readonly OrderedDictionary<Account, decimal> points = [];
    private readonly TimeSpan begun = start - casino.Now + casino.Uptime;
    private TimeSpan? closed;

    public CasinoTournamentPlan Plan => plan;

    public DateTimeOffset Start => casino.Scheduler.DateAt(begun);

    public DateTimeOffset End => casino.Scheduler.DateAt(closed ?? begun + TimeSpan.FromMinutes(CasinoTournamentPlan.Minutes));

    /// <summary>Its time is up. Rounds that began before are still played out.</summary>
    public bool HasEnded => IsClosed || casino.Now >= End;

    public bool IsClosed => closed != null;

    public IReadOnlyCollection<Account> Players => points.Keys;

    /// <summary>The leader first. Of two with equal points, the one who registered earlier is ahead.</summary>
    public List<(Account Player, decimal Points)> Ranking =>
        [.. points.Select(entry => (entry.Key, entry.Value)).OrderByDescending(entry => entry.Value)];

    public bool Has(Account player) => points.ContainsKey(player);

    public void Register(Account player)
    {
        if (casino.Closing) throw new Refusal("SHUTDOWN");
        if (IsClosed) throw new Refusal("STATE");
        if (Has(player)) throw new Refusal("ALREADY");
        if (fees.Objection(player) is { } objection) throw objection;
        fees.Collect(player);
        points[player] = 0;
    }

    public void Score(Account player, decimal won) => points[player] += won;

    /// <summary>Where a player stands, as the game tells it after a win.</summary>
    public Record RankOf(Account player)
    {
        var ranking = Ranking;
        var place = ranking.FindIndex(entry => entry.Player == player);
        return new Record
        {
            ["new_place"] = place + 1,
            ["points"] = Wire.Text(points[player]),
            ["points_to_better_place"] = Wire.Text(place == 0 ? 0 : ranking[place - 1].Points - points[player] + 1),
            ["secs_left"] = (int)(End - casino.Now).TotalSeconds,
        };
    }

    /// <summary>Pays the prizes; nobody wins one without a point.</summary>
    /// <returns>All players with the chips that they have won, the first place first.</returns>
    public List<(Account Player, decimal Points, decimal Chips)> Close(DateTimeOffset end)
    {
        closed = end - casino.Now + casino.Uptime;
        var results = Ranking.Select((entry, place) =>
            (entry.Player, entry.Points, Chips: entry.Points > 0 ? plan.ChipPrizes.ElementAtOrDefault(place) : 0)).ToList();
        foreach (var (player, _, chips) in results) fees.Settle(player, chips);
        return results;
    }

    /// <summary>The house closes before the run does.</summary>
    public void Cancel()
    {
        fees.RefundAll();
        points.Clear();
    }
}
