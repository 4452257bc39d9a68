using core.models.poker;
using house.games.poker.hands;
using house.people;

namespace house.games.poker;

/// <summary>A poker table: one hand after the other.</summary>
public partial class PokerTable : SeatedGame<PokerSeat>, IDealsCards
{
    private const int RebuySeconds = 20;

    private readonly HashSet<PokerSeat> rebuying = [];
    private readonly Doorkeeper door;
    private TimeSpan rebuysEnd;
    private int lastBigBlind = -1;
    private long hands;

    public PokerTable(Casino casino, TableRules rules, string? instance = null)
        : base(casino, rules.Manager, rules.Name, rules.Seats, instance)
    {
        Rules = rules;
        Statistics = new TableStatistics(rules, Number);
        door = new Doorkeeper(this);
    }

    /// <summary>A seat has something to decide.</summary>
    public event Action<Question>? Asked;

    /// <summary>A hand is over and its seats are free to change.</summary>
    public event Action<Hand>? HandOver;

    /// <summary>In a tournament the stakes change between two hands.</summary>
    public TableRules Rules { get; protected set; }

    public TableStatistics Statistics { get; }

    public Hand? Hand { get; private set; }

    public TableState State => (TableState)Audience.State;

    /// <summary>Cards an operator chose for the next deal.</summary>
    public IReadOnlyList<Card>? NextCards { get; set; }

    public override string Privacy => Rules.Privacy;

    public override bool IsTemporary => Rules.Creator != "";

    public override bool InRound => Hand != null;

    public override Record Terms => LobbyRows.Terms(this);

    public override decimal LeastBuyIn => Rules.LeastBuyIn;

    public override decimal GreatestBuyIn => Rules.GreatestBuyIn;

    protected override decimal Unit => Rules.Unit;

    protected override decimal Unclaimed =>
        Hand?.Players.Where(seat => !IsHere(seat)).Sum(seat => seat.Paid) ?? 0;

    /// <summary>
    /// Repeats to a player what the table is waiting for, so that a new view or a
    /// refused answer leaves no one without buttons.
    /// </summary>
    public void AskAgain(Account player)
    {
        if (Hand?.Question is { Answer: null } question
            && (question.Kind == QuestionKind.Turn || question.Seat.Player == player))
            question.Ask(SecondsUntil(question.Until), player);
        if (SeatOf(player) is not { } seat) return;
        if (rebuying.Contains(seat)) AskRebuy(player);
        else if (seat is { Chips: 0, State: SeatState.SatOut }) OfferBuyIn(player);
        // A client asks to be dealt in when it hears of its chips.
        else if (seat.IsAwaited) Audience.SendTo(player, "BUY_IN_ACK", seat.Chair, player.Name, 0, seat.Chips);
    }

    internal bool IsRebuying(PokerSeat seat) => rebuying.Contains(seat);

    /// <summary>This player can still win the running hand.</summary>
    public bool IsPlayedFor(Account player) => Tournament == null && Hand != null && SeatOf(player) is { Folded: false, Cards.Length: > 0 };

    /// <summary>A player needs no more time for the rebuy question.</summary>
    public override void Done(Account player, int? sequence)
    {
        if (SeatOf(player) is { } seat && rebuying.Remove(seat)) Stir();
    }

    public void Bet(Account player, decimal amount)
    {
        Running.Bet(Seated(player), amount);
        Stir();
    }

    public void Fold(Account player)
    {
        Running.Fold(Seated(player));
        Stir();
    }

    public void Reply(Account player, QuestionKind kind, bool yes)
    {
        Running.Reply(Seated(player), kind, yes);
        Stir();
    }

    internal void Ask(Question question) => Asked?.Invoke(question);

    protected override void SendSnapshot(IWatcher watcher)
    {
        if (SeatOf(watcher.Account) is { } own)
        {
            // Who comes back to a seat that has been playing by itself is back.
            own.TimedOut = false;
            TellChoices(own);
        }
        SendState(watcher);
        AskAgain(watcher.Account);
    }

    protected void SendState(IWatcher watcher)
    {
        watcher.Send(Wire.Json(Instance, "GAME_STATE", StateFor(watcher.Account)));
        if (Hand is { } hand) Audience.SendTo(watcher.Account, "POTS_SUM", hand.PotSum, 0);
        watcher.Send(AvatarsMessage());
        watcher.Send(Snapshot.Subscriptions(this, Seats));
        Remind([watcher], Seats);
        Audience.SendTo(watcher.Account, "ADVANCE_STATE", Audience.State, 0, Audience.Sequence);
    }

    // The table's state doesn't tell what its player has chosen for the next hands. It comes first, for the state is shown in its light.
    private void TellChoices(PokerSeat seat)
    {
        Audience.SendTo(seat.Player, "SIT_OUT_NEXT_ROUND_ACK", seat.SitsOutNext || seat.GivesUp ? "Y" : "N");
        Audience.SendTo(seat.Player, "SIT_IN_NEXT_BIG_BLIND_ACK", seat is { WaitsForBigBlind: true, State: SeatState.SatOut } ? "Y" : "N");
    }

