using client.platform.store;
using core.models.players;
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
        foreach (var order in orders.All) Offer(order);
    }

    public Product? Find(string id) => Describe(OrderOf(id));

    public void Purchase(Product product)
    {
        var order = OrderOf(product.Id);
        // What is paid for already goes on, and its outcome is this click's.
        if (orders.Has(order))
        {
            Offer(order);
            return;
        }
        var key = products.First(known => known.Id == product.Id).IsConsumable
            ? "PRACTICE_CHIPS"
            : "PRACTICE_DAYS";
        var package = PackageOf(product.Id);
        var count = Math.Max(package?.amount ?? 0, package?.amount_bonus ?? 0).WholeChips();
        WindowManager.Instance.ShowPopup(new PracticeStorePopup(failure => Decided(order, failure))
        {
            Text = Localized.Get("payment", key, new LParams { ["count"] = count }),
        });
    }

    public void ConfirmPendingPurchase(Product product) => orders.Forget(new PracticeOrder(product.Id, product.Account));

    private static PaymentPackage? PackageOf(string id) =>
        Global.payment_packages.Values.SelectMany(list => list.packages).FirstOrDefault(package => package.name == id);

    // The player's own, or one that names no account.
    private PracticeOrder OrderOf(string product)
    {
        var anybodys = new PracticeOrder(product, "");
        return orders.Has(anybodys) ? anybodys : new(product, Player.self.id ?? "");
    }

    // The store has no price list of its own, and charges what the house's packages say.
    private Product? Describe(PracticeOrder order)
    {
        var (id, account) = order;
        var sold = products.Any(product => product.Id == id);
        if (!sold && !orders.Has(order)) return null;
        var package = PackageOf(id);
        return new Product(id, id, sold, (decimal)(package?.price ?? 0), package?.currency ?? "", orders.ReceiptOf(order), account);
    }

    private void Decided(PracticeOrder order, PurchaseFailureReason? failure)
    {
        if (failure is { } reason)
        {
            listener.OnPurchaseFailed(Describe(order)!, reason);
            return;
        }
        orders.Keep(order);
        Offer(order);
    }

    private void Offer(PracticeOrder order)
    {
        if (!orders.Has(order)) return;
        if (orders.ReceiptOf(order) != null) Hand(order);
        else Persistent.firstPersistent!.Run(PracticeServices.Ask("store", "product_id", order.Product, answer => Signed(order, answer)));
    }

    private void Signed(PracticeOrder order, Record? answer)
    {
        // Of two questions for the same order only the first answer counts: each receipt would be credited.
        if (!orders.Has(order) || orders.ReceiptOf(order) != null) return;
        if (answer == null) Persistent.firstPersistent!.After(RetrySeconds, () => Offer(order));
        else if (answer.Text("receipt") is { Length: > 0 } receipt) orders.Keep(order, receipt);
        else
        {
            listener.OnPurchaseFailed(Describe(order)!, PurchaseFailureReason.ProductUnavailable);
            orders.Forget(order);
            return;
        }
        Hand(order);
    }

    private void Hand(PracticeOrder order)
    {
        if (listener.ProcessPurchase(Describe(order)!) == PurchaseProcessingResult.Complete) orders.Forget(order);
    }
}
