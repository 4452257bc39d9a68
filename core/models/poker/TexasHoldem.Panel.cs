namespace core.models.poker;

// The player's action area: which buttons it has, for how much, and what they send.
public sealed partial class TexasHoldem
{
    private static readonly (ControlPanelButtonType Button, ControlPanelPreactionState State)[] PreActions =
    [
        (ControlPanelButtonType.FOLD, ControlPanelPreactionState.PRE_FOLD),
        (ControlPanelButtonType.CHECK, ControlPanelPreactionState.PRE_CHECK),
        (ControlPanelButtonType.CHECK_FOLD, ControlPanelPreactionState.PRE_CHECKFOLD),
        (ControlPanelButtonType.CALL, ControlPanelPreactionState.PRE_CALL),
        (ControlPanelButtonType.CALL_ANY, ControlPanelPreactionState.PRE_CALL_ANY),
        (ControlPanelButtonType.CHECK_CALL_ANY, ControlPanelPreactionState.PRE_CHECK_CALL_ANY),
    ];

    private ControlPanelButton CallButton => controlpanel.action_buttons[1];

    private ControlPanelButton RaiseButton => controlpanel.action_buttons[2];

    /// <summary>Moves the action area. The buttons are worked out again even when it stays where it is.</summary>
    public void updateControlPanelState(ControlPanelState new_state, bool force = false)
    {
        var changed = controlpanel.state != new_state;
        controlpanel.state = new_state;
        if (changed || force) controlpanel.answered_at = null;
        if (new_state == ControlPanelState.ST_ACTION) onControlPanelActionPanelChange();
        else if (new_state == ControlPanelState.ST_PRE_ACTION) onControlPanelPreActionPanelChange();
        if (changed || force) RaiseState(TexasHoldemCallbacks.CONTROLPANEL_STATE_CHANGE, new_state.getTag());
    }

    /// <summary>
    /// An answer to what the panel asks is under way. Until the table has gone on, refused it or told anew how it stands, the panel takes no
    /// other, which would count for the next question.
    /// </summary>
    public void onControlPanelAnswered()
    {
        controlpanel.answered_at = CoreClock.Provider.GetTimestamp();
        updateControlPanelState(controlpanel.state);
    }

    public void updateControlPanelPreActionState(ControlPanelPreactionState new_state)
    {
        var changed = controlpanel.pre_action_state != new_state;
        controlpanel.pre_action_state = new_state;
        for (var i = 0; i < PreActions.Length; i++) controlpanel.pre_action_buttons[i].st_checked = PreActions[i].State == new_state;
        if (changed) RaiseState(TexasHoldemCallbacks.CONTROLPANEL_PRE_STATE_CHANGE, new_state.getTag());
    }

    public void updateControlPanelBetState(BetState new_state)
    {
        var changed = controlpanel.bet_state != new_state;
        controlpanel.bet_state = new_state;
        if (changed) RaiseState(TexasHoldemCallbacks.CONTROLPANEL_BET_STATE_CHANGE, new_state.getTag());
    }

    public void onControlPanelWaitBB()
    {
        updateControlPanelState(ControlPanelState.ST_CANCEL_WAIT_BLIND);
        Raise(TexasHoldemCallbacks.CONTROLPANEL_WAIT_BB);
    }

    public void onControlPanelSitOutNextRound() => Raise(TexasHoldemCallbacks.CONTROLPANEL_SITOUT_NEXT_ROUND);

    public void updateControlPanelRaiseValue(double value)
    {
        if (value != controlpanel.raise_value) onControlPanelRaiseValueChange(value);
    }

    public void onControlPanelRaiseValueChange(double new_value)
    {
        if (Amounts.Same(controlpanel.raise_value, new_value)) return;
        controlpanel.raise_value = new_value;
        UpdateRaiseButton(controlpanel.raise_min > 0 || is_allin());
        Raise(TexasHoldemCallbacks.CONTROLPANEL_RAISE_VALUE_CHANGE, new Record
        {
            ["enabled"] = controlpanel.raise_enabled,
            ["max"] = controlpanel.raise_max,
            ["min"] = controlpanel.raise_min,
            ["value"] = controlpanel.raise_value,
        });
    }

    /// <summary>Works out the buttons of the own turn.</summary>
    public void onControlPanelActionPanelChange()
    {
        var to_call = controlpanel.to_call;
        CallButton.type = Amounts.Same(to_call, 0) ? ControlPanelButtonType.CHECK : ControlPanelButtonType.CALL;
        CallButton.amount = to_call;
        CallButton.enabled = to_call < self_chips;
        UpdateRaiseButton(controlpanel.raise_min > 0 || is_allin());
        if (controlpanel.state == ControlPanelState.ST_ACTION) Raise(TexasHoldemCallbacks.CONTROLPANEL_ACTION_PANEL_VALUE_CHANGE);
    }

