/*
 * Trades bonus points for articles: Buy finds the article, refuses one that has run out, takes the
 * points, and only then books the sale and hands over chips, VIP days or a prize.
 */
namespace house.shop;

/// <summary>Sells articles for bonus points, as long as there are any.</summary>
public sealed class BonusShop(Casino casino)
{
    private Dictionary<string, int> Sold => casino.Accounts.Kept<ShopBooks>(ShopBooks.Name).Sold;

    /// <summary>How many are left; -1 for no end.</summary>
    public int Left(Article article) =>
        article.Stock is { } stock ? Math.Max(0, stock - Sold.GetValueOrDefault(article.Name)) : -1;

    public Article Buy(Account player, string name)
    {
        // Article.Find would also return the trophy, which costs 0 points; a search of All alone
        // refuses it.
        var article = Array.Find(Article.All, article => article.Name == name) ?? throw new Refusal("NOT_AVAILABLE", name);
        if (Left(article) == 0) throw new Refusal("NOT_ENOUGH_STOCK", name);
        casino.Ledger.TakePoints(player, article.Price, Reason.BonusShop);
        if (article.Stock != null) Sold[name] = Sold.GetValueOrDefault(name) + 1;
        if (article.Chips > 0) casino.Ledger.Give(player, article.Chips, Reason.BonusShop);
        casino.Ledger.GiveVipDays(player, article.Days, Reason.BonusShop);
        if (article.IsPrize) casino.Shop.Prizes.Award(player, article, PrizeSource.BonusShop);
        return article;
    }
}
