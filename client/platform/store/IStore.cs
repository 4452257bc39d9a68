namespace client.platform.store;

/// <summary>
/// The platform's store, where the player pays. It offers a purchase again and again until that is confirmed.
/// </summary>
public interface IStore
{
    /// <summary>Opens the store for these products; the listener hears how that went, and of every purchase.</summary>
    void Initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener);

    /// <summary>The product as it stands now; null when the store doesn't know it.</summary>
    Product? Find(string id);

    void Purchase(Product product);

    /// <summary>What was bought has been delivered: the store may forget it.</summary>
    void ConfirmPendingPurchase(Product product);
}
