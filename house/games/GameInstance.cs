namespace house.games;

/// <summary>
/// A table or a machine, as the rest of the house sees it: its name, who looks at
/// it, who sits there, and what any game can be asked.
/// </summary>
public abstract class GameInstance : IChipHolder
{
    private Script? life;

    /// <param name="instance">The name under which clients know it; without one, the
    /// manager's and the next number.</param>
    protected GameInstance(Casino casino, string manager, string name, string? instance = null)
    {
        Casino = casino;
        Manager = manager;
        Name = name;
        Number = casino.NextGameNumber();
        Instance = instance ?? $"{manager}-{Number}";
        Audience = new Audience(Instance);
    }

    /// <summary>Someone came, went or changed what a lobby shows.</summary>
    public event Action? Changed;

    /// <summary>Someone has got the snapshot; what it lacks can follow now.</summary>
    public event Action<IWatcher>? Attached;

    /// <summary>Someone has written a line.</summary>
    public event Action<Account, string>? Chatted;

    public Casino Casino { get; }

    public int Number { get; }

    public string Instance { get; }

    public string Manager { get; }

    /// <summary>The name that players read.</summary>
    public string Name { get; }

    public Audience Audience { get; }

    public DateTimeOffset Now => Casino.Now;

    /// <summary>No new rounds begin any more.</summary>
    public bool Closing { get; set; }

    /// <summary>public, friends_only, subscribers_only or private.</summary>
    public virtual string Privacy => "public";

    /// <summary>
    /// The tournament that this table belongs to. Its chips are counters, which the ledger knows nothing of.
    /// </summary>
    public virtual string? Tournament => null;

    /// <summary>It is closed when no person plays or watches here any more.</summary>
    public virtual bool IsTemporary => false;

    public abstract bool InRound { get; }

    public abstract int Chairs { get; }

    public abstract IEnumerable<Seat> Seats { get; }

    /// <summary>What a client that joins has to know to build the game.</summary>
    public abstract Record Terms { get; }

    public decimal Chips => Tournament == null ? Seats.Sum(seat => seat.Chips + seat.Paid) + Unclaimed : 0;

    /// <summary>Chips in the running round that players who have gone left behind.</summary>
    protected virtual decimal Unclaimed => 0;

    public decimal ChipsOf(Account player) =>
        Tournament == null && SeatOf(player) is { } seat ? seat.Chips + seat.Paid : 0;

    public abstract Seat? SeatOf(Account player);

    /// <summary>Takes a chair; -1 takes any.</summary>
    public abstract Seat TakeChair(Account player, int chair);

    /// <summary>Tells a seated player how many chips may be brought.</summary>
    public abstract void OfferBuyIn(Account player);

    /// <summary>Brings chips: the first ones, or more while the seat sits out.</summary>
    public abstract void BuyIn(Account player, decimal amount);

    /// <summary>Brings new chips after the last ones are gone.</summary>
    public abstract void Rebuy(Account player, decimal amount);

    public abstract void SitIn(Account player);

    public abstract void SitOut(Account player);

    /// <summary>Gets up as soon as the round allows it; the chips go back to the account.</summary>
    public abstract void LeaveChair(Account player);

    /// <summary>A player's screen has shown a stage.</summary>
    public virtual void Seen(Account player, int? sequence)
    {
        Audience.MarkSeen(player, sequence);
        Stir();
    }

    /// <summary>A player needs no more time for a stage.</summary>
    public virtual void Done(Account player, int? sequence)
    {
        Audience.MarkDone(player, sequence);
        Stir();
    }

    /// <summary>
    /// Shows the game to someone, who may be coming back to it: first all that is
    /// there, from then on what happens.
    /// </summary>
    public void Attach(IWatcher watcher)
    {
        var known = Audience.Watchers.Remove(watcher);
        if (!known) Arrives(watcher.Account);
        Audience.Watchers.Add(watcher);
        SendSnapshot(watcher);
        Attached?.Invoke(watcher);
        if (!known) MarkChanged();
        Stir();
    }

    public void Detach(IWatcher watcher)
    {
        if (!Audience.Watchers.Remove(watcher)) return;
        Departs(watcher.Account);
        MarkChanged();
        Stir();
    }

    /// <summary>Passes a line on to everyone who wants to hear its writer.</summary>
    public void Chat(Account writer, string line)
    {
        var said = Wire.Pipe(Instance, "CHAT_ACK", writer.Id, writer.Name, line);
        foreach (var watcher in Audience.Watchers)
        {
            var listener = watcher.Account;
            if (Casino.People.ShutsOut(listener, writer)) continue;
            // The writer must learn that a line was said, or would say it twice.
            if (listener == writer) Casino.News.Tell(writer, said);
            else if (!listener.Muted.Contains(writer.Id)) watcher.Send(said);
            else Audience.SendTo(writer, "CHAT_ACK_MUTED", listener.Id, listener.Name);
        }
        Chatted?.Invoke(writer, line);
    }

    /// <summary>Goes on if what the game waits for has come true. To be called whenever something happened.</summary>
    public void Stir() => (life ??= new Script(Casino.Scheduler, Life(), Fail)).Stir();

    public int SecondsUntil(TimeSpan uptime) => (int)Math.Ceiling((uptime - Casino.Uptime).TotalSeconds);

    /// <summary>One round after the other, for as long as the game is open.</summary>
    protected abstract IEnumerable<Wait> Life();

    /// <summary>Sends all that a new view needs, open questions included.</summary>
    protected abstract void SendSnapshot(IWatcher watcher);

    /// <summary>Somebody is about to join the audience.</summary>
    protected virtual void Arrives(Account player)
    {
    }

    /// <summary>Somebody has left the audience, perhaps by a lost connection.</summary>
    protected virtual void Departs(Account player)
    {
    }

    /// <summary>The game is broken: the round ends undecided, so that nobody is kept here.</summary>
    protected abstract void CallOffRound();

    protected void MarkChanged() => Changed?.Invoke();

    /// <summary>The pictures of all who sit here, which follow every snapshot.</summary>
    protected string AvatarsMessage() => Wire.Json(Instance, "PLAYER_AVATARS", new Record
    {
        ["player_avatars"] = Seats.Select(seat => new object[] { seat.Chair, Casino.Picture(seat.Player) }),
    });

    private void Fail(Exception e)
    {
        Closing = true;
        Casino.Log.Write($"{Instance} has stopped: {e}");
        CallOffRound();
    }
}
