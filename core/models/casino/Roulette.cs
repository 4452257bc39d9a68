using core.models.players;

namespace core.models.casino;

/// <summary>One roulette table: its wheel, the player's bets and who has won.</summary>
public sealed partial class Roulette() : CasinoGame<RouletteServerState, RouletteClientState>(RouletteClientState.VIEW_STATE_BUYIN)
{
    private const int RememberedNumbers = 10;

    // In seconds. Since then no more than one spin was missed, and that one the table tells.
    private const double LongestGap = 90;

    // What each table showed, and when: a new login gives the seat back, but not these.
    private static readonly Dictionary<string, (long At, int[] Numbers)> shown = [];

    public RouletteVariant variant = RouletteVariant.EU;

    /// <summary>Of all players together.</summary>
    public double total_bet;
    public int players_n;
    public double won;
    public int seats;

    /// <summary>0 to 36, 37 for the double zero; -1 before the first spin.</summary>
    public int winner_num = -1;

    /// <summary>How long the current state lasts, and since when: a timestamp, not a date, which somebody may set.</summary>
    public int state_seconds;
    public long? state_seconds_at;

    /// <summary>The own bets: on a position, or the whole amount of an announced bet.</summary>
    public Dictionary<string, double> bets = [];

    /// <summary>What was won in the last spin, by chair.</summary>
    public Dictionary<int, double> winners = [];

    /// <summary>The last winning numbers, the oldest first.</summary>
    public List<int> win_history = [];

    /// <summary>The chip chosen in the betting view.</summary>
    public int bet_value_idx;
    public bool buyin_sending;
    public bool waiting_to_play = true;

    /// <summary>What was bet in the last round that was paid.</summary>
    public double prev_bet_total;

    public override double SmallestBet => minbet;

    // The view is the same while another player is asked, and while a newcomer waits for the next round.
    public override bool wants_chips => view_state switch
    {
        RouletteClientState.VIEW_STATE_BUYIN => self_chips < minbet,
        RouletteClientState.VIEW_STATE_REBUY => self_chips < minbet || self_playerstate == PlayerState.SAT_OUT,
        _ => false,
    };

    /// <summary>What is left of the current state; below zero when it outlasts its time.</summary>
    public double state_seconds_left =>
        state_seconds_at is { } since ? state_seconds - CoreClock.Provider.GetElapsedTime(since).TotalSeconds : 0;

    public double self_total_bet => bets.Values.Sum();

    public double self_winnings => self_sitting_here ? winners.GetValueOrDefault(self_chair) : 0;

    public List<string> bet_positions => [.. bets.Keys];

    /// <summary>The own amount at a key; 0 without one.</summary>
    public double get_bet(string position) => bets.GetValueOrDefault(position);

    /// <summary>The own amount at a key; -1 without one.</summary>
    [Given] public double getBet(string position) => bets.GetValueOrDefault(position, -1);

    /// <summary>Takes note of where the ball has fallen.</summary>
    public void noteNumber(int number)
    {
        winner_num = number;
        win_history.Add(number);
        if (win_history.Count > RememberedNumbers) win_history.RemoveAt(0);
        shown[iname!] = (CoreClock.Provider.GetTimestamp(), [.. win_history]);
    }

    /// <summary>Shows the numbers from before a new login again.</summary>
    public void recallNumbers()
    {
        if (win_history.Count > 0 || !shown.TryGetValue(iname!, out var before)
            || CoreClock.Provider.GetElapsedTime(before.At).TotalSeconds >= LongestGap) return;
        win_history.AddRange(before.Numbers);
        winner_num = win_history[^1];
    }

    internal static void resetAll() => shown.Clear();

    /// <summary>Who has won, the largest win first.</summary>
    public List<Player> getWinners(bool except_me = true)
    {
        var found = new List<Player>();
        foreach (var (chair, amount) in winners)
            if (amount > 0 && players_chair_h.TryGetValue(chair, out var player)
                && !(except_me && player.id == Player.self.id))
                found.Add(player);
        return [.. found.OrderByDescending(player => player.won)];
    }

    /// <summary>The own chips on a position, laid directly and through announced bets.</summary>
    public double getBetTotal(string position)
    {
        var sum = Positions.ContainsKey(position) ? get_bet(position) : 0;
        foreach (var (key, parts) in Series)
            if (bets.TryGetValue(key, out var amount))
                sum += amount * ChipsOn(parts, position) / seriesCount(key);
        return sum;
    }

    public double floorToMinBet(double amount) => Amounts.InSteps(amount, minbet);

    /// <summary>The new own amount at a key after adding so much, for an announced bet so much a chip.</summary>
    public double getAddBetAmount(string position, double amount)
    {
        var chips = Positions.ContainsKey(position) ? 1 : seriesCount(position);
        return chips == 0 ? 0 : floorToMinBet(get_bet(position) + chips * amount);
    }

    /// <summary>Whether every position touched stays within its largest bet.</summary>
    public bool canBet(string position, double amount)
    {
        if (Positions.ContainsKey(position))
            return floorToMinBet(getBetTotal(position) + amount) <= MaxBet(position);
        return Series.TryGetValue(position, out var parts)
            && parts.All(part => getBetTotal(part.position) + part.chips * amount <= MaxBet(part.position));
    }

    public override void newRound()
    {
        // Still betting: the last round ended without a spin.
        if (state == RouletteServerState.STATE_BET) prev_bet_total = 0;
        state = RouletteServerState.STATE_BET;
        view_state = RouletteClientState.VIEW_STATE_BET;
        bets = [];
        waiting_to_play = false;
        onViewStateChange();
    }

    public void clearBets()
    {
        bets = [];
        onSelfBetsChange();
    }

    public void onSelfBetsChange() => Raise(RouletteCallbacks.SELF_BETS_CHANGE);

    public void onStateSeconds() => Raise(RouletteCallbacks.STATE_SECONDS);

    public override void onViewStateChange() => Raise(RouletteCallbacks.VIEW_STATE_CHANGE);

    public override void onTourRankChange() => Raise(RouletteCallbacks.TOUR_RANK_CHANGE);

    public void onTotalBetChange() => Raise(RouletteCallbacks.TOTAL_BET_CHANGE);

    public void onBetAccepted(string position) => Raise(RouletteCallbacks.BET_ACCEPTED, position);

    public void onBetRejected(string position) => Raise(RouletteCallbacks.BET_REJECTED, position);

    public void onClearBetsRejected() => Raise(RouletteCallbacks.CLEAR_BETS_REJECTED);

    public void onRebetRejected() => Raise(RouletteCallbacks.REBET_REJECTED);

    public void onWinnerNumber() => Raise(RouletteCallbacks.WINNER_NUMBER);

    public void onWinnings() => Raise(RouletteCallbacks.WINNINGS);

    private double MaxBet(string position) => minbet * minmax_mul[Positions[position]][1];

    private void Raise(RouletteCallbacks type, string? position = null) =>
        Callback.dispatch(this, type, position);
}
