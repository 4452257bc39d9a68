namespace house.games.poker.hands;

/// <summary>
/// What a seat may do on its turn, in chips to add now; both raise limits are 0
/// when it may only call or fold.
/// </summary>
public readonly record struct Choice(decimal Call, decimal LeastRaise, decimal GreatestRaise);

/// <summary>The rules of one betting round: whose turn it is, what it costs, what a bet means.</summary>
public sealed class BettingRound
{
    private readonly IReadOnlyList<PokerSeat> seats;
    private readonly decimal unit;
    private readonly HashSet<PokerSeat> acted = [];

    // The highest bet each seat has answered: only a full raise above it opens the
    // betting to that seat again.
    private readonly Dictionary<PokerSeat, decimal> answered = [];
    private decimal fullRaise;
    private int turn;

    /// <param name="seats">The seats dealt in, the first to act at the head.</param>
    /// <param name="opening">What has to be matched at the start: the big blind
    /// before the flop, then nothing.</param>
    public BettingRound(IReadOnlyList<PokerSeat> seats, decimal bigBlind, decimal unit, decimal opening = 0)
    {
        this.seats = seats;
        this.unit = unit;
        fullRaise = bigBlind;
        Highest = opening;
        turn = seats.Count - 1;
    }

    /// <summary>The bet that has to be matched.</summary>
    public decimal Highest { get; private set; }

    /// <summary>The last seat that bet or raised; it shows first.</summary>
    public PokerSeat? Aggressor { get; private set; }

    /// <summary>Moves on to the next seat that has something to decide; null when the round is over.</summary>
    public PokerSeat? Next()
    {
        for (var i = 1; i <= seats.Count; i++)
        {
            var seat = seats[(turn + i) % seats.Count];
            if (!HasToAct(seat)) continue;
            turn = (turn + i) % seats.Count;
            return seat;
        }
        return null;
    }

    public Choice ChoiceOf(PokerSeat seat)
    {
        var call = Math.Min(Highest - seat.Bet, seat.Chips);
        if (call == seat.Chips) return new Choice(call, call, call);
        var open = !answered.TryGetValue(seat, out var level) || Highest - level >= fullRaise;
        var rivals = seats.Any(other => other != seat && !other.Folded && other.Chips + other.Bet > Highest);
        return open && rivals
            ? new Choice(call, Math.Min(Highest - seat.Bet + fullRaise, seat.Chips), seat.Chips)
            : new Choice(call, 0, 0);
    }

    /// <summary>Takes a bet of chips added now; null when the rules forbid it, and then nothing has changed.</summary>
    public string? Take(PokerSeat seat, decimal amount)
    {
        amount = Math.Floor(amount / unit) * unit;
        var choice = ChoiceOf(seat);
        var allIn = amount == seat.Chips;
        if (amount < choice.Call || amount > seat.Chips) return null;
        if (amount > choice.Call && (amount > choice.GreatestRaise || amount < choice.LeastRaise))
            return null;

        var before = Highest;
        seat.Pay(amount);
        if (seat.Bet > before)
        {
            fullRaise = Math.Max(fullRaise, seat.Bet - before);
            Highest = seat.Bet;
            Aggressor = seat;
        }
        Settle(seat);
        return allIn ? "ALLIN"
            : amount == 0 ? "CHECK" : seat.Bet <= before ? "CALL" : before == 0 ? "BET" : "RAISE";
    }

    public void Fold(PokerSeat seat)
    {
        seat.Folded = true;
        Settle(seat);
    }

    private void Settle(PokerSeat seat)
    {
        acted.Add(seat);
        answered[seat] = Highest;
    }

    private bool HasToAct(PokerSeat seat)
    {
        if (seat.Folded || seat.Chips == 0) return false;
        var others = seats.Where(other => other != seat && !other.Folded).ToList();
        if (others.Count == 0) return false;
        // Against seats that are all in, there is nothing left to decide once their bets are matched.
        if (others.All(other => other.Chips == 0)) return seat.Bet < others.Max(other => other.Bet);
        return !acted.Contains(seat) || seat.Bet < Highest;
    }
}
