using System.Globalization;
using client.platform;
using client.platform.store;
using client.shop.vip;
using core.net.deebug;
using core.state;
using core.state.shop;

namespace client.shop.purchases;

/// <summary>
/// Joins the platform's store to the game server. A purchase is confirmed to the store only when the server
/// has answered for its receipt; until then the store keeps it, so neither a lost connection nor a crash can
/// lose it.
/// </summary>
public sealed partial class StoreController : Singleton<StoreController>, IStoreListener
{
    // Keys of texts in the section "payment".
    public const string StoreNotInitialized = "STORE_NOT_INITIALIZED", NotAvailableOrFound = "NOT_AVAILABLE_OR_FOUND";
    public const string NotAvailable = "NOT_AVAILABLE", InitializationFailure = "INITIALIZATION_FAILURE", PurchaseFailed = "PURCHASE_FAILED";

    /// <summary>It is paid for, and will be credited when the server can be reached.</summary>
    public const string PurchasePostponed = "PURCHASE_POSTPONED";

    /// <summary>The server has answered without crediting anything; what the player must know has been shown.</summary>
    public const string PurchaseClosed = "PURCHASE_CLOSED";

    // By product, so that no shop hears the outcome of the other one's purchase.
    private readonly Dictionary<string, Buyer> buyers = [];
    private IStore? m_StoreController;

    /// <summary>Takes the new balance, or the VIP days that are left.</summary>
    public delegate void ReceiptValidCallback(double balance);

    /// <summary>
    /// Takes every other end of a purchase: one of the keys above, and the name of
    /// the store's reason if there is one.
    /// </summary>
    public delegate void ReceiptErrorCallback(string error, string? errorDetail);

    public delegate void RefreshCallback();

    public bool IsInitialized() => m_StoreController != null;

    /// <summary>There is no store for this game here, and there won't be one.</summary>
    public bool IsMissing { get; private set; }

    /// <summary>Tells the store what the web service has said may be sold.</summary>
    public void InitializePurchasing()
    {
        if (IsInitialized()) return;
        LogUI("initializing purchasing");
        ShopServices.Current.Store.Initialize([.. Products(consumable: true), .. Products(consumable: false)], this);

        static IEnumerable<ProductDefinition> Products(bool consumable) =>
            Global.getRestrictedPaymentPackageNames(PaymentProvider.INAPP_GOOGLE, consumable).Select(id => new ProductDefinition(id, consumable));
    }

