/*
 * Fails initialisation through the listener, finds no product, and drops purchases without
 * reporting back.
 */
namespace client.platform.store;

/// <summary>A desktop has no store.</summary>
public sealed class NoStore : IStore
{
    /// <summary>
    /// The listener is called before this returns, so it must be ready beforehand.
    /// </summary>
    public void Initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener) =>
        listener.OnInitializeFailed(InitializationFailureReason.PurchasingUnavailable);

    public Product? Find(string id) => null;

    public void Purchase(Product product) { }

    public void ConfirmPendingPurchase(Product product) { }
}
