using core.models.players;

namespace core.models.poker;

// What a poker table announces.
public sealed partial class TexasHoldem
{
    /// <summary>Frees the chair from the dealer's button and the turn before it is announced.</summary>
    public override void onChairLeft(int chair)
    {
        if (chair == dealer_idx) dealer_idx = -1;
        if (chair == acting_idx) acting_idx = -1;
        base.onChairLeft(chair);
    }

    public override void onSatOut(int chair)
    {
        if (chair == self_chair) controlpanel.sitout_next_hand = false;
        base.onSatOut(chair);
    }

    public override void onUpdateSelfChips()
    {
        onControlPanelActionPanelChange();
        base.onUpdateSelfChips();
    }

    /// <summary>The table's whole state has arrived.</summary>
    public override void onGameState()
    {
        base.onGameState();
        onControlPanelRaiseValueChange(controlpanel.raise_min);
        onControlPanelActionPanelChange();
        onUpdateSelfChips();
        onPotsChange();
    }

    public void onFold(int chair) => Raise(TexasHoldemCallbacks.FOLD, new Record { ["chair"] = chair });

    public void onBlindQ(int chair) => Raise(TexasHoldemCallbacks.BLIND_Q, new Record { ["chair"] = chair });

    public void onShowQ(int chair) => Raise(TexasHoldemCallbacks.SHOW_Q, new Record { ["chair"] = chair });

    public void onDealerChange(int chair)
    {
        dealer_idx = chair;
        Raise(TexasHoldemCallbacks.DEALER_CHANGE);
    }

    public void onPotsChange()
    {
        onControlPanelActionPanelChange();
        Raise(TexasHoldemCallbacks.POTS_CHANGE);
    }

    public void onSummary() => Raise(TexasHoldemCallbacks.SUMMARY);

    public void onMoneyBack(int chair, double amount) =>
        Raise(TexasHoldemCallbacks.MONEY_BACK, new Record { ["chair"] = chair, ["amount"] = amount });

    public void onShowCards(int chair, string status) =>
        Raise(TexasHoldemCallbacks.SHOW_CARDS, new Record { ["chair"] = chair, ["status"] = status });

    public void onSelfCardsChange() => Raise(TexasHoldemCallbacks.SELF_CARDS_CHANGE);

    public void onDeal() => Raise(TexasHoldemCallbacks.DEAL);

    public void onWinnings(bool one_wins) =>
        Raise(TexasHoldemCallbacks.WINNINGS, new Record { ["one_wins"] = one_wins });

    public void onTourTimerStart() => Raise(TexasHoldemCallbacks.TOUR_TIMER_START);

    public void onTourTimerStop() => Raise(TexasHoldemCallbacks.TOUR_TIMER_STOP);

    /// <summary>The player has finished a tournament, with its table open or not. Comes for the kind of game, not for a table.</summary>
    public static void onSelfFellOut(Record data) => Callback.dispatch(typeof(TexasHoldem), TexasHoldemCallbacks.TOUR_FELL_OUT, data);

    /// <summary>The player has finished the tournament.</summary>
    public void onTourFellOut(Record data) => Raise(TexasHoldemCallbacks.TOUR_FELL_OUT, data);

    public void onAnte() => Raise(TexasHoldemCallbacks.ANTE);

    public void onDealFlop() => Raise(TexasHoldemCallbacks.DEAL_FLOP);

    public void onDealTurn() => Raise(TexasHoldemCallbacks.DEAL_TURN);

    public void onDealRiver() => Raise(TexasHoldemCallbacks.DEAL_RIVER);

    public void onPlayerKicked(int chair, int secs, string kicker_name, string kicked_name) =>
        Raise(TexasHoldemCallbacks.PLAYER_KICKED,
            new Record { ["chair"] = chair, ["secs"] = secs, ["kicker_name"] = kicker_name, ["kicked_name"] = kicked_name });

    private void Raise(TexasHoldemCallbacks type, Record? data = null) => Callback.dispatch(this, type, data);

    private void Raise(TexasHoldemCallbacks type, int chair, PlayerTimerType timer) =>
        Raise(type, new Record { ["chair"] = chair, ["type"] = timer });
}
