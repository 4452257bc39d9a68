namespace house.games.tournaments;

// From the warm-up to the winner. The tables play by themselves; after each hand
// they ask here how it goes on.
public sealed partial class Tournament
{
    private const int WarmUpSeconds = 10;

    // On the bubble: the tables that have played their hand, and wait for the others.
    private readonly HashSet<TournamentTable> waiting = [];
    private TimeSpan pauseEnds;
    private bool bubbleAnnounced;

    // The operator wants no more than so many players left.
    private int? cutTo;

    public TournamentSeating Seating { get; }

    public BlindClock Clock { get; }

    /// <summary>
    /// The next one to fall out is the last without a prize, and several tables
    /// play: they do so hand for hand.
    /// </summary>
    public bool InBubble => IsRunning && Seating.Tables.Count > 1 && Remaining == Prizes.Count + 1;

    /// <summary>Until the warm-up or the break is over.</summary>
    public int PauseSecondsLeft => (int)Math.Ceiling((pauseEnds - casino.Uptime).TotalSeconds);

    /// <summary>Seats those who have registered.</summary>
    public void Begin()
    {
        // The clock may ring a moment early or late: the announced start stays what it is.
        begun = Start is { } due && (due - casino.Now).Duration() <= TimeSpan.FromSeconds(1) ? due : casino.Now;
        Pause(Phase.WarmUp, WarmUpSeconds);
        Seating.Lay(players);
        Seating.Broadcast(Wire.Pipe(Name, "WARMUP", WarmUpSeconds));
    }

    /// <summary>The break begins when every table has finished its hand.</summary>
    public void CallBreak()
    {
        if (Phase != Phase.Playing) throw new InvalidOperationException("no hands are being played");
        Clock.Stop();
        Enter(Phase.BreakComing);
        Proceed();
    }

    /// <summary>
    /// As soon as no hand runs, the shortest stacks fall out until so many are left.
    /// The leader gets their chips.
    /// </summary>
    public void CutTo(int remaining)
    {
        cutTo = remaining;
        Proceed();
    }

    /// <summary>
    /// Calls it off, and gives back the fees of all who are still in. Hands that are
    /// being played are finished first.
    /// </summary>
    public void Cancel()
    {
        if (IsOver || !Seating.IsAtRest) return;
        fees.RefundAll();
        Close(Phase.Cancelled);
    }

    internal bool MayDeal(TournamentTable table) =>
        Phase == Phase.Playing && cutTo == null && !waiting.Contains(table) && !Seating.IsMoving;

    /// <param name="broke">Those who have no chips left; who began the hand with the
    /// fewest comes first.</param>
    internal void OnHandOver(TournamentTable table, IEnumerable<Account> broke)
    {
        if (InBubble) waiting.Add(table);
        foreach (var player in broke) KnockOut(player);
        Changed?.Invoke();
        Proceed();
    }

    private void Proceed()
    {
        if (cutTo is { } wanted && Seating.IsAtRest) Cut(wanted);
        if (Remaining == 1)
        {
            Place(Seating.Seats.Single().Player);
            Close(Phase.Completed);
            return;
        }
        Seating.Balance();
        MindBubble();
        if (Phase == Phase.BreakComing) MindBreak();
        Seating.Stir();
    }

    private void KnockOut(Account player)
    {
        Place(player);
        Seating.TableOf(player)!.Dismiss(player);
    }

    private void Cut(int wanted)
    {
        cutTo = null;
        var seats = Seating.Seats.OrderBy(seat => seat.Chips).ToList();
        foreach (var seat in seats.SkipLast(wanted))
        {
            seats[^1].Chips += seat.Chips;
            KnockOut(seat.Player);
        }
        Seating.TableOf(seats[^1].Player)!.ShowChips(seats[^1]);
        Changed?.Invoke();
    }

    private void MindBubble()
    {
        if (InBubble && !bubbleAnnounced) Seating.Broadcast(Wire.Pipe(Name, "START_BUBBLE"));
        bubbleAnnounced = InBubble;
        if (!InBubble || Seating.Tables.All(table => waiting.Contains(table) || table.Seats.Count() < 2))
            waiting.Clear();
        if (Phase != Phase.Playing) return;
        foreach (var table in waiting) table.Audience.Send("WAIT_FOR_TABLES_IN_BUBBLE");
    }

    private void OnLevelOver(BlindLevel level)
    {
        Changed?.Invoke();
        if (level.BreakSeconds > 0) CallBreak();
    }

    private void MindBreak()
    {
        // A client clears its tables when it hears this, so nobody does while looking at a hand.
        var atHands = Seating.Tables.Where(table => table.InRound).SelectMany(table => table.Audience.Watchers);
        foreach (var watcher in Seating.Watchers.Except(atHands))
            watcher.Send(Wire.Pipe(Name, "BREAK_IS_COMING"));
        if (!Seating.IsAtRest) return;
        Pause(Phase.Break, Plan.BreakSeconds);
        Seating.Broadcast(Wire.Pipe(Name, "START_BREAK", Plan.BreakSeconds));
        casino.Scheduler.After(Plan.BreakSeconds / 2.0, () =>
        {
            if (Phase == Phase.Break) Seating.Broadcast(Wire.Pipe(Name, "BREAK_SECS_LEFT", PauseSecondsLeft));
        });
    }

    private void Pause(Phase phase, int seconds)
    {
        pauseEnds = casino.UptimeIn(seconds);
        Enter(phase);
        casino.Scheduler.After(seconds, () =>
        {
            if (IsOver) return;
            if (phase == Phase.Break) Seating.Broadcast(Wire.Pipe(Name, "END_BREAK"));
            Clock.Run();
            Enter(Phase.Playing);
            Proceed();
        });
    }

    private void Close(Phase phase)
    {
        Clock.Stop();
        End = casino.Now;
        Seating.Broadcast(Wire.Pipe(Name, "TOURNAMENT_END"));
        Seating.Clear();
        Enter(phase);
    }
}
