using static core.api.OwnReplies;
using static core.api.ParamType;
using static core.api.RequestDefinition;

namespace core.api.requests;

/// <summary>Entering tables, taking and leaving chairs, bringing chips.</summary>
internal static class SeatingRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.ChooseGame, "CHOOSE_GAME", FromCall, "CHOOSE_GAME_ACK", "CHOOSE_GAME_REJ",
            TString("iname", min: 1, max: 100),
            TString("password", optional: true, min: 1, max: 50, secret: true)) { own = OfGame },
        new(MethodName.ChooseGameRandom, "CHOOSE_GAME_RANDOM", FromCall, "CHOOSE_GAME_ACK", "CHOOSE_GAME_RANDOM_REJ",
            TMoney("min_bet", optional: true)),
        new(MethodName.ChooseGameRandomExactMinbet, "CHOOSE_GAME_RANDOM_EXACT_MINBET", FromCall, "CHOOSE_GAME_ACK",
            "CHOOSE_GAME_RANDOM_EXACT_MINBET_REJ",
            TMoney("min_bet")),
        new(MethodName.ChooseGameRandomInviteLock, "CHOOSE_GAME_RANDOM_INVITE_LOCK", FromCall, "CHOOSE_GAME_ACK", "CHOOSE_GAME_REJ",
            TMoney("min_bet", optional: true)),
        new(MethodName.ChooseGameRandomBuyIn, "CHOOSE_GAME_RANDOM_BUY_IN", FromCall, "CHOOSE_GAME_ACK", "CHOOSE_GAME_REJ"),
        new(MethodName.CreateGame, "CREATE_GAME", FromCall, "CHOOSE_GAME_ACK", "CREATE_GAME_REJ",
            TUInt("seats", max: 10, keyword: "seats"),
            TMoney("small_blind", max: 500000, keyword: "sb"),
            TUInt("normal_time", choices: [8, 16], keyword: "normT"),
            TString("privacy_level", choices: ["public", "friends_only", "subscribers_only", "private"], keyword: "privacy_level"),
            TString("creator_name", keyword: "ename"),
            TString("password", optional: true, min: 5, max: 32, keyword: "pwd", secret: true),
            TUInt("limit_efficiency", optional: true, keyword: "sl_ef"),
            TUInt("limit_round", optional: true, keyword: "sl_rn"),
            TBool("ip_restrict", optional: true, keyword: "ip_restrict")),
        new(MethodName.AttachView, "ATTACH_VIEW", FromCall, "GAME_STATE", null),
        new(MethodName.ChatEnable, "CHAT_ENABLE", FromCall, "CHAT_ENABLE_ACK", null, TBool("state")),
        new(MethodName.OwnerKickPlayer, "OWNER_KICK_PLAYER", FromCall, "OWNER_KICK_PLAYER_ACK", "OWNER_KICK_PLAYER_REJ",
            TInt("chair", min: 0, max: 10),
            TInt("seconds", choices: [0, 300, 900, 1800, 3600])) { own = Repeats(2) },
        new(MethodName.SitIn, "SIT_IN", FromCall, "SIT_IN_ACK", "SIT_IN_REJ") { own = OfSeat },
        new(MethodName.SitOut, "SIT_OUT", FromCall, "SIT_OUT_ACK", "SIT_OUT_REJ") { own = OfSeat },
        new(MethodName.ImBack, "IM_BACK", FromCall, "IM_BACK_ACK", "IM_BACK_REJ"),
        new(MethodName.Done, "SET_DONE", FromCall, null, null, TUInt("state_sequence", optional: true)),
        new(MethodName.AnimDone, "SET_ANIM_DONE", FromCall, null, null, TInt("state_sequence", optional: true)),
        new(MethodName.SitOutNextRound, "SIT_OUT_NEXT_ROUND", FromCall, "SIT_OUT_NEXT_ROUND_ACK", null, TString("action", choices: ["Y", "N"])),
        new(MethodName.ChooseChair, "CHOOSE_CHAIR", FromCall, "CHOOSE_CHAIR_ACK", "CHOOSE_CHAIR_REJ", TInt("chair", min: -1, max: 10)) { own = OfSeat },
        new(MethodName.LeaveChair, "LEAVE_CHAIR", FromCall, "LEAVE_CHAIR_ACK", "LEAVE_CHAIR_REJ") { own = OfSeat },
        new(MethodName.BuyIn, "BUY_IN", FromCall, "BUY_IN_ACK", "BUY_IN_REJ", TMoney("amount")) { own = OfSeat },
        new(MethodName.ReBuy, "REBUY", FromCall, "REBUY_ACK", "REBUY_REJ", TMoney("amount"))
        {
            also = ["BUY_IN_ACK"],
            own = OfSeat,
        },
    ];
}