    /// <summary>
    /// Works out what can be chosen before the turn has come. After a bet a chosen check or fold becomes a fold,
    /// and a chosen check or call becomes a call, when <paramref name="prev_check"/> says that checking was possible before.
    /// </summary>
    public void onControlPanelPreActionPanelChange(bool prev_check = false)
    {
        var call = Math.Min(max_bet_in_bet_round - self_bet, self_chips);
        var canCheck = Amounts.Same(max_bet_in_bet_round, self_bet);
        foreach (var button in controlpanel.pre_action_buttons)
        {
            switch (button.type)
            {
                case ControlPanelButtonType.CHECK:
                    button.visible = canCheck;
                    break;
                case ControlPanelButtonType.CHECK_FOLD:
                    button.visible = canCheck || Amounts.Same(call, 0);
                    if (prev_check && button.st_checked && !canCheck) updateControlPanelPreActionState(ControlPanelPreactionState.PRE_FOLD);
                    break;
                case ControlPanelButtonType.CALL:
                    button.amount = call;
                    button.visible = !canCheck && !Amounts.Same(call, 0);
                    break;
                case ControlPanelButtonType.CHECK_CALL_ANY:
                    button.visible = canCheck;
                    if (prev_check && button.st_checked && !canCheck) updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL_ANY);
                    break;
                default:
                    button.visible = true;
                    break;
            }
        }
        if (controlpanel.state == ControlPanelState.ST_PRE_ACTION) Raise(TexasHoldemCallbacks.CONTROLPANEL_PRE_ACTION_PANEL_VALUE_CHANGE);
    }

    public void onMaxBetInBetRoundChange()
    {
        if (controlpanel.state == ControlPanelState.ST_PRE_ACTION) onControlPanelPreActionPanelChange(true);
        Raise(TexasHoldemCallbacks.MAX_BET_IN_BET_ROUND_CHANGE);
    }

    public void onPlayerAction(int chair, PlayerActionType action_type)
    {
        if (action_type == PlayerActionType.ACTIVATE)
        {
            onControlPanelRaiseValueChange(controlpanel.raise_min);
            onControlPanelActionPanelChange();
        }
        Raise(TexasHoldemCallbacks.PLAYER_ACTION, new Record { ["chair"] = chair, ["action_type"] = action_type });
    }

    /// <summary>Whether the chosen raise, or the call, takes all the chips.</summary>
    public bool is_allin() =>
        Amounts.Same(controlpanel.raise_value, self_chips) || Amounts.Same(controlpanel.to_call, self_chips) || controlpanel.to_call > self_chips;

    internal void AnswerTurn(API api, MethodName method, params object?[] parameters)
    {
        api.callM(method, parameters, iname);
        onControlPanelAnswered();
    }

    private ControlPanelButton[] ActionButtons()
    {
        var buttons = new ControlPanelButton[3];
        buttons[0] = Button(ControlPanelButtonType.FOLD, api => AnswerTurn(api, MethodName.Fold));
        buttons[1] = Button(ControlPanelButtonType.CHECK, api => AnswerTurn(api, MethodName.Bet, CallButton.amount));
        buttons[2] = Button(ControlPanelButtonType.BET, api => AnswerTurn(api, MethodName.Bet, RaiseButton.amount));
        return buttons;
    }

    private ControlPanelButton[] PreActionButtons() => Array.ConvertAll(PreActions, action => Button(action.Button, _ => Toggle(action.State)));

    private static ControlPanelButton Button(ControlPanelButtonType type, Action<API> on_click) => new(type, 0, true, false, true, on_click);

    private void Toggle(ControlPanelPreactionState chosen) =>
        updateControlPanelPreActionState(controlpanel.pre_action_state == chosen ? ControlPanelPreactionState.PRE_NONE : chosen);

    private void UpdateRaiseButton(bool enabled)
    {
        var allIn = is_allin();
        RaiseButton.type = allIn ? ControlPanelButtonType.ALLIN
            : controlpanel.bet_state == BetState.ST_BET ? ControlPanelButtonType.BET
            : ControlPanelButtonType.RAISE;
        RaiseButton.amount = allIn ? self_chips : controlpanel.raise_value;
        RaiseButton.enabled = enabled;
    }

    // A spectator's panel moves in silence.
    private void RaiseState(TexasHoldemCallbacks type, string state)
    {
        if (self_sitting_here) Raise(type, new Record { ["state"] = state });
    }
}
