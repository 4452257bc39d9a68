using static core.api.OwnReplies;
using static core.api.ParamType;
using static core.api.RequestDefinition;

namespace core.api.requests;

/// <summary>What a player does at a poker table.</summary>
internal static class PokerRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.PostBigBlind, "BIG_BLIND_A", FromCall, "BIG_BLIND_A", null, TString("yesno", choices: ["Y", "N"])),
        new(MethodName.PostSmallBlind, "SMALL_BLIND_A", FromCall, "SMALL_BLIND_A", null, TString("yesno", choices: ["Y", "N"])),
        new(MethodName.PostMissedBlind, "MISSED_AND_NEW_PLAYER_BLIND_A", FromCall, "MISSED_AND_NEW_PLAYER_BLIND_A", null,
            TString("yesno", choices: ["Y", "N"])),
        new(MethodName.SitInNextBigBlind, "SIT_IN_NEXT_BIG_BLIND", FromCall, "SIT_IN_NEXT_BIG_BLIND_ACK", "SIT_IN_NEXT_BIG_BLIND_REJ",
            TString("yesno", choices: ["Y", "N"])),
        new(MethodName.Fold, "FOLD", FromCall, "FOLD_ACK", "FOLD_REJ") { own = OfSeat },
        new(MethodName.Bet, "BET", FromCall, "BET_ACK", "BET_REJ", TMoney("amount")) { own = OfSeat },
        new(MethodName.Show, "SHOW_A", FromCall, "SHOW_A", null, TString("yesno", choices: ["Y", "N"])),
    ];
}
