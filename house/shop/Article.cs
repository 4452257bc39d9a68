namespace house.shop;

/// <summary>
/// Something that bonus points buy: chips, VIP days, or else a prize. Its name is
/// that of its drawing among the goods.
/// </summary>
/// <param name="Stock">How many there are in all; null for no end.</param>
public sealed record Article(string Name, int Price, string English, string Hungarian, int Chips = 0,
    int Days = 0, int? Stock = null)
{
    public static readonly Article[] All =
    [
        new("chips-small", 250, "5,000 chips", "5,000 zseton", Chips: 5_000),
        new("chips-medium", 1_000, "25,000 chips", "25,000 zseton", Chips: 25_000),
        new("chips-large", 5_000, "150,000 chips", "150,000 zseton", Chips: 150_000),
        new("vip-short", 3 * Ledger.PointsForVipDay, "3 VIP days", "3 VIP-nap", Days: 3),
        new("vip-week", 5 * Ledger.PointsForVipDay, "7 VIP days", "7 VIP-nap", Days: 7),
        new("vip-month", 20 * Ledger.PointsForVipDay, "30 VIP days", "30 VIP-nap", Days: 30),
        new("postcard", 100, "A digital postcard", "Digitális képeslap") { IsEmailOnly = true },
        new("cards", 500, "The house’s playing cards", "A ház kártyacsomagja", Stock: 50),
        new("mug", 1_200, "A mug with the blossom", "Virágos bögre", Stock: 20),
        new("lamp", 8_000, "A brass table lamp", "Sárgaréz asztali lámpa", Stock: 5),
        new("chip-case", 12_000, "A case of 300 clay chips", "Koffer 300 agyagzsetonnal", Stock: 3),
    ];

    /// <summary>Not for sale: it has to be won.</summary>
    public static readonly Article Trophy = new("trophy", 0, "The house’s brass cup", "A ház sárgaréz kupája");

    /// <summary>A prize that needs no postal address.</summary>
    public bool IsEmailOnly { get; init; }

    public bool IsPrize => Chips == 0 && Days == 0;

    public string Drawing => "goods/" + Name;

    public Record Description => new() { ["en_US"] = English, ["hu_HU"] = Hungarian };

    public static Article? Find(string name) =>
        All.Append(Trophy).FirstOrDefault(article => article.Name == name);
}
