namespace core.models.casino;

/// <summary>
/// One video-poker machine: the bet, the five cards and which of them are held, and what the hand pays.
/// </summary>
public sealed partial class VideoPoker() : CasinoGame<VideoPokerServerState, VideoPokerClientState>(VideoPokerClientState.VIEW_STATE_BUYIN)
{
    public const int NUM_CARDS = 5;

    /// <summary>The bets for one hand, ascending.</summary>
    public List<uint> bets = [];
    public int bet_idx;

    /// <summary>How many times the bet each row of the pay table pays.</summary>
    public List<uint> multipliers = [];
    public bool[] cards_held = new bool[NUM_CARDS];

    /// <summary>Card codes; 0 lies face down.</summary>
    public List<int> cards = [];

    /// <summary>The hand that was played last, until the next one is dealt; empty without one.</summary>
    public List<int> last_cards = [];
    public string hand_rank = "";
    public double won;
    public bool first_round = true;

    /// <summary>The row of the pay table that the last hand won; -1 for none.</summary>
    public int win_table_row = -1;

    /// <summary>From here <see cref="betMax"/> leads back to the lowest.</summary>
    public bool is_highest_bet => bet_idx == bets.Count - 1;

    public override double SmallestBet => BetAt(0);

    public override bool wants_chips => view_state is VideoPokerClientState.VIEW_STATE_BUYIN or VideoPokerClientState.VIEW_STATE_REBUY;

    /// <summary>How many cards are held, then which: the arguments of the request that draws the others.</summary>
    public List<int> hold_cards_array
    {
        get
        {
            var held = Enumerable.Range(0, cards_held.Length).Where(i => cards_held[i]).ToList();
            return [held.Count, .. held];
        }
    }

    /// <summary>What each hand pays at the chosen bet, the best first.</summary>
    public List<WinTable> payout_table
    {
        get
        {
            if (!win_tables.TryGetValue(manager, out var ranks)) return [];
            var bet = BetAt(bet_idx);
            return [.. ranks.Select((rank, row) => new WinTable(rank, row < multipliers.Count ? multipliers[row] * bet : 0))];
        }
    }

    public bool betPlus()
    {
        if (bet_idx + 1 >= bets.Count || BetAt(bet_idx + 1) > self_chips) return false;
        bet_idx++;
        onBetChange();
        return true;
    }

    public bool betMinus()
    {
        if (bet_idx < 1) return false;
        bet_idx--;
        onBetChange();
        return true;
    }

    /// <summary>The highest bet that the chips can pay; from the very highest, the lowest.</summary>
    public bool betMax()
    {
        var before = bet_idx;
        bet_idx = is_highest_bet ? 0 : Math.Max(bets.Count - 1, 0);
        while (bet_idx > 0 && BetAt(bet_idx) > self_chips) bet_idx--;
        if (bet_idx == before) return false;
        onBetChange();
        return true;
    }

    public override void newRound()
    {
        quit_requested = false;
        state = VideoPokerServerState.STATE_BET;
        view_state = VideoPokerClientState.VIEW_STATE_BET;
        if (self != null) self.bet = 0;
        Array.Clear(cards_held);
        if (cards.Exists(static card => card != 0)) last_cards = [.. cards];
        cards = [.. new int[NUM_CARDS]];
        onViewStateChange();
    }

    public void onStateChange() => Raise(VideoPokerCallbacks.STATE_CHANGE);

    public override void onViewStateChange() => Raise(VideoPokerCallbacks.VIEW_STATE_CHANGE);

    public void onBetChange() => Raise(VideoPokerCallbacks.SELECTED_BET_CHANGE);

    public void onUpdateSelfCards() => Raise(VideoPokerCallbacks.UPDATE_SELF_CARDS);

    public void onWinnings() => Raise(VideoPokerCallbacks.WINNINGS);

    public override void onTourRankChange() => Raise(VideoPokerCallbacks.TOUR_RANK_CHANGE);

    private double BetAt(int idx) => idx >= 0 && idx < bets.Count ? bets[idx] : 0;

    private void Raise(VideoPokerCallbacks type) => Callback.dispatch(this, type, null);
}
