namespace house.shop;

/// <summary>What the shop keeps for the whole house.</summary>
public sealed class ShopBooks
{
    public const string Name = "shop";

    public int LastId { get; set; }

    /// <summary>How many of each limited article are gone.</summary>
    public Dictionary<string, int> Sold { get; init; } = [];
}
