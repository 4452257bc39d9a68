namespace client.platform.store;

/// <summary>
/// Something that the store sells. While a purchase of it is pending it carries the
/// receipt, which is a secret.
/// </summary>
public sealed record Product(
    string Id, string StoreSpecificId, bool IsAvailable, decimal LocalizedPrice, string IsoCurrencyCode, string? Receipt = null)
{
    public override string ToString() => Id;
}