    /// <summary>Reminds people of their notes on those who sit here, and of whom they have muted.</summary>
    internal void Remind(IEnumerable<IWatcher> watchers, IEnumerable<PokerSeat> seats)
    {
        foreach (var watcher in watchers)
        {
            var account = watcher.Account;
            foreach (var id in seats.Select(seat => seat.Player.Id).Where(id => account.Notes.ContainsKey(id) || account.Muted.Contains(id)))
                watcher.Send(Wire.Pipe(Instance, "GET_PLAYER_COMMENT_ACK", Note.Fields(account, id)));
        }
    }

    protected virtual Record StateFor(Account viewer) => Snapshot.Of(this, viewer);

    protected override void Arrives(Account player)
    {
        if (SeatOf(player) == null) Audience.Send("SPECTATOR_JOINED", 0, 0, player.Name);
    }

    protected override void Departs(Account player)
    {
        if (SeatOf(player) == null) Audience.Send("SPECTATOR_LEFT", 0, 0, player.Name);
    }

    // Bets that can't be played for go back, also to those who have left.
    protected override void CallOffRound()
    {
        foreach (var seat in Hand?.Players ?? [])
        {
            if (!IsHere(seat) && Tournament == null)
                Casino.Ledger.Deposit(seat.Player, seat.Paid, Reason.Refund);
            seat.TakeBack(seat.Paid);
            seat.EndHand();
        }
        Hand = null;
    }

    /// <summary>The seat that is the big blind of the next hand.</summary>
    internal PokerSeat NextBigBlind => LineUp.After(Seats, lastBigBlind)[0];

    private List<PokerSeat> Ready =>
        [.. Seats.Where(seat => seat.Chips > 0 && (seat.State == SeatState.Waiting || seat.WaitsForBigBlind))];

    // Nobody deals for bots alone.
    private bool CanDeal => !Closing && Audience.Watchers.Count > 0 && Ready.Count > 1;

    protected override IEnumerable<Wait> Life()
    {
        while (true)
        {
            yield return Wait.Until(() => CanDeal);
            var begun = Casino.Uptime;
            yield return new Wait(3);
            if (!CanDeal) continue;
            yield return Wait.For(PlayHand());
            rebuying.UnionWith(Seats.Where(seat => seat is { Chips: 0, State: SeatState.Waiting, Leaves: false }));
            Tidy();
            yield return Wait.For(Rebuys());
            Tidy();
            Statistics.Took(Casino.Uptime - begun);
            Audience.Advance(TableState.IDLE);
            MarkChanged();
        }
    }

    protected IEnumerable<Wait> PlayHand()
    {
        if (LineUp.Make(Ready, lastBigBlind) is not { } lineUp) yield break;
        hands++;
        var deal = new Deal(Casino.RandomSource.For(Instance, hands), NextCards, Rules.HandCards);
        NextCards = null;
        var hand = Hand = new Hand(this, lineUp, deal, Number * 10000 + hands);
        var paidLast = lastBigBlind;
        lastBigBlind = lineUp.BigBlind.Chair;
        List<PokerSeat> expected = [.. Seats.Where(seat => seat.State == SeatState.SatOut).Union(lineUp.Players)];
        yield return Wait.For(hand.Play());
        // Whoever was asked first may have refused it, and what was paid for a hand that was called off has gone back.
        lastBigBlind = hand is { BigBlind: { } paid, Winners.Count: > 0 } ? paid.Chair : paidLast;
        MissBlinds(expected.Except(hand.Players), paidLast);
        Hand = null;
        HandOver?.Invoke(hand);
    }

    // Whoever paid the last big blind has missed the small one. Where the big one has passed over a seat, the small one will, too.
    private void MissBlinds(IEnumerable<PokerSeat> absent, int paidLast)
    {
        foreach (var seat in absent.Where(seat => seat.HasPlayed && Steps(seat.Chair) < Steps(lastBigBlind)))
        {
            seat.OwesSmallBlind = true;
            seat.OwesBigBlind |= seat.Chair != paidLast;
        }

        int Steps(int chair) => (chair - paidLast + Chairs) % Chairs;
    }

    private IEnumerable<Wait> Rebuys()
    {
        if (rebuying.Count == 0) yield break;
        Audience.Advance(TableState.REBUY);
        rebuysEnd = Casino.UptimeIn(RebuySeconds);
        AskRebuy(null);
        yield return new Wait(RebuySeconds, () => rebuying.Count == 0);
        rebuying.Clear();
    }

    private void AskRebuy(Account? only)
    {
        var question = new Record { ["players"] = rebuying.Select(seat => seat.Chair), ["time"] = SecondsUntil(rebuysEnd) };
        if (only == null) Audience.Send("REBUY_Q", question);
        else Audience.SendTo(only, "REBUY_Q", question);
    }

    private Hand Running => Hand ?? throw new Refusal("STATE");
}
