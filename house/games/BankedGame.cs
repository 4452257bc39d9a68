namespace house.games;

/// <summary>
/// A game that is played against the house: roulette, a slot machine, video poker. Who wants to sit out or
/// leave while the own bet is being played for does so when the round has ended.
/// </summary>
public abstract class BankedGame<TSeat>(Casino casino, string manager, string name, int chairCount)
    : SeatedGame<TSeat>(casino, manager, name, chairCount) where TSeat : Seat
{
    private long rounds;
    private DateTimeOffset begun;

    public override bool IsTemporary => true;

    public long RoundId => Number * 1_000_000L + rounds;

    /// <summary>Fewer chips than this can't be played with.</summary>
    public abstract decimal LeastBet { get; }

    public override void Rebuy(Account player, decimal amount)
    {
        var seat = Seated(player);
        if (seat.State != SeatState.SatOut && seat.Chips + seat.Paid >= LeastBet) throw new Refusal("STATE");
        Bring(seat, amount, "REBUY_ACK");
        Stir();
    }

    public override void SitIn(Account player)
    {
        var seat = Seated(player);
        if (seat.Chips + seat.Paid < LeastBet)
            throw new Refusal("CHIPS", seat.Chips, LeastBet, LeastBuyIn, GreatestBuyIn);
        seat.Patience?.Dispose();
        seat.State = SeatState.Playing;
        seat.GivesUp = false;
        Audience.Send("SIT_IN_ACK", seat.Chair);
        SatIn(seat);
        MarkChanged();
        Stir();
    }

    // A leaving client repeats these two when a round starts, and may be gone by then.
    public override void SitOut(Account player)
    {
        if (SeatOf(player) is not { Leaves: false } seat) return;
        seat.GivesUp = true;
        LetGo(seat);
        Stir();
    }

    public override void LeaveChair(Account player)
    {
        if (SeatOf(player) is not { } seat) return;
        seat.Leaves = true;
        LetGo(seat);
        Stir();
    }

    // Machines acknowledge without a number.
    public override void Seen(Account player, int? sequence) =>
        base.Seen(player, sequence ?? Audience.Sequence);

    public override void Done(Account player, int? sequence) =>
        base.Done(player, sequence ?? Audience.Sequence);

    /// <summary>A seat has sat in, and the audience knows.</summary>
    protected virtual void SatIn(TSeat seat)
    {
    }

    /// <summary>Whether the running round still needs a seat that wants to go.</summary>
    protected virtual bool Holds(TSeat seat) => InRound && seat.State == SeatState.Playing;

    /// <summary>Counts the next round, names it to the audience, and returns its random numbers.</summary>
    protected Random BeginRound()
    {
        rounds++;
        begun = Now;
        Audience.Send("ROUND_ID", RoundId);
        return Casino.RandomSource.For(Instance, rounds);
    }

    /// <summary>Puts chips at stake; a negative amount takes them back.</summary>
    protected static void Stake(TSeat seat, decimal chips)
    {
        if (chips > seat.Chips) throw new Refusal("BALANCE");
        seat.Chips -= chips;
        seat.Paid += chips;
    }

    /// <summary>
    /// Decides a seat's round: the house keeps the stake and pays the win. Levels,
    /// history and the rest hear of it.
    /// </summary>
    /// <param name="won">All that the seat gets, the stake included.</param>
    protected void Settle(TSeat seat, decimal won)
    {
        var round = new PlayedRound(this, seat.Player, RoundId, begun, seat.Chips + seat.Paid, seat.Paid, won);
        Casino.Ledger.Fund(won - seat.Paid);
        seat.Chips += won;
        seat.Paid = 0;
        Casino.Report(round);
    }

    /// <summary>
    /// Lets those go who asked for it during the round. To be called after the next
    /// round's start has been sent.
    /// </summary>
    protected void LetWaitingGo()
    {
        foreach (var seat in Seats.Where(seat => seat.GivesUp || seat.Leaves).ToList()) LetGo(seat);
    }

    /// <summary>Gives a seat its undecided bets back.</summary>
    protected virtual void ReturnBets(TSeat seat) => Stake(seat, -seat.Paid);

    protected override void CallOffRound()
    {
        foreach (var seat in Seats.ToList())
        {
            ReturnBets(seat);
            Leave(seat);
        }
    }

    /// <summary>What every such game's snapshot has; the game adds its own members, also to each player.</summary>
    protected Record Snapshot(Account viewer, Action<TSeat, Record>? describe = null) => new()
    {
        ["state"] = Audience.State,
        ["spectators_n"] = Audience.Watchers.Count(watcher => SeatOf(watcher.Account) == null),
        ["round_id"] = Wire.Text(RoundId),
        ["game_level_progress"] = Levels.Of(viewer, Manager),
        ["players"] = Seats.Select(seat =>
        {
            var player = seat.Describe();
            describe?.Invoke(seat, player);
            return player;
        }),
    };

    protected void SendChips() => Audience.Send("SET_CHIPS", new Record
    {
        ["players"] = Seats.Select(DescribeChips),
    });

    protected static Record DescribeChips(TSeat seat) =>
        new() { ["chair"] = seat.Chair, ["chips"] = Wire.Text(seat.Chips), ["bet_total"] = Wire.Text(seat.Paid) };

    private void LetGo(TSeat seat)
    {
        if (Holds(seat)) return;
        ReturnBets(seat);
        if (seat.GivesUp) Rest(seat);
        if (seat.Leaves) Leave(seat);
    }
}
