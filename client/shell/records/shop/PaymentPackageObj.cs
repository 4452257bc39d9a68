namespace client.shell.records.shop;

/// <summary>One thing to buy, with its price.</summary>
public sealed class PaymentPackageObj : QuorraObj
{
    public string id = "";
    public string name = "";
    public double price;
    public string currency = "";
    public double amount;
    public double amount_bonus;
    public BestBonusObj? best_bonus;
}
