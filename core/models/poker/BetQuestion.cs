namespace core.models.poker;

/// <summary>
/// What the player is choosing an answer to in the own turn. An equal one is the same question, put again: at fixed limits
/// the next one may name the same amounts, but the own bet has grown.
/// </summary>
public sealed record BetQuestion(TexasHoldem Table, string? Round, TableState? Stage, double Bet, double ToCall, double RaiseMin, double RaiseMax)
{
    /// <summary>Null while it isn't the player's turn.</summary>
    public static BetQuestion? At(TexasHoldem table) => table.controlpanel is { state: ControlPanelState.ST_ACTION } panel
        ? new BetQuestion(table, table.round_id, table.state, table.self_bet, panel.to_call, panel.raise_min, panel.raise_max)
        : null;
}