    /// <summary>
    /// Starts a purchase. One of the first two callbacks tells its end; after a
    /// postponed one, success may still follow.
    /// </summary>
    public void BuyProductID(string productId, ReceiptValidCallback? successCallback,
        ReceiptErrorCallback? errorCallback, RefreshCallback? refreshCallback = null)
    {
        buyers[productId] = new Buyer(successCallback, errorCallback, refreshCallback);
        if (m_StoreController == null)
        {
            End(productId, StoreNotInitialized);
            LogUI("BuyProductID FAIL. Not initialized.");
        }
        else if (m_StoreController.Find(productId) is { IsAvailable: true } product)
        {
            LogUI($"Purchasing product asychronously: '{product.Id}'");
            m_StoreController.Purchase(product);
        }
        else
        {
            LogUI("BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
            End(productId, NotAvailableOrFound);
        }
    }

    /// <summary>Whoever started the purchase of this product still waits for its end.</summary>
    public bool IsBuying(string productId) => buyers.TryGetValue(productId, out var buyer) && buyer.Waits;

    /// <summary>The price as it stands on a button; empty for what can't be bought.</summary>
    public string GetProductPrice(string productId)
    {
        if (m_StoreController?.Find(productId) is { IsAvailable: true } product)
        {
            var price = product.LocalizedPrice.ToString(CultureInfo.InvariantCulture);
            return product.IsoCurrencyCode.ToUpperInvariant() == "HUF"
                ? price + " Forint"
                : product.IsoCurrencyCode + " " + price;
        }
        LogUI(IsInitialized() ? "GetProductPrice FAIL. Not available." : "GetProductPrice FAIL. Not initialized.");
        // Whoever wanted it before hears of that once, and never in the middle of a purchase.
        if (!buyers.Values.Any(buyer => buyer.Waits) && buyers.Remove(productId, out var earlier))
            earlier.Error?.Invoke(IsInitialized() ? NotAvailable : StoreNotInitialized, null);
        return "";
    }

    public void OnInitialized(IStore store)
    {
        LogUI("OnInitialized: PASS");
        m_StoreController = store;
    }

    public void OnInitializeFailed(InitializationFailureReason reason)
    {
        IsMissing = reason == InitializationFailureReason.PurchasingUnavailable;
        foreach (var error in buyers.Values.Select(buyer => buyer.Error).Distinct().ToList())
            error?.Invoke(InitializationFailure, reason.ToString());
        LogUI("OnInitializeFailed InitializationFailureReason:" + reason);
    }

    public void OnPurchaseFailed(Product product, PurchaseFailureReason reason)
    {
        LogUI($"OnPurchaseFailed: FAIL. Product: '{product.StoreSpecificId}', PurchaseFailureReason: {reason}");
        End(product.Id, PurchaseFailed, reason.ToString());
    }

    /// <summary>The server has credited an item. Of several in one answer the shop hears the first.</summary>
    public void OnValidReceipt(string name, double balance, bool notified)
    {
        LogUI("OnValidReceipt " + name);
        Confirm(name);
        if (notified) End(name, PurchaseClosed);
        else if (buyers.TryGetValue(name, out var buyer))
        {
            buyer.Waits = false;
            buyer.Success?.Invoke(balance);
        }
        else Announce(name.StartsWith("chip", StringComparison.Ordinal), balance);
    }

    /// <summary>Tells a player who isn't in the shop any more what has been credited.</summary>
    /// <param name="balance">The new one, or the VIP days that are left.</param>
    public static void Announce(bool isChips, double balance)
    {
        if (isChips) ConnectionManager.Instance.BalanceTold = balance;
        var (key, picture, count) = isChips
            ? ("SUCCESS_CHIPS", "rewards/chips", balance)
            : ("SUCCESS_VIP", "rewards/vip", VipTime.Whole(balance));
        var text = new Wording(() => Localized.Get("bonusshop", key) + " " + count.WholeChips());
        NotificationManager.Instance.Tell(Localized.Later("payment", "ARRIVED"), text, Assets.Picture(picture));
    }

    public void OnInvalidReceipt(string name)
    {
        LogUI("OnInvalidReceipt " + name);
        var reason = Localized.Get("payment", "INVALID_RECEIPT");
        Screens.MessageBox(Localized.Get("payment", PurchaseFailed, new LParams { ["reason"] = reason }));
        PurchaseCompleted(name);
    }

    /// <summary>Confirms the pending purchase of a product to the store, which then offers it no more.</summary>
    public void PurchaseCompleted(string ProductID)
    {
        Confirm(ProductID);
        End(ProductID, PurchaseClosed);
    }

    /// <summary>Lets the shop go on while the purchase stays pending.</summary>
    public void Postpone(string productId) => End(productId, PurchasePostponed);

    public void LogUI(string log)
    {
        Log.Plain(log);
        DeeBug.trace(this, log, DeeBug.FMT_TEXT, DeeBug.DIR_INBOUND, DeeBug.ERROR_COLOR);
    }

    protected override void OnSingle() => AssetManager.InitializePurchasing = InitializePurchasing;

    private void Confirm(string productId)
    {
        LogUI($"PurchaseCompleted: Product: '{productId}'");
        var product = m_StoreController?.Find(productId);
        ForgetReceipt(StoreName(productId));
        WindowManager.instance?.WithdrawMessage(Localized.Get("payment", PurchasePostponed));
        if (product != null) m_StoreController!.ConfirmPendingPurchase(product);
    }

    private void End(string productId, string error, string? detail = null)
    {
        if (!buyers.TryGetValue(productId, out var buyer) || !buyer.Waits) return;
        buyer.Waits = false;
        buyer.Error?.Invoke(error, detail);
    }

    private sealed record Buyer(ReceiptValidCallback? Success, ReceiptErrorCallback? Error,
        RefreshCallback? Refresh)
    {
        /// <summary>The shop has heard no end of this purchase yet.</summary>
        public bool Waits { get; set; } = true;
    }
}
