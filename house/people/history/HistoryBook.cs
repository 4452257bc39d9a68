namespace house.people.history;

/// <summary>
/// Writes down when people come and go and what they play at the tables. Nobody
/// looks back on the machines, so they aren't kept.
/// </summary>
public sealed class HistoryBook
{
    // A house that is simply switched off says no goodbye, so a visit is brought up to date as it goes.
    private const int SecondsBetweenUpdates = 60;

    private readonly Casino casino;
    private readonly Dictionary<Account, PlayerHistory> histories = [];

    public HistoryBook(Casino casino)
    {
        this.casino = casino;
        casino.LoggedIn += guest => Arrive(guest.Account);
        casino.Disconnected += Update;
        casino.RoundPlayed += Keep;
        casino.Ledger.Booked += (player, _, _) =>
        {
            // The chips have not reached their place yet.
            if (casino.GuestOf(player) != null) casino.Scheduler.After(0, () => Update(player));
        };
        casino.Scheduler.Every(SecondsBetweenUpdates, () =>
        {
            foreach (var guest in casino.Guests.Where(guest => guest.IsLoggedIn))
            {
                Update(guest.Account);
                Grown?.Invoke(guest.Account, null);
            }
        });
    }

    /// <summary>A player's visit has gone on, perhaps with another round of this sitting.</summary>
    public event Action<Account, Sitting?>? Grown;

    /// <summary>Read from the disk when it is first needed.</summary>
    public PlayerHistory Of(Account player)
    {
        if (histories.TryGetValue(player, out var known)) return known;
        var file = casino.Accounts.Folder is { } folder
            ? new HistoryFile(Path.Combine(folder, "history", player.Id + ".jsonl"), casino.Log)
            : null;
        return histories[player] = new PlayerHistory(file);
    }

    /// <summary>Lets the running visit reach up to now.</summary>
    public void Update(Account player) => Of(player).Add(new HistoryEntry(LatestVisit(player) with { End = casino.Now }));

    private static string NewId() => Guid.NewGuid().ToString("N");

    private Visit LatestVisit(Account player) =>
        Of(player).Visits[^1] with { EndBalance = casino.Ledger.Total(player) };

    private void Arrive(Account player)
    {
        var chips = casino.Ledger.Total(player);
        Of(player).Add(new HistoryEntry(new Visit(NewId(), casino.Now, casino.Now, chips, chips, player.Address)));
    }

    // A hand can end after its player has gone; it still belongs to that visit, but doesn't prolong it.
    private void Keep(PlayedRound played)
    {
        var (player, game) = (played.Player, played.Game);
        if (player.IsBot || game is Machine || Of(player).Visits.Count == 0) return;
        var visit = LatestVisit(player);
        if (casino.GuestOf(player) != null) visit = visit with { End = casino.Now };
        var sitting = Of(player).SittingsOf(visit.Id).FirstOrDefault(known => known.Instance == game.Instance) is { } running
            ? running with { End = casino.Now }
            : new Sitting(NewId(), visit.Id, played.Begun, casino.Now, game.Instance, game.Name, game.Manager, game.Privacy, game.Chairs);
        var document = RoundDocument.Packed(played);
        var round = new KeptRound(NewId(), sitting.Id, played.Id, played.Begun, casino.Now, played.StartChips, played.Bet, played.Won, document);
        Of(player).Add(new HistoryEntry(visit, sitting, round));
        Grown?.Invoke(player, sitting);
    }
}
