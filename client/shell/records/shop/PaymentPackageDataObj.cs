using core.state.shop;

namespace client.shell.records.shop;

/// <summary>What can be bought of one kind.</summary>
public sealed class PaymentPackageDataObj : QuorraObj
{
    public PaymentItemType type;
    public PaymentProvider provider;
    public string country = "";
    public PaymentPackageObj[]? packages;
}
