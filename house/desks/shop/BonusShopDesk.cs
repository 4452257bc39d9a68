using house.shop;

namespace house.desks.shop;

/// <summary>The shelves of the bonus shop, and buying from them.</summary>
public static class BonusShopDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        reception.On("xp_gifts", "LIST_AVAILABLE_XP_GIFTS", request => request.Acknowledge(new Record
        {
            ["xp"] = Wire.Text(request.Player.Points),
            ["gifts"] = Article.All.Select(article => new Record
            {
                ["name"] = article.Name,
                ["price"] = article.Price,
                ["count"] = casino.Shop.BonusShop.Left(article),
                ["priority"] = 0,
                ["tags"] = Array.Empty<string>(),
                ["image"] = casino.Shop.Picture(article.Drawing),
                ["click_url"] = "",
                ["date_added"] = Wire.Text(casino.Now),
                ["desc"] = article.Description,
                ["subscription_days"] = article.Days,
                ["chips"] = article.Chips,
            }),
        }));
        reception.On("xp_gifts", "BUY_XP_GIFT", request =>
        {
            var article = casino.Shop.BonusShop.Buy(request.Player, request[0]);
            request.Acknowledge(new Record { ["chips"] = article.Chips, ["subscription_days"] = article.Days });
        });
    }
}
