using client.platform.store;
using core.api;
using core.models.players;
using core.net;
using core.state;

namespace client.shop.purchases;

// Receipts travel only over a connection on which their own account is logged in, and
// again after each such login until the server has answered for them.
public sealed partial class StoreController
{
    private readonly Subscriptions subscriptions = new();
    private readonly Queue<PaymentCallback> CallbackQueue = new();

    // Sent, or meant to be, over the present login. Guarded by the queue's lock, too.
    private readonly List<PaymentCallback> unanswered = [];

    private static bool IsOnline =>
        ConnectionManager.instance is { Protocol.socket.connected: true, Status: not ConnectionManager.ReconnectStatus.Reconnecting }
        && LoginController.IsLoggedIn && !string.IsNullOrEmpty(Player.self.id);

    public PurchaseProcessingResult ProcessPurchase(Product product)
    {
        LogUI($"ProcessPurchase: PASS. Product: '{product.Id}'");
        if (product.Receipt != null)
            lock (CallbackQueue)
            {
                unanswered.RemoveAll(sent => sent.receipt == product.Receipt);
                if (CallbackQueue.All(queued => queued.receipt != product.Receipt))
                    CallbackQueue.Enqueue(new PaymentCallback(product.StoreSpecificId, product.Receipt, this)
                    {
                        Account = product.Account,
                        OnSuccessCb = OnValidReceipt,
                        OnFailCb = OnInvalidReceipt,
                    });
            }
        if (product.Receipt != null && IsOnline) SendQueued();
        else Postpone(product.Id);
        return PurchaseProcessingResult.Pending;
    }

    /// <summary>The next player's shop hears nothing of what this one has begun.</summary>
    public void OnPlayerGone(Message message) => buyers.Clear();

    /// <summary>A login, or a resumed one: what was sent before has lost its answer.</summary>
    public void onLogin(Message? message)
    {
        lock (CallbackQueue)
        {
            PaymentCallback[] all = [.. unanswered, .. CallbackQueue];
            unanswered.Clear();
            CallbackQueue.Clear();
            foreach (var payment in all) CallbackQueue.Enqueue(payment);
            SendQueued();
        }
    }

    /// <summary>Makes a message of the server from a JSON text whose member "data" holds it.</summary>
    [Given]
    public static InboundMessage ProcessJSONData(string s)
    {
        var data = Record.Parse(Record.Parse(s).Text("data", ""));
        return new InboundMessage(ConnectionManager.Instance.Protocol.id, data.Text("__cmd"), data.Text("__mod"), data, DataFormats.JSON);
    }

    protected override void OnEnabled()
    {
        subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, onLogin);
        subscriptions.Add(GlobalCallbacks.RECONNECT, onLogin);
        subscriptions.Add(PlayerCallbacks.SELF_GONE, OnPlayerGone);
    }

    protected override void OnDisabled() => subscriptions.Clear();

    // A receipt may come between the server's word of the login and the moment when
    // the game counts as logged in.
    protected override void OnFrame()
    {
        if (CallbackQueue.Count > 0 && IsOnline) SendQueued();
    }

    private void SendQueued()
    {
        lock (CallbackQueue)
        {
            for (var left = CallbackQueue.Count; left > 0; left--)
            {
                var payment = CallbackQueue.Dequeue();
                if (payment.Account == "" || payment.Account == Player.self.id) Send(payment);
                else CallbackQueue.Enqueue(payment);
            }
        }
    }

    private void Send(PaymentCallback payment)
    {
        unanswered.Add(payment);
        var chips = payment.PackageName.StartsWith("chip", StringComparison.Ordinal);
        var method = chips ? MethodName.GoogleIapReceiptChip : MethodName.GoogleIapReceiptSubscription;
        try
        {
            // The answer counts however late it comes. Only the shop doesn't wait so long.
            Requests.Api.callM(method, [payment.receipt], cb_ack: payment.OnSuccess, cb_rej: payment.OnFail);
            Stop(payment.Patience);
            payment.Patience = After(Requests.Timeout, GiveUpWaiting);
        }
        catch (Exception error)
        {
            Log.Error($"The receipt for {payment.PackageName} could not be sent: {error.GetType().Name}");
            GiveUpWaiting();
        }

        // After a lost connection it is sent again.
        void GiveUpWaiting()
        {
            if (unanswered.Contains(payment) && ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Reconnecting)
                Postpone(payment.PackageName);
        }
    }

    /// <summary>The server hasn't answered for this product yet. A receipt that was sent twice is answered twice.</summary>
    /// <param name="sent">Of its own product only its own receipt counts.</param>
    public bool IsAwaited(string productId, PaymentCallback sent)
    {
        var name = StoreName(productId);
        lock (CallbackQueue)
            return unanswered.Exists(payment => payment.PackageName == name && (name != sent.PackageName || payment.receipt == sent.receipt));
    }

    private string StoreName(string productId) => m_StoreController?.Find(productId)?.StoreSpecificId ?? productId;

    private void ForgetReceipt(string packageName)
    {
        lock (CallbackQueue) unanswered.RemoveAll(payment => payment.PackageName == packageName);
    }
}
