/*
 * Opens every shop desk on one reception, and adds the operator's command for giving a player
 * presents.
 */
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
        // A lone "spec" counts as 1; otherwise the words after the kind are read as the amount,
        // and the cast to int drops any fraction.
        reception.Operator.AddForPlayer("gift", "chip|xp|subs|bonus_token|spec AMOUNT",
            (guest, words) => casino.Shop.Presents.Give(guest.Account, words[0], words is ["spec"] ? 1 : (int)Operator.Amount(words[1..])));
    }
}
