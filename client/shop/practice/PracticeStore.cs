using client.platform.store;
using core.state;
using core.state.shop;

namespace client.shop.practice;

/// <summary>
/// A store in which nothing is paid. It keeps a real one's promise all the same: from the moment the player
/// agrees, the purchase is offered to the game, also after a restart, until the game confirms it.
/// </summary>
public sealed class PracticeStore : IStore
{
    private const float RetrySeconds = 5;

    private IReadOnlyList<ProductDefinition> products = [];
    private IStoreListener listener = null!;
    private PracticeOrders orders = null!;

    public void Initialize(IReadOnlyList<ProductDefinition> products, IStoreListener listener)
    {
        this.products = products;
        this.listener = listener;
        orders = new PracticeOrders();
        listener.OnInitialized(this);
        foreach (var product in orders.Products) Offer(product);
    }

    // It has no price list of its own, and charges what the house's packages say.
    public Product? Find(string id)
    {
        var sold = products.Any(product => product.Id == id);
        if (!sold && !orders.Has(id)) return null;
        var package = PackageOf(id);
        return new Product(id, id, sold, (decimal)(package?.price ?? 0), package?.currency ?? "", orders.ReceiptOf(id));
    }

    public void Purchase(Product product)
    {
        if (orders.Has(product.Id))
        {
            listener.OnPurchaseFailed(product, PurchaseFailureReason.ExistingPurchasePending);
            Offer(product.Id);
            return;
        }
        var key = products.First(known => known.Id == product.Id).IsConsumable
            ? "PRACTICE_CHIPS"
            : "PRACTICE_DAYS";
        var package = PackageOf(product.Id);
        var count = Math.Max(package?.amount ?? 0, package?.amount_bonus ?? 0).WholeChips();
        WindowManager.Instance.ShowPopup(new PracticeStorePopup(failure => Decided(product, failure))
        {
            Text = Localized.Get("payment", key, new LParams { ["count"] = count }),
        });
    }

    public void ConfirmPendingPurchase(Product product) => orders.Forget(product.Id);

    private static PaymentPackage? PackageOf(string id) =>
        Global.payment_packages.Values.SelectMany(list => list.packages).FirstOrDefault(package => package.name == id);

    private void Decided(Product product, PurchaseFailureReason? failure)
    {
        if (failure is { } reason)
        {
            listener.OnPurchaseFailed(product, reason);
            return;
        }
        orders.Keep(product.Id);
        Offer(product.Id);
    }

    private void Offer(string id)
    {
        if (!orders.Has(id)) return;
        if (orders.ReceiptOf(id) != null) Hand(id);
        else Persistent.firstPersistent!.Run(PracticeServices.Ask("store", "product_id", id, answer => Signed(id, answer)));
    }

    private void Signed(string id, Record? answer)
    {
        // Of two questions for the same order only the first answer counts: each receipt would be credited.
        if (!orders.Has(id) || orders.ReceiptOf(id) != null) return;
        if (answer == null) Persistent.firstPersistent!.After(RetrySeconds, () => Offer(id));
        else if (answer.Text("receipt") is { Length: > 0 } receipt) orders.Keep(id, receipt);
        else
        {
            listener.OnPurchaseFailed(Find(id)!, PurchaseFailureReason.ProductUnavailable);
            orders.Forget(id);
            return;
        }
        Hand(id);
    }

    private void Hand(string id)
    {
        if (listener.ProcessPurchase(Find(id)!) == PurchaseProcessingResult.Complete) orders.Forget(id);
    }
}
