using client.shop.purchases;

namespace client.shop.chips;

/// <summary>A package of chips.</summary>
public sealed class ChipsPackage : ShopPackage
{
    /// <summary>With the bonus.</summary>
    public double ChipsAmount;

    /// <summary>The chips without the bonus; empty where there is none.</summary>
    public string OldAmountString = "";
}
