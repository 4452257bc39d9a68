using house.shop;

namespace house.web;

/// <summary>
/// What a platform's store and video service would do elsewhere: sign receipts, and
/// report videos that were watched.
/// </summary>
public sealed class PracticeStore(HouseThread thread, Casino casino)
{
    public Record Sign(Func<string, string> form) => casino.Shop.HasStore && Package.Find(form("product_id")) is { } package
        ? new Record { ["success"] = true, ["receipt"] = thread.Ask(() => casino.Shop.Orders.Sign(package)) }
        : new Record { ["success"] = false };

    /// <summary>"early" says that the same question is worth asking again.</summary>
    public Record EndVideo(Func<string, string> form) => thread.Ask(() =>
    {
        var paid = casino.Shop.Adverts.EndVideo(form("id_check"));
        return new Record { ["success"] = paid == true, ["early"] = paid == null };
    });
}
