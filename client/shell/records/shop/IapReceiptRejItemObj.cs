namespace client.shell.records.shop;

/// <summary>Why one thing on a receipt was not accepted.</summary>
public sealed class IapReceiptRejItemObj : QuorraObj
{
    public string reason = "";
    public string type = "";
    public string product_id = "";
}
