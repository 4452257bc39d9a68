namespace house.shop;

/// <summary>What the shop keeps for one player, saved with the account.</summary>
public sealed class Belongings
{
    /// <summary>The credited purchases, oldest first.</summary>
    public List<Order> Orders { get; init; } = [];

    /// <summary>Bonuses of the player's own; each is good for one purchase.</summary>
    public List<ChipBonus> Tokens { get; init; } = [];

    public bool HasHadWelcomeBonus { get; set; }

    public List<Prize> Prizes { get; init; } = [];

    public List<OwnGift> Gifts { get; init; } = [];

    /// <summary>The gift that stands at the player's seats; 0 for none.</summary>
    public int ShownGift { get; set; }

    /// <summary>When the player has lately begun a video.</summary>
    public List<DateTimeOffset> Videos { get; init; } = [];
}
