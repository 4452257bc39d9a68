namespace house.shop;

/// <summary>So many chips or VIP days for a price, under the name that the store knows.</summary>
public sealed record Package(string Name, decimal Price, int Amount)
{
    public const string Provider = "inapp_google", Currency = "EUR";

    public static readonly Package[] All =
    [
        new("chip_20k", 0.99m, 20_000),
        new("chip_60k", 2.49m, 60_000),
        new("chip_125k", 4.99m, 125_000),
        new("chip_300k", 9.99m, 300_000),
        new("chip_700k", 19.99m, 700_000),
        new("chip_2m", 49.99m, 2_000_000),
        new("vip_7", 1.99m, 7),
        new("vip_30", 5.99m, 30),
        new("vip_90", 14.99m, 90),
        new("vip_365", 44.99m, 365),
    ];

    public bool IsChips => Name.StartsWith("chip", StringComparison.Ordinal);

    public string Kind => IsChips ? "chip" : "subscription";

    public static Package? Find(string name) => Array.Find(All, package => package.Name == name);

    /// <summary>The names of one kind, as clients are told them.</summary>
    public static string Names(bool chips) =>
        string.Join(',', All.Where(package => package.IsChips == chips).Select(package => package.Name));
}
