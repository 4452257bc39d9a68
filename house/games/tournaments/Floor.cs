using house.games.poker;

namespace house.games.tournaments;

/// <summary>The tables of a tournament: as few as will do, and evenly taken.</summary>
public sealed class Floor(Casino casino, Tournament tournament)
{
    private readonly List<TournamentTable> playing = [];

    // Those that were broken up stay open to the end, for somebody may still look at them.
    private readonly List<TournamentTable> all = [];

    /// <summary>Those at which somebody sits.</summary>
    public IReadOnlyList<TournamentTable> Tables => playing;

    public IEnumerable<PokerSeat> Seats => playing.SelectMany(table => table.Seats);

    public IEnumerable<IWatcher> Watchers => all.SelectMany(table => table.Audience.Watchers).Distinct();

    /// <summary>No hand is being played.</summary>
    public bool IsAtRest => playing.TrueForAll(table => !table.InRound);

    public TournamentTable? TableOf(Account player) => playing.Find(table => table.SeatOf(player) != null);

    public TournamentTable? Find(string instance) => all.Find(table => table.Instance == instance);

    public void Broadcast(string text)
    {
        foreach (var watcher in Watchers) watcher.Send(text);
    }

    /// <summary>Draws the seats, and opens each player's table on that player's screen.</summary>
    internal void Lay(IReadOnlyList<Account> players)
    {
        for (var number = 1; number <= Needed(players.Count); number++) playing.Add(casino.Open(new TournamentTable(casino, tournament, number)));
        all.AddRange(playing);
        var drawn = players.ToArray();
        casino.RandomSource.For(tournament.Name).Shuffle(drawn);
        foreach (var (index, player) in drawn.Index())
        {
            var table = playing[index % playing.Count];
            var guest = casino.GuestOf(player);
            // Nobody waits for a person who isn't there.
            table.Admit(player, tournament.Plan.StartChips).TimedOut = guest == null && !player.IsBot;
            if (guest != null) Casino.Join(guest, table, tournament.Name);
            else casino.GamesOf(player)?.Add(table);
        }
    }

    /// <summary>Players leave a table only between its hands; they may come to one at any time.</summary>
    internal void Balance()
    {
        while (playing.Count > Needed(Seats.Count()) && playing.Where(table => !table.InRound).MinBy(Taken) is { } spare)
        {
            playing.Remove(spare);
            foreach (var seat in spare.Seats.ToList()) Move(seat, spare, playing.MinBy(Taken)!);
        }
        while (playing.Where(table => !table.InRound).MaxBy(Taken) is { } fullest && playing.MinBy(Taken) is { } emptiest
            && Taken(fullest) > Taken(emptiest) + 1)
            Move(fullest.NextBigBlind, fullest, emptiest);
    }

    internal void Stir()
    {
        foreach (var table in playing.ToList()) table.Stir();
    }

    internal void Clear()
    {
        foreach (var table in all)
        {
            foreach (var seat in table.Seats.ToList()) table.Release(seat);
            casino.Close(table);
        }
        all.Clear();
        playing.Clear();
    }

    private static int Taken(TournamentTable table) => table.Seats.Count();

    private static Record Chair(TournamentTable table, PokerSeat seat) =>
        new() { ["iname"] = table.Instance, ["ename"] = table.Name, ["chair"] = seat.Chair };

    private int Needed(int players) => (players + tournament.Plan.Seats - 1) / tournament.Plan.Seats;

    private void Move(PokerSeat old, TournamentTable from, TournamentTable to)
    {
        var player = old.Player;
        var seat = to.Admit(player, old.Chips);
        seat.TimeBank = old.TimeBank;
        var move = TournamentRecords.Player(casino, player);
        move["is_streaming_enabled"] = "0";
        move["privileges_raw"] = "0";
        move["src"] = Chair(from, old);
        move["dst"] = Chair(to, seat);
        var message = Wire.Json(tournament.Name, "RESEAT_PLAYER", move);
        var others = to.Audience.Watchers.Where(watcher => watcher.Account != player).ToList();
        foreach (var watcher in from.Audience.Watchers.Union(to.Audience.Watchers)) watcher.Send(message);

        // The player's view goes along, also one that waits for a lost connection.
        var views = from.Audience.Watchers.Union(to.Audience.Watchers).Where(watcher => watcher.Account == player).ToList();
        if (casino.GamesOf(player) is { } games && games.Remove(from) && !games.Contains(to)) games.Add(to);
        foreach (var view in views) from.Detach(view);
        from.Release(old);
        foreach (var view in views) to.Attach(view);
        seat.TimedOut = old.TimedOut;
        to.Introduce(seat, others);
    }
}
