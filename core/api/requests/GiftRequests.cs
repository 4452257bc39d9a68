using static core.api.OwnReplies;
using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Gifts and prizes.</summary>
internal static class GiftRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.GetActiveGift, "GET_ACTIVE_GIFT", "gifts", "GET_ACTIVE_GIFT_ACK", null, TString("iname", min: 1, max: 100)),
        new(MethodName.BuyGift, "BUY_GIFT", "gifts", "BUY_GIFT_ACK", "BUY_GIFT_REJ",
            TString("iname", min: 1, max: 100),
            TString("gift_name", min: 1, max: 100),
            TArray(TUInt("recipients", min: 0, max: 9), min: 1, max: 10)) { own = OfGift("from", "name") },
        new(MethodName.BuyXpGift, "BUY_XP_GIFT", "xp_gifts", "BUY_XP_GIFT_ACK", "BUY_XP_GIFT_REJ", TString("gift_name", min: 1, max: 100)),
        new(MethodName.GiftAutoShowEnable, "GIFT_AUTOSHOW_ENABLE", "gifts", "GIFT_AUTOSHOW_ENABLE_ACK", null, TBool("state", optional: true)),
        new(MethodName.DeleteGift, "DELETE_GIFT", "gifts", "DELETE_GIFT_ACK", "DELETE_GIFT_REJ",
            TString("iname", min: 1, max: 100), TUInt("gift_id")) { own = Repeats(3, argument: 1) },
        new(MethodName.SetActiveGift, "SET_ACTIVE_GIFT", "gifts", "SET_ACTIVE_GIFT_ACK", "SET_ACTIVE_GIFT_REJ",
            TString("iname", min: 1, max: 100),
            TUInt("gift_id")) { own = OfGift("chair", "id") },
        new(MethodName.ListAvailableGifts, "LIST_AVAILABLE_GIFTS", "gifts", "LIST_AVAILABLE_GIFTS_ACK", null, TString("game", min: 1, max: 100)),
        new(MethodName.ListAvailableXpGifts, "LIST_AVAILABLE_XP_GIFTS", "xp_gifts", "LIST_AVAILABLE_XP_GIFTS_ACK", null,
            TString("game", min: 1, max: 100)),
        new(MethodName.ListMyGifts, "LIST_MY_GIFTS", "gifts", "LIST_MY_GIFTS_ACK", null),
        new(MethodName.ListMyXpGifts, "LIST_MY_XP_GIFTS", "xp_gifts", "LIST_MY_XP_GIFTS_ACK", null),
        new(MethodName.ListMyRandomSpecGifts, "LIST_MY_RANDOM_SPEC_GIFTS", "rnd_gifts", "LIST_MY_RANDOM_SPEC_GIFTS_ACK", null),
        new(MethodName.ListMySpecPrizes, "LIST_MY_SPEC_PRIZES", "tpoker_holdem_tour", "LIST_MY_SPEC_PRIZES_ACK", null),
        new(MethodName.ListMyCasinoPrizes, "LIST_MY_PRIZES", "casino_tour", "LIST_MY_PRIZES_ACK", null),
    ];
}
