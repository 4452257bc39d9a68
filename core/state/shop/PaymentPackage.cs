namespace core.state.shop;

/// <summary>Something the shop sells for money: so many chips, or so many days.</summary>
public sealed class PaymentPackage : CoreObject
{
    public string? id;
    public string? name;
    public string? currency;
    public double price;
    public double amount;
    public double amount_bonus;
}
