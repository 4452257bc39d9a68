namespace core.state.shop;

/// <summary>A gift from the house.</summary>
public sealed class QueensGift : CoreObject
{
    public string? id;
    public string? name;
    public string? avatar_url;
    public QueensGiftType? type;
    public double amount;
    public LocaleReference? description;
    public string? image_url;
    public string? click_url;
}
