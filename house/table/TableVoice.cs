using core.runtime;
using house.accounts;
using house.net;
using house.runtime;

namespace house.table;

/// <summary>Speaks for a table to everyone who looks at it, and listens for who has seen what.</summary>
public sealed class TableVoice(string table)
{
    private readonly Dictionary<Account, int> seen = [];

    public List<IWatcher> Watchers { get; } = [];

    public TableState State { get; private set; }

    /// <summary>Numbers the stages; clients send it back when they have shown one.</summary>
    public int Sequence { get; private set; } = 40;

    public void Say(string command, params ReadOnlySpan<object?> fields) => Send(Wire.Pipe(table, command, fields));

    public void Say(string command, Record body) => Send(Wire.Json(table, command, body));

    public void Tell(Account player, string command, params ReadOnlySpan<object?> fields) => Send(player, Wire.Pipe(table, command, fields));

    public void Tell(Account player, string command, Record body) => Send(player, Wire.Json(table, command, body));

    public void Advance(TableState state)
    {
        State = state;
        Sequence++;
        Say("ADVANCE_STATE", (int)state, 0, Sequence);
    }

    /// <summary>A player's screen has shown a stage. Any other number than the running one means nothing.</summary>
    public void Seen(Account player, int? sequence)
    {
        if (sequence == Sequence) seen[player] = Sequence;
    }

    /// <summary>Waits until every seated person has seen the stage. With nobody seated, onlookers get a moment to follow.</summary>
    public Wait Shown(double limit, IEnumerable<Seat> seats)
    {
        var seated = Watchers.Select(watcher => watcher.Account).Intersect(seats.Select(seat => seat.Player)).ToList();
        return seated.Count == 0
            ? new Wait(limit / 2)
            : new Wait(limit, () => seated.All(player => seen.GetValueOrDefault(player) == Sequence || Watchers.All(watcher => watcher.Account != player)));
    }

    public void Forget(Account player) => seen.Remove(player);

    private void Send(string text)
    {
        foreach (var watcher in Watchers) watcher.Send(text);
    }

    private void Send(Account player, string text)
    {
        foreach (var watcher in Watchers)
            if (watcher.Account == player) watcher.Send(text);
    }
}
