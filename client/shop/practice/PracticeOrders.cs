using System.Text;

namespace client.shop.practice;

/// <summary>
/// What was bought in the practice store and is not confirmed yet. Each change is
/// on the disk before anybody hears of it.
/// </summary>
internal sealed class PracticeOrders
{
    private const string FileName = "practice-orders";

    // The receipt of each order; empty while the house has not signed one.
    private readonly Record receipts = Load();

    public IReadOnlyList<PracticeOrder> All => [.. receipts.Keys.Select(PracticeOrder.Parse)];

    public bool Has(PracticeOrder order) => receipts.Has(order.ToString());

    public string? ReceiptOf(PracticeOrder order) =>
        receipts.Text(order.ToString()) is { Length: > 0 } receipt ? receipt : null;

    public void Keep(PracticeOrder order, string receipt = "")
    {
        receipts[order.ToString()] = receipt;
        Save();
    }

    public void Forget(PracticeOrder order)
    {
        if (receipts.Remove(order.ToString())) Save();
    }

    private static Record Load() =>
        Files.Persistent.ReadIfPossible(FileName) is { } locked && Vault.Open(Encoding.UTF8.GetString(locked)) is { } json ? Record.Parse(json) : [];

    private void Save() => Files.Persistent.WriteText(FileName, Vault.Lock(receipts.ToJson()));
}
