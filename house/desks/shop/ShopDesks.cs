using house.@operator;

namespace house.desks.shop;

/// <summary>The desks for all that is bought, given and won.</summary>
public static class ShopDesks
{
    public static void Open(Casino casino, Reception reception)
    {
        PurchaseDesk.Open(casino, reception);
        BonusShopDesk.Open(casino, reception);
        PrizeDesk.Open(casino, reception);
        GiftDesk.Open(casino, reception);
        AdDesk.Open(casino, reception);
        reception.On("tpoker_holdem_tour", "SUBSCRIBE_TOURNAMENT_LIST", request => request.Acknowledge(request.Flag(0)
            ? new Record { ["subscribed"] = "1", ["tournament_list"] = Array.Empty<object>(), ["completed_tournament_list"] = Array.Empty<object>() }
            : new Record { ["subscribed"] = "0" }));
        reception.Operator.AddForPlayer("gift", "chip|xp|subs|bonus_token|spec AMOUNT",
            (guest, words) => casino.Shop.Presents.Give(guest.Account, words[0], words is ["spec"] ? 1 : (int)Operator.Amount(words[1..])));
    }
}
