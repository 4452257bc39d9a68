namespace house.shop;

/// <summary>All that the house sells or gives away.</summary>
public sealed class Shop(Casino casino)
{
    /// <summary>Where nothing is sold, nobody gets a receipt, is led to the packages of chips or given a bonus on them.</summary>
    public bool HasStore { get; set; } = true;

    public ChipBonuses Bonuses { get; } = new(casino);

    public Orders Orders { get; } = new(casino);

    public BonusShop BonusShop { get; } = new(casino);

    public Prizes Prizes { get; } = new(casino);

    public TableGifts Gifts { get; } = new(casino);

    public Presents Presents { get; } = new(casino);

    public Adverts Adverts { get; } = new(casino);

    /// <summary>Where the web service shows a drawing, such as "goods/mug".</summary>
    public string Picture(string drawing) => $"{casino.WebAddress}art/{drawing}.png";

    /// <summary>A number that no gift, prize or video has had before, in any run.</summary>
    internal int NextId()
    {
        casino.Accounts.MarkChanged();
        return ++casino.Accounts.Kept<ShopBooks>(ShopBooks.Name).LastId;
    }
}
