using static core.api.OwnReplies;
using static core.api.ParamType;
using static core.api.RequestDefinition;

namespace core.api.requests;

/// <summary>Slot machines, video poker and roulette.</summary>
internal static class CasinoRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.SlotSpin, "SLOT_SPIN", FromCall, "SLOT_SPIN_ACK", "SLOT_SPIN_REJ"),
        new(MethodName.SlotSetBetIdx, "SLOT_SET_LINEBET_IDX", FromCall, "SLOT_SET_LINEBET_IDX_ACK", "SLOT_SET_LINEBET_IDX_REJ",
            TInt("selected_bet_idx", min: 0, max: 20)),
        new(MethodName.SlotSetLine, "SLOT_SET_BETLINES_N", FromCall, "SLOT_SET_BETLINES_N_ACK", "SLOT_SET_BETLINES_N_REJ",
            TInt("selected_line", min: 1, max: 18)),
        new(MethodName.VideoPokerSetBetIdx, "SET_ROUND_BET_IDX", FromCall, "SET_ROUND_BET_IDX_ACK", "SET_ROUND_BET_IDX_REJ",
            TInt("bet_idx", min: 0, max: 20)),
        new(MethodName.VideoPokerHoldCards, "HOLD_CARDS", FromCall, "HOLD_CARDS_ACK", "HOLD_CARDS_REJ",
            TInt("num_cards", min: 0, max: 5),
            TArray(TInt("card_indices", min: 0, max: 4), min: 0, max: 5)),
        new(MethodName.SetBet, "SET_BET", FromCall, "SET_BET_ACK", "SET_BET_REJ", TString("position", min: 1, max: 20), TMoney("amount")) { own = OfBet },
        new(MethodName.ClearBets, "CLEAR_BET", FromCall, "CLEAR_BET_ACK", "CLEAR_BET_REJ") { own = OfSeat },
        new(MethodName.Rebet, "SET_PREV_BET", FromCall, "SET_PREV_BET_ACK", "SET_PREV_BET_REJ") { own = OfSeat },
    ];
}
