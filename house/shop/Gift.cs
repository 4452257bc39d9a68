/*
 * Lists the gifts that can be bought at the poker tables. TableGifts finds one by name and charges
 * its price once for each recipient. It copies name and hands into an OwnGift, so a change here
 * leaves gifts already given as they were.
 */
namespace house.shop;

/// <summary>A gift of the catalogue; its name is that of its drawing.</summary>
/// <param name="Hands">For how many hands it stands at a seat.</param>
public sealed record Gift(string Category, string Name, int Price, int Hands, bool IsForVips = false)
{
    /// <summary>
    /// Names must stay unique, since the lookup takes the first match.
    /// </summary>
    public static readonly Gift[] All =
    [
        new("drinks", "coffee", 20, 10),
        new("drinks", "teapot", 30, 15),
        new("drinks", "beer", 50, 15),
        new("drinks", "wine", 100, 20),
        new("drinks", "cocktail", 200, 25),
        new("drinks", "champagne", 2_000, 60, IsForVips: true),
        new("flowers", "tulips", 50, 15),
        new("flowers", "rose", 100, 20),
        new("flowers", "sunflower", 150, 25),
        new("flowers", "larkspur", 250, 30),
        new("flowers", "cactus", 400, 80),
        new("flowers", "bouquet", 1_500, 50, IsForVips: true),
        new("food", "pretzel", 20, 10),
        new("food", "cherries", 30, 10),
        new("food", "doughnut", 50, 15),
        new("food", "sundae", 100, 15),
        new("food", "cake", 150, 20),
        new("food", "chocolates", 500, 40),
        new("lucky", "clover", 70, 20),
        new("lucky", "ladybird", 100, 25),
        new("lucky", "dice", 200, 30),
        new("lucky", "horseshoe", 300, 40),
        new("lucky", "piglet", 700, 50),
        new("lucky", "crown", 5_000, 100, IsForVips: true),
    ];

    /// <summary>
    /// For coffee this is gifts/coffee; Shop.Picture puts art/ before it and .png behind.
    /// </summary>
    public string Drawing => "gifts/" + Name;
}
