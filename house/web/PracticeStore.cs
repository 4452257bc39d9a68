using house.shop;

namespace house.web;

/// <summary>
/// What a platform's store and video service would do elsewhere: sign receipts, and
/// report videos that were watched.
/// </summary>
/// <param name="sells">Without it, nobody gets a receipt.</param>
public sealed class PracticeStore(HouseThread thread, Casino casino, bool sells)
{
    public Record Sign(Func<string, string> form) => sells && Package.Find(form("product_id")) is { } package
        ? new Record { ["success"] = true, ["receipt"] = thread.Ask(() => casino.Shop.Orders.Sign(package)) }
        : new Record { ["success"] = false };

    /// <summary>"early" says that the same question is worth asking again.</summary>
    public Record EndVideo(Func<string, string> form) => thread.Ask(() =>
    {
        var paid = casino.Shop.Adverts.EndVideo(form("id_check"));
        return new Record { ["success"] = paid == true, ["early"] = paid == null };
    });
}
