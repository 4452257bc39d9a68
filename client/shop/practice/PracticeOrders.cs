namespace client.shop.practice;

/// <summary>
/// What was bought in the practice store and is not confirmed yet. Each change is
/// on the disk before anybody hears of it.
/// </summary>
internal sealed class PracticeOrders
{
    private const string FileName = "practice-orders";

    // The receipt of each product; empty while the house has not signed one.
    private readonly Record receipts = Load();

    public IReadOnlyList<string> Products => [.. receipts.Keys];

    public bool Has(string product) => receipts.Has(product);

    public string? ReceiptOf(string product) =>
        receipts.Text(product) is { Length: > 0 } receipt ? receipt : null;

    public void Keep(string product, string receipt = "")
    {
        receipts[product] = receipt;
        Save();
    }

    public void Forget(string product)
    {
        if (receipts.Remove(product)) Save();
    }

    private static Record Load() =>
        Files.Persistent.Has(FileName) && Vault.Open(Files.Persistent.ReadText(FileName)) is { } json ? Record.Parse(json) : [];

    private void Save() => Files.Persistent.WriteText(FileName, Vault.Lock(receipts.ToJson()));
}
