namespace house.shop;

/// <summary>A gift that somebody has got.</summary>
public sealed record OwnGift(int Id, string Name, string Sender, DateTimeOffset When, int Hands)
{
    /// <summary>The hands that it has stood at a seat.</summary>
    public int HandsShown { get; set; }

    public Record Describe() => new()
    {
        ["id"] = Id,
        ["name"] = Name,
        ["sender"] = Sender,
        ["when"] = Wire.Text(When),
        ["lifetime_orig"] = Hands,
        ["lifetime_left"] = Hands - HandsShown,
    };
}
