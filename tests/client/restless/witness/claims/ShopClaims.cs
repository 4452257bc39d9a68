using client.shop.gifts;
using client.shop.points;
using client.shop.prizes;
using house.accounts;
using house.games;
using house.shop;
using static tests.client.restless.Sight;

namespace tests.client.restless.witness.claims;

/// <summary>What things cost, what the player has for them, and what was won.</summary>
internal static class ShopClaims
{
    public static IEnumerable<Claim> Of(Casino casino, Account me) => Manager.CurrentWindow switch
    {
        BonusShopWindow { IsComplete: true } shop => Bonus(shop, casino, me),
        SendGiftWindow shop => Gifts(shop, me),
        DeliveryItemsWindow { IsComplete: true } => [new("the prizes to be sent", DeliveryItemsWindow.Prizes.Count, me.Belongings.Prizes.Count)],
        _ => [],
    };

    private static IEnumerable<Claim> Bonus(BonusShopWindow shop, Casino casino, Account me)
    {
        var points = Sentence.Read(shop.XpPoints.Text, "bonusshop", "BONUS_POINTS", "count");
        yield return new("the bonus shop's points", points, ((decimal)me.Points).Short());
        foreach (var row in Seen<BonusShopListItem>())
        {
            if (Array.Find(Article.All, article => row.NameText.Text.ReplaceLineEndings(" ") is var name
                && (name == article.English || name == article.Hungarian)) is not { } article) continue;
            yield return new($"the article of {article.Name}, price", Sentence.Read(row.PriceText.Text, "bonusshop", "BONUS_POINT_PRICE", "count"),
                ((decimal)article.Price).Whole());
            yield return new($"the article of {article.Name}, to buy", row.BuyButton.Node.Active, me.Points >= article.Price
                && casino.Shop.BonusShop.Left(article) != 0);
        }
    }

    private static IEnumerable<Claim> Gifts(SendGiftWindow shop, Account me)
    {
        yield return new("the gifts' balance", shop.BalanceText.Text, me.Balance.Full());
        foreach (var tile in shop.GiftStockContent.AllBelow<GiftTile>().Where(tile => tile.IsLive))
            if (Array.Find(Gift.All, gift => tile.Node.Name == "Gift-" + gift.Name) is { } gift)
                yield return new($"the gift of {gift.Name}, price", tile.Text.Text, $"{((decimal)gift.Price).Full()} ({gift.Hands})");
    }
}
