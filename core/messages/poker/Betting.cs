using core.models;
using core.models.players;
using core.models.poker;
using static core.net.DataFormats;

namespace core.messages.poker;

/// <summary>What a player did with the turn.</summary>
internal static class Betting
{
    public static readonly TableCommands<TexasHoldem> Commands = new()
    {
        { "CA_MSG_BET_ACK", DELIMITED, Bet },
        { "CA_MSG_FOLD_ACK", DELIMITED, Fold },
    };

    /// <summary>How a bet is remembered at the seat, told to the views and written into the log; whether it opens or raises the betting.</summary>
    private readonly record struct Move(LastPlayerActionType Seat, PlayerActionType Action, string Log, string? Amount, bool Raises);

    private static readonly Dictionary<string, Move> Moves = new()
    {
        ["ALLIN"] = new(LastPlayerActionType.ALLIN, PlayerActionType.ALLIN, "ALLIN", "money", Raises: true),
        ["BET"] = new(LastPlayerActionType.BET, PlayerActionType.BET, "BET", "value", Raises: true),
        ["CALL"] = new(LastPlayerActionType.CALL, PlayerActionType.CALL, "CALLS", "money", Raises: false),
        ["CHECK"] = new(LastPlayerActionType.CHECK, PlayerActionType.CHECK, "CHECKED", null, Raises: false),
        ["RAISE"] = new(LastPlayerActionType.RAISE, PlayerActionType.RAISE, "RAISES", "money", Raises: true),
    };

    private static void Bet(InboundMessage message, TexasHoldem table, Player player)
    {
        (player.bet, player.chips) = (message.Amount(6), message.Amount(7));
        EndTurn(table, player);
        if (player.chair == table.self_chair)
        {
            table.updateControlPanelState(ControlPanelState.ST_EMPTY);
            table.onUpdateSelfChips();
        }
        if (Moves.TryGetValue(message.Text(4), out var move)) Follow(message, table, player, move);

        if (player.bet <= table.max_bet_in_bet_round) return;
        table.max_bet_in_bet_round = player.bet;
        table.onMaxBetInBetRoundChange();
        // A call or check chosen before the raise was meant for another amount.
        if (table.self_sitting_here
            && table.controlpanel.pre_action_state is ControlPanelPreactionState.PRE_CALL or ControlPanelPreactionState.PRE_CHECK)
            table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
    }

    private static void Follow(InboundMessage message, TexasHoldem table, Player player, Move move)
    {
        player.last_action = move.Seat;
        if (move.Raises) table.updateControlPanelBetState(BetState.ST_RAISE);
        if (move.Action == PlayerActionType.ALLIN) player.all_in = true;
        if (move.Amount is { } amount) table.Log(player.name, move.Log, ("name", player.name), (amount, Money.formatStr(message.Text(5))));
        else table.Log(player.name, move.Log, ("name", player.name));
        table.onPlayerAction(player.chair, move.Action);
    }

    private static void Fold(InboundMessage message, TexasHoldem table, Player player)
    {
        player.folded = true;
        player.last_action = LastPlayerActionType.FOLD;
        EndTurn(table, player);
        table.Log(message.Text(3), "FOLDED", ("name", message.Text(3)));
        if (player.chair == table.self_chair) table.updateControlPanelState(ControlPanelState.ST_FOLDED);
        table.onFold(player.chair);
    }

    private static void EndTurn(TexasHoldem table, Player player)
    {
        player.pause_timer(PlayerTimerType.POOL);
        table.stopTimer(player.chair, PlayerTimerType.NORMAL);
        // What was chosen ahead was meant for this turn.
        if (player.chair == table.self_chair) table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
    }
}
