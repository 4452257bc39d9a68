namespace core.state.shop;

/// <summary>The packages of one kind, as the server last listed them.</summary>
public sealed class PaymentPackageList : CoreObject
{
    public string? country;
    public PaymentProvider? provider;
    public List<PaymentPackage> packages = [];
    public PaymentItemType type;
}
