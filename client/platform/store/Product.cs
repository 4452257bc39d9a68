namespace client.platform.store;

/// <summary>
/// Something that the store sells. While a purchase of it is pending it carries the
/// receipt, which is a secret, and the account that it was bought for if the store
/// knows that.
/// </summary>
public sealed record Product(
    string Id, string StoreSpecificId, bool IsAvailable, decimal LocalizedPrice, string IsoCurrencyCode, string? Receipt = null,
    string Account = "")
{
    public override string ToString() => Id;
}
