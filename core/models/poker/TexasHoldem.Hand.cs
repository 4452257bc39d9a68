using core.models.players;
using core.runtime.utils;

namespace core.models.poker;

// The course of a hand, its clocks and the limits of a buy-in.
public sealed partial class TexasHoldem
{
    private static readonly string[] DumpedHere =
    [
        "state", "chairs", "sblind", "bblind", "rake", "ante", "bet_min", "normal_time", "pool_time", "cards", "acting_idx", "dealer_idx",
        "tour_state", "privacy_level", "limit", "pots", "rakes", "winning_hand", "winning_cards", "buyin_time", "max_bet_in_bet_round",
        "first_actor_in_bet_round", "early_showdown_in_progress", "controlpanel", "tour_manager", "tour_next_sblind", "tour_next_bblind",
        "tour_next_ante", "tour_next_break_duration_secs", "tour_ended", "tour_win_active", "self_blind_value", "is_bid_round", "self_blind_type",
        "sitout_rebuy_enabled", "self_call_x", "sitout_imback_enabled", "is_tournament", "rake_sum", "self_folded",
    ];

    public override bool wants_chips =>
        controlpanel.state == ControlPanelState.ST_BUYIN && self_chips == 0 || controlpanel is { in_rebuy_state: true, in_im_back_state: false };

    /// <summary>The most the player can buy in for now. Below zero when the chips at the table exceed the maximum.</summary>
    public double buyin_max_possible => Math.Min(RoomForChips, Player.self.balance);

    public double buyin_min_possible => Math.Min(buyin_least, buyin_max_possible);

    /// <summary>The least that the table takes, whether the player has it or not.</summary>
    public double buyin_least
    {
        get
        {
            var min = InRebuyStage ? buyin_min : eff_buyin_min;
            return self_chips > 0 ? Math.Max(min - self_chips, 0) : min;
        }
    }

    /// <summary>Half-way between the limits, in whole big blinds.</summary>
    public double buyin_suggested => Amounts.Suggested(buyin_min_possible, buyin_max_possible, bblind);

    // A range that was told while the balance was low has no room, and the balance may have grown.
    private double RoomForChips => (InRebuyStage ? buyin_max
        : eff_buyin_max < eff_buyin_min ? Math.Max(buyin_max, eff_buyin_min) : eff_buyin_max) - self_chips;

    // Between hands a player who is out of chips buys in again by the table's own limits.
    private bool InRebuyStage => state == TableState.REBUY && self_sitting_here && self_playerstate == PlayerState.PLAYING;

    /// <summary>Clears the hand, for a reseat or an empty chair.</summary>
    public void reset()
    {
        acting_idx = -1;
        cards.Clear();
        pots.Clear();
        rakes.Clear();
        foreach (var seat in players)
        {
            seat.cards.Clear();
            seat.bet = 0;
            seat.folded = seat.all_in = false;
            seat.hand_rank = "";
        }
    }

    public void newRound(string? round_id)
    {
        acting_idx = first_actor_in_bet_round = -1;
        max_bet_in_bet_round = 0;
        NextRound(round_id);
        cards.Clear();
        ForgetWinningHand();
        pots.Clear();
        rakes.Clear();
        foreach (var seat in players) BeginHand(seat);
        early_showdown_in_progress = false;
        updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
        state = TableState.BIG_BLIND;
        controlpanel.bet_state = BetState.ST_BET;
        controlpanel.in_rebuy_state = false;
        // A tournament goes on dealing to sleepers, who can wake up at any time.
        if (!is_tournament) controlpanel.in_im_back_state = false;
        tour_state = TournamentState.PLAYING;

        // Whoever heard of the tournament's change may have offered a rebuy meanwhile.
        if (controlpanel.in_rebuy_state) return;
        if (controlpanel.state is not (ControlPanelState.ST_WAITING or ControlPanelState.ST_SITOUT
            or ControlPanelState.ST_BUYIN or ControlPanelState.ST_CANCEL_WAIT_BLIND))
            updateControlPanelState(ControlPanelState.ST_WAITING);
    }

    internal void ForgetWinningHand()
    {
        winning_hand = "";
        winning_cards.Clear();
    }

    /// <summary>Starts a betting round. Whoever hears of it still sees the bets of the last one.</summary>
    public void onNewBidRound()
    {
        max_bet_in_bet_round = 0;
        first_actor_in_bet_round = -1;
        controlpanel.bet_state = BetState.ST_BET;
        updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
        onControlPanelPreActionPanelChange();
        foreach (var seat in players) seat.last_action = LastPlayerActionType.NONE;
        Raise(TexasHoldemCallbacks.NEW_BID_ROUND);
        clearBets();
    }

    public void clearBets()
    {
        foreach (var seat in players) seat.bet = 0;
    }

    public int winning_cards_indexOf(int card) => winning_cards.IndexOf(card);

    public void startTimer(int chair, PlayerTimerType type)
    {
        if (!players_chair_h.TryGetValue(chair, out var seat)) return;
        seat.start_timer(type);
        Raise(TexasHoldemCallbacks.TIMER_START, chair, type);
    }

    public void stopTimer(int chair, PlayerTimerType type)
    {
        if (!players_chair_h.TryGetValue(chair, out var seat)) return;
        seat.stop_timer(type);
        Raise(TexasHoldemCallbacks.TIMER_STOP, chair, type);
    }

    /// <summary>Makes one timer the only running one of the table. It goes on from the time already used.</summary>
    public void startPlayerTimer(int chair, PlayerTimerType type)
    {
        if (!players_chair_h.TryGetValue(chair, out var starting)) return;
        foreach (var seat in players)
        {
            var used = seat.get_timer_elapsed(type);
            seat.stop_timers(KeptTimer(seat));
            if (seat != starting) continue;
            seat.set_timer_elapsed(type, used);
            seat.start_timer(type);
            Raise(TexasHoldemCallbacks.TIMER_START, chair, type);
        }
    }

    public override Record toDynamic()
    {
        var dump = base.toDynamic();
        Dump(dump, DumpedHere);
        dump["tour_timer"] = FloatUtils.toFixed(tour_timer.left, 2);
        return dump;
    }

    private void BeginHand(Player seat)
    {
        seat.cards.Clear();
        seat.best_hand.Clear();
        seat.best_hand_rank = 0;
        seat.hand_rank = "";
        seat.bet = seat.won = 0;
        seat.mucked = seat.folded = seat.all_in = false;
        if (seat.state == PlayerState.WAITING_TO_PLAY) seat.state = PlayerState.PLAYING;
        seat.stop_timers(KeptTimer(seat));
        seat.stop_timer(PlayerTimerType.POOL, true);
        seat.last_action = LastPlayerActionType.NONE;
    }

    // The own time to buy in or to come back runs on while others play.
    private PlayerTimerType? KeptTimer(Player seat) =>
        seat.id == null || seat.id != Player.self.id ? null
        : seat.timer_state == PlayerTimerType.BUYIN ? PlayerTimerType.BUYIN
        : seat.timer_state == PlayerTimerType.SITOUT || controlpanel.waiting_for_bb ? PlayerTimerType.SITOUT
        : null;
}
