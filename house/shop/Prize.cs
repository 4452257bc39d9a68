namespace house.shop;

/// <summary>An article that is a player's, and waits to be sent.</summary>
public sealed record Prize(int Id, string Article, PrizeSource Source, DateTimeOffset When)
{
    /// <summary>
    /// Name, country, city, postcode, street and e-mail address; empty until the player has given them.
    /// </summary>
    public string[] Address { get; set; } = [];

    public string Note { get; set; } = "";

    /// <summary>From then on it counts as sent.</summary>
    public DateTimeOffset? Leaves { get; set; }
}
