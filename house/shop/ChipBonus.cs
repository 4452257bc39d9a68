namespace house.shop;

/// <summary>So many percent more on packages of a certain size, for a while.</summary>
/// <param name="Type">Why a player got it, as clients know that; empty for the offer to everybody.</param>
public sealed record ChipBonus(string Type, int Percent, DateTimeOffset From, DateTimeOffset Until,
    int LeastChips, int MostChips)
{
    public bool Covers(Package package) =>
        package.IsChips && package.Amount >= LeastChips && package.Amount <= MostChips;
}
