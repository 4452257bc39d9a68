namespace house.games;

/// <summary>The chairs of a game, and the way of the chips from an account to a chair and back.</summary>
public abstract class SeatedGame<TSeat>(Casino casino, string manager, string name, int chairCount, string? instance = null)
    : GameInstance(casino, manager, name, instance) where TSeat : Seat
{
    private readonly TSeat?[] chairs = new TSeat?[chairCount];

    public override int Chairs => chairs.Length;

    public override IEnumerable<TSeat> Seats => chairs.OfType<TSeat>();

    public abstract decimal LeastBuyIn { get; }

    public abstract decimal GreatestBuyIn { get; }

    /// <summary>So long a chair is kept for somebody who brings no chips, and for somebody who sits out; 0 is for ever.</summary>
    protected virtual int BuyInSeconds => 60;

    protected virtual int SitOutSeconds => 300;

    /// <summary>The smallest chip.</summary>
    protected virtual decimal Unit => 1;

    public override TSeat? SeatOf(Account player) => Array.Find(chairs, seat => seat?.Player == player);

    public TSeat? SeatAt(int chair) => chairs.ElementAtOrDefault(chair);

    /// <summary>Why a player may not sit down here; null when nothing speaks against it.</summary>
    public virtual Refusal? Objection(Account player) =>
        Closing ? new Refusal("SHUTDOWN")
        : player.Balance < LeastBuyIn ? new Refusal("BALANCE", player.Balance, LeastBuyIn, GreatestBuyIn)
        : null;

    public override TSeat TakeChair(Account player, int chair)
    {
        if (SeatOf(player) != null) throw new Refusal("IN_USE");
        if (Objection(player) is { } objection) throw objection;
        var seat = Place(player, chair);
        if (BuyInSeconds > 0) seat.Patience = Casino.Scheduler.After(BuyInSeconds, () => Leave(seat));
        Announce(seat);
        return seat;
    }

    // Clients keep this range for later top-ups, and take their chips and their balance off it themselves.
    public override void OfferBuyIn(Account player) => Audience.SendTo(player, "BUY_IN_RANGE", 0, LeastBuyIn, GreatestBuyIn);

    public override void BuyIn(Account player, decimal amount)
    {
        var seat = Seated(player);
        if (seat.State != SeatState.SatOut) throw new Refusal("IN_GAME");
        Bring(seat, amount, "BUY_IN_ACK");
    }

    protected abstract TSeat NewSeat(int chair, Account player);

    /// <summary>Puts a player on a chair without a question and without a message; -1 takes any.</summary>
    protected TSeat Place(Account player, int chair)
    {
        if (chair == -1) chair = Array.IndexOf(chairs, null);
        if (chair < 0 || chair >= chairs.Length || chairs[chair] != null) throw new Refusal("IN_USE");
        var seat = chairs[chair] = NewSeat(chair, player);
        Casino.ReportSatDown(this, player);
        MarkChanged();
        return seat;
    }

    /// <summary>Tells the audience who has sat down.</summary>
    protected virtual void Announce(TSeat seat) =>
        Audience.Send("CHOOSE_CHAIR_ACK", seat.Player.Id, seat.Chair, seat.Player.Name, Casino.Picture(seat.Player), 0, 0, BuyInSeconds);

    /// <summary>Moves chips from the account to the seat and announces it with this command.</summary>
    /// <returns>The amount, rounded down to whole chips.</returns>
    protected virtual decimal Bring(TSeat seat, decimal amount, string command)
    {
        amount = Math.Floor(amount / Unit) * Unit;
        if (amount <= 0 || amount < LeastBuyIn - seat.Chips || amount > Math.Min(GreatestBuyIn - seat.Chips, seat.Player.Balance))
            throw new Refusal("AMOUNT");
        Casino.Ledger.Withdraw(seat.Player, amount, Reason.BuyIn);
        seat.Chips += amount;
        Audience.Send(command, seat.Chair, seat.Player.Name, amount, seat.Chips);
        MarkChanged();
        return amount;
    }

    /// <summary>The seat sits out, and loses its chair if it stays so.</summary>
    protected void Rest(TSeat seat)
    {
        seat.State = SeatState.SatOut;
        seat.GivesUp = false;
        KeepChair(seat);
        Audience.Send("SIT_OUT_ACK", seat.Chair, 0, SitOutSeconds);
        MarkChanged();
    }

    protected void KeepChair(TSeat seat)
    {
        seat.Patience?.Dispose();
        if (SitOutSeconds > 0) seat.Patience = Casino.Scheduler.After(SitOutSeconds, () => LeaveChair(seat.Player));
    }

    /// <summary>Frees the chair at once; the chips in front of it go back to the account.</summary>
    protected void Leave(TSeat seat)
    {
        if (!Vacate(seat)) return;
        if (Tournament == null) Casino.Ledger.Deposit(seat.Player, seat.Chips, Reason.CashOut);
        Audience.Send("LEAVE_CHAIR_ACK", seat.Chair);
    }

    /// <summary>Frees the chair without a message and without moving a chip; false when the seat has gone already.</summary>
    protected virtual bool Vacate(TSeat seat)
    {
        if (!IsHere(seat)) return false;
        chairs[seat.Chair] = null;
        seat.Patience?.Dispose();
        Casino.ReportGotUp(this, seat.Player);
        MarkChanged();
        return true;
    }

    protected bool IsHere(TSeat seat) => chairs[seat.Chair] == seat;

    protected TSeat Seated(Account player) => SeatOf(player) ?? throw new Refusal("CHAIR");
}
