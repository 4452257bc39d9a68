namespace house.games;

/// <summary>A game for one player against the house, which waits until that player begins a round: a slot machine, video poker.</summary>
public abstract class Machine : BankedGame<Seat>
{
    // Both kinds know the time between two rounds by this number.
    private const int Betting = 1;
    private const int ShowSeconds = 10;

    private IEnumerable<Wait>? round;

    protected Machine(Casino casino, string manager, string name) : base(casino, manager, name, 1) => Audience.State = Betting;

    public override bool InRound => round != null;

    public override decimal LeastBet => 1;

    public override decimal LeastBuyIn => 10;

    // Nobody else waits for the chair.
    protected override int BuyInSeconds => 0;

    protected override int SitOutSeconds => 0;

    public override Record Terms => new()
    {
        ["iname"] = Instance,
        ["minbet"] = Wire.Text(LeastBet),
        ["ename"] = Name,
        ["eff_bimin"] = Wire.Text(LeastBuyIn),
        ["eff_bimax"] = Wire.Text(GreatestBuyIn),
    };

    /// <summary>What can be bet here and what it pays; a client asks before it looks at the machine.</summary>
    public abstract Record Parameters { get; }

    // A client that comes back sits in by itself, while its player may still be choosing an amount.
    public override void BuyIn(Account player, decimal amount) =>
        Bring(InRound ? throw new Refusal("IN_GAME") : Seated(player), amount, "BUY_IN_ACK");

    // Clients follow the chips by the answer to a buy-in, but who has asked for more waits for this one.
    public override void Rebuy(Account player, decimal amount)
    {
        BuyIn(player, amount);
        Audience.SendTo(player, "REBUY_ACK", Seated(player).Chair);
    }

    /// <summary>Sends the machine as it stands, and what a client needs after that to play on.</summary>
    protected abstract void SendState(Account viewer);

    protected override Seat NewSeat(int chair, Account player) => new(chair, player);

    /// <summary>The seat of a player who may begin a round now.</summary>
    protected Seat Ready(Account player) =>
        Closing ? throw new Refusal("SHUTDOWN")
        : Seated(player) is { State: SeatState.Playing } seat && !InRound ? seat
        : throw new Refusal("STATE");

    /// <summary>Takes the bet, and plays the steps of a round.</summary>
    protected void Play(Seat seat, decimal bet, IEnumerable<Wait> steps)
    {
        Stake(seat, bet);
        round = steps;
        Stir();
    }

    /// <summary>Waits until the player's screen has shown the stage. Whoever has lost the connection sees the end upon coming back.</summary>
    protected Wait Shown(Seat seat) => Wait.For(Before(seat, Audience.Shown));

    /// <summary>The same until the player is done with it.</summary>
    protected Wait Finished(Seat seat) => Wait.For(Before(seat, Audience.Finished));

    protected sealed override void SendSnapshot(IWatcher watcher)
    {
        var viewer = watcher.Account;
        SendState(viewer);
        // A snapshot can't tell of an animation, so what is being shown counts as seen.
        if (InRound && SeatOf(viewer) != null)
        {
            Seen(viewer, null);
            Done(viewer, null);
        }
        if (SeatOf(viewer) is { Chips: 0, Paid: 0 }) OfferBuyIn(viewer);
    }

    protected sealed override IEnumerable<Wait> Life()
    {
        while (true)
        {
            yield return Wait.Until(() => round != null);
            yield return Wait.For(round!);
            round = null;
            Audience.State = Betting;
            Audience.Send("START_ROUND");
            LetWaitingGo();
        }
    }

    protected override void CallOffRound()
    {
        round = null;
        base.CallOffRound();
    }

    private IEnumerable<Wait> Before(Seat seat, Func<double, IEnumerable<Seat>, Wait> eyes)
    {
        if (Audience.Has(seat.Player)) yield return eyes(ShowSeconds, Seats);
        yield return Wait.Until(() => Audience.Has(seat.Player) || seat.GivesUp || seat.Leaves);
    }
}
