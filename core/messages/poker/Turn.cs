using core.models;
using core.models.players;
using core.models.poker;
using core.runtime.utils;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>Whose turn it is. An action that was chosen in advance is sent at once.</summary>
internal static class Turn
{
    private const int NobodyYet = -1, Announced = -2;

    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_ACTING_PLAYER", DELIMITED, ActingPlayer },
        { "CA_MSG_TIMEOUT_POOL", DELIMITED, TimeOver },
        { "CA_MSG_BET_REJ", null, Refused },
        { "CA_MSG_FOLD_REJ", null, Refused },
    };

    /// <summary>The time bank runs once the time for one action is used up.</summary>
    public static PlayerTimerType RunningTimer(Player player) =>
        FloatUtils.toFixed(player.get_timer_left(PlayerTimerType.NORMAL), 2) == FloatUtils.toFixed(0, 2)
            ? PlayerTimerType.POOL
            : PlayerTimerType.NORMAL;

    private static void ActingPlayer(API api, InboundMessage message, TexasHoldem table, Player player)
    {
        var (toCall, raiseMin, raiseMax) = (message.Amount(4), message.Amount(5), message.Amount(6));
        table.acting_idx = player.chair;
        StartClock(message, table, player);
        if (table.first_actor_in_bet_round == NobodyYet) table.first_actor_in_bet_round = player.chair;

        if (player.chair == table.self_chair)
        {
            var (panel, before) = (table.controlpanel, BetQuestion.At(table));
            (panel.to_call, panel.raise_min, panel.raise_max) = (toCall, raiseMin, raiseMax);
            // The question is repeated when somebody else sits out. Whoever is choosing a raise goes on choosing.
            var isRepeated = before != null && before == BetQuestion.At(table);
            if (table.IsAbandoned()) table.AnswerTurn(api, MethodName.Fold);
            else if (!isRepeated) OwnTurn(api, table, player);
        }
        else if (table.is_bid_round && table.IsSelfInHand() && table.self_chips > 0 && table.self_chair != table.first_actor_in_bet_round)
        {
            table.updateControlPanelState(ControlPanelState.ST_PRE_ACTION);
        }
        table.first_actor_in_bet_round = Announced;
    }

    private static void OwnTurn(API api, TexasHoldem table, Player player)
    {
        // Where the big blind is short of chips, there is more to call than anybody has bet, and than the choice has named.
        if (table.controlpanel.pre_action_state is ControlPanelPreactionState.PRE_CALL or ControlPanelPreactionState.PRE_CHECK
            && Math.Min(table.controlpanel.to_call, table.self_chips) is var price
            && price > table.self_call_x && !Amounts.Same(price, table.self_call_x))
            table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
        if (table.controlpanel.pre_action_state != ControlPanelPreactionState.PRE_NONE)
        {
            AnswerAhead(api, table);
        }
        else
        {
            table.updateControlPanelState(ControlPanelState.ST_ACTION);
            table.onPlayerAction(player.chair, PlayerActionType.ACTIVATE);
        }
        table.CallPlayer();
    }

    private static void StartClock(InboundMessage message, TexasHoldem table, Player player)
    {
        player.set_timer_total(PlayerTimerType.NORMAL, table.normal_time);
        player.set_timer_elapsed(PlayerTimerType.NORMAL, table.normal_time - message.Integer(7));
        player.set_timer_total(PlayerTimerType.POOL, table.pool_time);
        player.set_timer_elapsed(PlayerTimerType.POOL, table.pool_time - message.Integer(8));
        table.startPlayerTimer(player.chair, RunningTimer(player));
    }

    private static void AnswerAhead(API api, TexasHoldem table)
    {
        var toCall = table.controlpanel.to_call;
        var isFree = FloatUtils.toFixed(toCall, 4) == FloatUtils.toFixed(0, 4);
        switch (table.controlpanel.pre_action_state)
        {
            case ControlPanelPreactionState.PRE_FOLD:
            case ControlPanelPreactionState.PRE_CHECKFOLD when !isFree:
                table.AnswerTurn(api, MethodName.Fold);
                break;
            case ControlPanelPreactionState.PRE_CHECK:
            case ControlPanelPreactionState.PRE_CHECKFOLD:
                Bet(0);
                break;
            // A big blind whom nobody has raised calls nothing, and must say so or lose the turn.
            default:
                Bet(isFree ? 0 : Math.Min(table.self_chips, toCall));
                break;
        }

        void Bet(double amount) => table.AnswerTurn(api, MethodName.Bet, amount);
    }

    private static void TimeOver(InboundMessage message, TexasHoldem table)
    {
        if (Values.Integer(message.Text(2)) != table.self_chair || !table.is_bid_round) return;
        table.controlpanel.in_im_back_state = true;
        table.updateControlPanelState(table.controlpanel.state, force: true);
    }

    // The turn is still ours: the buttons come back, and a choice made in advance is not tried again.
    private static void Refused(InboundMessage message, TexasHoldem table)
    {
        if (!table.is_bid_round || !table.IsSelfInHand() || table.acting_idx != table.self_chair) return;
        // The second half of a double click is refused too, but the first has been taken and has stopped the clock.
        if (table.self!.timer is not { running: true }) return;
        table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
        table.updateControlPanelState(ControlPanelState.ST_ACTION, force: true);
    }
}
