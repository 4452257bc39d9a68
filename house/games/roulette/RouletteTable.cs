using core.models.casino;
using static core.models.casino.RouletteServerState;

namespace house.games.roulette;

/// <summary>A roulette table: bets, spin, pay-out and, for those who have lost all, the question for more chips. It rests without a person.</summary>
public sealed partial class RouletteTable(Casino casino, string manager, RouletteRules rules)
    : BankedGame<RouletteSeat>(casino, manager, Wire.Text(rules.LeastBet), 8)
{
    private const int BetSeconds = 30, SpinSeconds = 15, PaySeconds = 7, RebuySeconds = 30;

    private TimeSpan stageEnds;
    private int lastNumber = -1;

    public event Action? BetsOpened;

    /// <summary>The last moment for a bet.</summary>
    public event Action? BetsClosing;

    public RouletteRules Rules => rules;

    /// <summary>Where the next ball falls, if the operator has said so.</summary>
    public int? NextNumber { get; set; }

    public RouletteServerState Stage => (RouletteServerState)Audience.State;

    /// <summary>While bets are open they can still be taken back, so only the spin and the pay-out hold anybody.</summary>
    public override bool InRound => Stage is STATE_WAITING_ANIM or STATE_PAY;

    public override decimal LeastBet => rules.LeastBet;

    public override decimal LeastBuyIn => rules.LeastBuyIn;

    public override decimal GreatestBuyIn => 1000 * LeastBet;

    public override Record Terms => new()
    {
        ["iname"] = Instance,
        ["minbet"] = Wire.Text(LeastBet),
        ["ename"] = Name,
        ["seats"] = Wire.Text(Chairs),
        ["eff_bimin"] = Wire.Text(LeastBuyIn),
        ["eff_bimax"] = Wire.Text(GreatestBuyIn),
    };

    private IEnumerable<RouletteSeat> People =>
        Seats.Where(seat => seat is { Player.IsBot: false, State: not SeatState.SatOut, GivesUp: false, Leaves: false });

    private bool IsWanted => !Closing && People.Any();

    /// <summary>A client takes the answer for an invitation to bet, so it comes only when bets can be made.</summary>
    public override void SitIn(Account player)
    {
        var seat = Seated(player);
        if (Stage is STATE_IDLE or STATE_BET || seat.Chips < LeastBet || seat.State == SeatState.Playing)
        {
            base.SitIn(player);
            return;
        }
        seat.Patience?.Dispose();
        seat.State = SeatState.Waiting;
    }

    /// <summary>Only who has bet can ask for the spin.</summary>
    public override void Done(Account player, int? sequence)
    {
        if (Stage != STATE_BET || SeatOf(player) is { Paid: > 0 }) base.Done(player, sequence);
    }

    protected override RouletteSeat NewSeat(int chair, Account player) => new(chair, player);

    protected override IEnumerable<Wait> Life()
    {
        while (true)
        {
            if (!IsWanted)
            {
                if (Stage != STATE_IDLE) Enter(STATE_IDLE, 0);
                LetWaitingGo();
                yield return Wait.Until(() => IsWanted);
            }
            yield return Wait.For(Round());
        }
    }

    protected override void SendSnapshot(IWatcher watcher)
    {
        var player = watcher.Account;
        var snapshot = Snapshot(player, (seat, described) => described["bet_total"] = Wire.Text(seat.Paid));
        snapshot["winner_num"] = lastNumber;
        snapshot["state_time_left"] = Math.Max(0, SecondsUntil(stageEnds));
        watcher.Send(Wire.Pipe(Instance, "STATE_SEQ", Audience.Sequence));
        watcher.Send(Wire.Json(Instance, "GAME_STATE", WithTotals(snapshot)));
        watcher.Send(AvatarsMessage());
        watcher.Send(Wire.Json(Instance, "TABLE_BETS", TableBets()));
        if (Stage == STATE_BET) watcher.Send(Wire.Pipe(Instance, "SET_STATE_SECONDS", SecondsUntil(stageEnds)));
        if (SeatOf(player) is { } own && own.Chips + own.Paid < LeastBet && !InRound) OfferBuyIn(player);

        // Who comes in the middle of a spin or a pay-out won't be shown it.
        if (!InRound) return;
        Audience.MarkSeen(player, Audience.Sequence);
        Audience.MarkDone(player, Audience.Sequence);
    }

    private IEnumerable<Wait> Round()
    {
        Audience.Send("START_ROUND");
        var random = BeginRound();
        Enter(STATE_BET, BetSeconds);
        Audience.Send("SET_STATE_SECONDS", BetSeconds);
        LetWaitingGo();
        foreach (var seat in People.Where(seat => seat.State == SeatState.Waiting).ToList()) SitIn(seat.Player);
        Audience.Send("TABLE_BETS", TableBets());
        BetsOpened?.Invoke();
        yield return new Wait(BetSeconds, () => !IsWanted || IsSpinAskedFor());

        if (IsWanted) BetsClosing?.Invoke();
        else foreach (var seat in Seats) ReturnBets(seat);
        if (Seats.All(seat => seat.Paid == 0)) yield break;

        lastNumber = NextNumber ?? random.Next(rules.Pockets);
        NextNumber = null;
        Enter(STATE_WAITING_ANIM, SpinSeconds);
        Audience.Send("WINNER_NUM", lastNumber);
        yield return Audience.ShownToAttentive(SpinSeconds, People);

        Enter(STATE_PAY, PaySeconds);
        PayOut();
        yield return Audience.FinishedByAttentive(PaySeconds, People);
        yield return Wait.For(AskForRebuys());
    }

    // Bots never keep a person waiting.
    private bool IsSpinAskedFor() =>
        People.Where(seat => seat.Paid > 0).ToList() is { Count: > 0 } betting && betting.All(seat => Audience.IsDone(seat.Player));

    private void PayOut()
    {
        var winners = new List<object[]>();
        foreach (var seat in Seats.Where(seat => seat.Paid > 0).ToList())
        {
            var won = rules.Pays(seat.Bets, lastNumber);
            seat.PreviousBets = seat.Bets;
            seat.Bets = [];
            Settle(seat, won);
            if (won > 0) winners.Add([seat.Chair, Wire.Text(won)]);
        }
        SendChips();
        Audience.Send("WINNINGS", new Record { ["players"] = winners });
    }

    private IEnumerable<Wait> AskForRebuys()
    {
        if (!Broke().Any()) yield break;
        Enter(STATE_REBUY, RebuySeconds);
        Audience.Send("REBUY_Q", new Record
        {
            ["players"] = Broke().Select(seat => seat.Chair),
            ["time"] = RebuySeconds + SitOutSeconds,
        });
        yield return new Wait(RebuySeconds, () => Broke().All(seat => Audience.IsDone(seat.Player) || !Audience.Has(seat.Player)));
        foreach (var seat in Broke().ToList()) Rest(seat);

        IEnumerable<RouletteSeat> Broke() => People.Where(seat => seat.Chips < LeastBet);
    }

    private void Enter(RouletteServerState stage, int seconds)
    {
        stageEnds = Casino.UptimeIn(seconds);
        Audience.Advance(stage);
    }
}
