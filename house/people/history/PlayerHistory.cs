namespace house.people.history;

/// <summary>
/// One player's latest rounds, with the tables and visits that they belong to. Each
/// list begins with its oldest.
/// </summary>
public sealed class PlayerHistory
{
    public const int MostRounds = 1000;

    // Older visits stay only for as long as a round of theirs does.
    private const int MostVisits = 100;

    private readonly OrderedDictionary<string, Visit> visits = [];
    private readonly OrderedDictionary<string, Sitting> sittings = [];
    private readonly OrderedDictionary<string, KeptRound> rounds = [];
    private readonly HistoryFile? file;

    /// <param name="file">Without one the history lasts as long as the house.</param>
    public PlayerHistory(HistoryFile? file)
    {
        this.file = file;
        foreach (var entry in file?.Read() ?? []) Take(entry);
        Trim();
    }

    public IReadOnlyList<Visit> Visits => visits.Values;

    private IEnumerable<HistoryEntry> Entries => visits.Values.Select(visit => new HistoryEntry(visit))
        .Concat(sittings.Values.Select(sitting => new HistoryEntry(Sitting: sitting)))
        .Concat(rounds.Values.Select(round => new HistoryEntry(Round: round)));

    public IEnumerable<Sitting> SittingsOf(string visitId) =>
        sittings.Values.Where(sitting => sitting.VisitId == visitId);

    public IEnumerable<KeptRound> RoundsOf(string sittingId) =>
        rounds.Values.Where(round => round.SittingId == sittingId);

    /// <summary>There is a visit or a sitting of this id.</summary>
    public bool Has(string id) => visits.ContainsKey(id) || sittings.ContainsKey(id);

    public KeptRound? Round(string id) => rounds.GetValueOrDefault(id);

    public void Add(HistoryEntry entry)
    {
        Take(entry);
        Trim();
        file?.Add(entry, Entries);
    }

    private void Take(HistoryEntry entry)
    {
        if (entry.Visit is { } visit) visits[visit.Id] = visit;
        if (entry.Sitting is { } sitting) sittings[sitting.Id] = sitting;
        if (entry.Round is { } round) rounds[round.Id] = round;
    }

    private void Trim()
    {
        if (rounds.Count <= MostRounds && visits.Count <= MostVisits) return;
        while (rounds.Count > MostRounds) rounds.RemoveAt(0);
        foreach (var id in sittings.Keys.Except(rounds.Values.Select(round => round.SittingId)).ToList())
            sittings.Remove(id);
        foreach (var id in visits.Keys.SkipLast(MostVisits).Except(sittings.Values.Select(sitting => sitting.VisitId)).ToList())
            visits.Remove(id);
    }
}
