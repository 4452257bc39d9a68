using core.models.players;
using core.net;
using core.state;

namespace client.shop.purchases;

/// <summary>One receipt on its way to the game server, and the reading of the answer.</summary>
public sealed class PaymentCallback(string packageName, string receipt, StoreController pipeline)
{
    private const string AlreadyCredited = "ALREADY";

    /// <param name="notified">The shop has heard of an earlier item of the same answer.</param>
    public delegate void SuccessCallbackFunct(string PackageName, double balance, bool notified);

    public delegate void FailCallbackFunct(string PackageName);

    public required SuccessCallbackFunct OnSuccessCb { get; init; }

    public required FailCallbackFunct OnFailCb { get; init; }

    /// <summary>Whose purchase it is; empty when the store doesn't know.</summary>
    public string Account { get; init; } = "";

    public string PackageName { get; } = packageName;

    /// <summary>Ends when the shop has waited long enough.</summary>
    public Routine? Patience { get; set; }

    /// <summary>A secret: never logged.</summary>
    public string receipt { get; } = receipt;

    public void OnSuccess(Message message)
    {
        if (News(message) is not { } reply) return;
        pipeline.LogUI("Successful purchase " + PackageName);
        var notified = false;
        foreach (var item in reply.Records("items"))
        {
            double? balance = item.Text("type") switch
            {
                "chip" => reply.Number("main_balance"),
                "subscription" => TakeSubscription(reply),
                _ => null,
            };
            if (balance == null) continue;
            OnSuccessCb(item.Text("product_id", ""), balance.Value, notified);
            notified = true;
        }
        if (!notified) pipeline.Postpone(PackageName);
    }

    public void OnFail(Message message)
    {
        if (News(message) is not { } reply) return;
        pipeline.LogUI("Unsuccessful purchase (server REJ) " + PackageName);
        var refusal = QuorraObj.From<IapReceiptRejObj>(reply);
        foreach (var item in refusal.items ?? [])
            if (item.reason == AlreadyCredited) pipeline.PurchaseCompleted(item.product_id);
            else OnFailCb(item.product_id);
    }

    // Of two receipts the later one may be answered first. An answer tells only by its items which of them it is for.
    private Record? News(Message message)
    {
        var reply = message.data is InboundMessage { format: DataFormats.JSON } json ? json.Json : null;
        var named = reply?.Records("items").Select(item => item.Text("product_id", "")) ?? [];
        if (!named.DefaultIfEmpty(PackageName).Any(product => pipeline.IsAwaited(product, this))) return null;
        // In another form it says nothing about the receipt, so that stays unconfirmed.
        if (reply == null) pipeline.Postpone(PackageName);
        return reply;
    }

    private double TakeSubscription(Record reply)
    {
        var active = Player.self.subs_active = reply.Flag("subscribed");
        pipeline.LogUI("Subscription active: " + active);
        var now = core.runtime.utils.DateUtils.fromStringLocal(reply.Text("now", ""));
        var end = active ? core.runtime.utils.DateUtils.fromStringLocal(reply.Text("subscription_end", "")) : now;
        Global.updateSubscriptionExpiry(now, end);
        return vip.VipTime.DaysLeft;
    }
}
