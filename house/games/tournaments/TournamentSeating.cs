using house.games.poker;
using house.web;

namespace house.games.tournaments;

/// <summary>The tables of a tournament: as few as will do, and evenly taken.</summary>
public sealed class TournamentSeating(Casino casino, Tournament tournament)
{
    private readonly List<TournamentTable> tables = [];

    public IReadOnlyList<TournamentTable> Tables => tables;

    public IEnumerable<PokerSeat> Seats => tables.SelectMany(table => table.Seats);

    public IEnumerable<IWatcher> Watchers => tables.SelectMany(table => table.Audience.Watchers).Distinct();

    /// <summary>Players are changing tables: a hand that began now would lose them.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>No hand is being played.</summary>
    public bool IsAtRest => tables.TrueForAll(table => !table.InRound);

    public TournamentTable? TableOf(Account player) => tables.Find(table => table.SeatOf(player) != null);

    public TournamentTable? Find(string instance) => tables.Find(table => table.Instance == instance);

    public void Broadcast(string text)
    {
        foreach (var watcher in Watchers) watcher.Send(text);
    }

    /// <summary>Draws the seats, and opens each player's table on that player's screen.</summary>
    internal void Lay(IReadOnlyList<Account> players)
    {
        for (var number = 1; number <= Needed(players.Count); number++)
            tables.Add(casino.Open(new TournamentTable(casino, tournament, number)));
        var drawn = players.ToArray();
        casino.RandomSource.For(tournament.Name).Shuffle(drawn);
        // Whoever has the same face as another comes right after that one, and so to another table.
        foreach (var (index, player) in drawn.GroupBy(Faces.Of).SelectMany(twins => twins).Index())
        {
            var table = tables[index % tables.Count];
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
        IsMoving = true;
        while (tables.Count > Needed(Seats.Count()) && tables.Where(table => !table.InRound).MinBy(Taken) is { } spare)
        {
            tables.Remove(spare);
            foreach (var seat in spare.Seats.ToList()) Move(seat, spare, tables.MinBy(Taken)!);
            // Whoever only watched it has nothing to see there any more.
            spare.Audience.Send("QUIT_GAME_ACK");
            casino.Close(spare);
        }
        while (tables.Where(table => !table.InRound).MaxBy(Taken) is { } fullest && tables.MinBy(Taken) is { } emptiest
            && Taken(fullest) > Taken(emptiest) + 1)
            Move(fullest.NextBigBlind, fullest, emptiest);
        IsMoving = false;
    }

    internal void Stir()
    {
        foreach (var table in tables.ToList()) table.Stir();
    }

    internal void Clear()
    {
        foreach (var table in tables)
        {
            foreach (var seat in table.Seats.ToList()) table.Release(seat);
            casino.Close(table);
        }
        tables.Clear();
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
        var watchers = from.Audience.Watchers.Union(to.Audience.Watchers).ToList();
        // Whoever is just coming back looks at no table yet.
        if (casino.GuestOf(player) is { } own && own.Games.Contains(from) && !watchers.Contains(own)) watchers.Add(own);
        foreach (var watcher in watchers) watcher.Send(message);

        // The player's view goes along, also one that waits for a lost connection.
        var views = watchers.Where(watcher => watcher.Account == player).ToList();
        if (casino.GamesOf(player) is { } games && games.Remove(from) && !games.Contains(to)) games.Add(to);
        foreach (var view in views) from.Detach(view);
        from.Release(old);
        foreach (var view in views) to.Attach(view);
        seat.TimedOut = old.TimedOut;
        to.Introduce(seat, others);
    }
}
