namespace house.games;

/// <summary>Everyone who looks at a game: sends them its messages, and knows who has acknowledged which stage.</summary>
public sealed class Audience(string instance)
{
    private readonly HashSet<Account> seen = [];
    private readonly HashSet<Account> done = [];
    private readonly HashSet<Account> lookingElsewhere = [];

    public List<IWatcher> Watchers { get; } = [];

    /// <summary>The stage of the round, by the number under which clients know it.</summary>
    public int State { get; set; }

    /// <summary>Numbers the stages; clients send it back when they have shown one.</summary>
    public int Sequence { get; private set; } = 40;

    public void Send(string command, params ReadOnlySpan<object?> fields) => Broadcast(Wire.Pipe(instance, command, fields));

    public void Send(string command, Record body) => Broadcast(Wire.Json(instance, command, body));

    public void SendTo(Account player, string command, params ReadOnlySpan<object?> fields) => Deliver(player, Wire.Pipe(instance, command, fields));

    public void SendTo(Account player, string command, Record body) => Deliver(player, Wire.Json(instance, command, body));

    /// <summary>Sends a finished message to all, also one of another manager.</summary>
    public void Broadcast(string text)
    {
        foreach (var watcher in Watchers) watcher.Send(text);
    }

    public bool Has(Account player) => Watchers.Exists(watcher => watcher.Account == player);

    /// <summary>Begins the next stage.</summary>
    public void Advance(Enum state)
    {
        State = Convert.ToInt32(state);
        Sequence++;
        seen.Clear();
        done.Clear();
        Send("ADVANCE_STATE", State, 0, Sequence);
    }

    /// <summary>A player's screen has shown a stage. Any other number than the running one means nothing.</summary>
    public void MarkSeen(Account player, int? sequence)
    {
        MarkAttentive(player);
        if (sequence == Sequence) seen.Add(player);
    }

    /// <summary>A player needs no more time for a stage. Any other number than the running one means nothing.</summary>
    public void MarkDone(Account player, int? sequence)
    {
        MarkAttentive(player);
        if (sequence == Sequence) done.Add(player);
    }

    /// <summary>A player has done something here, and so looks at the game.</summary>
    public void MarkAttentive(Account player) => lookingElsewhere.Remove(player);

    public bool IsDone(Account player) => done.Contains(player);

    /// <summary>Waits until every seated person has seen the stage. With nobody seated, onlookers get a moment to follow.</summary>
    public Wait Shown(double limit, IEnumerable<Seat> seats) => Until(seen, limit, seats);

    /// <summary>The same, but who let the last stage pass unseen has another game in front, and holds this one up no longer.</summary>
    public Wait ShownToAttentive(double limit, IEnumerable<Seat> seats)
    {
        var attentive = Attentive(seats);
        lookingElsewhere.UnionWith(attentive.Select(seat => seat.Player));
        return Shown(limit, attentive);
    }

    /// <summary>Waits in the same way until every seated person is done with the stage.</summary>
    public Wait Finished(double limit, IEnumerable<Seat> seats) => Until(done, limit, seats);

    /// <summary>The same, but only for those who have seen the stage before.</summary>
    public Wait FinishedByAttentive(double limit, IEnumerable<Seat> seats) => Finished(limit, Attentive(seats));

    private List<Seat> Attentive(IEnumerable<Seat> seats) =>
        [.. seats.Where(seat => Has(seat.Player) && !lookingElsewhere.Contains(seat.Player))];

    private Wait Until(HashSet<Account> answered, double limit, IEnumerable<Seat> seats)
    {
        var seated = seats.Select(seat => seat.Player).Where(Has).ToList();
        return seated.Count == 0 ? new Wait(limit / 2) : new Wait(limit, () => seated.All(player => answered.Contains(player) || !Has(player)));
    }

    private void Deliver(Account player, string text)
    {
        foreach (var watcher in Watchers)
            if (watcher.Account == player) watcher.Send(text);
    }
}
