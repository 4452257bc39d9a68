namespace client.shell.records.shop;

/// <summary>A receipt that the server did not accept.</summary>
public sealed class IapReceiptRejObj : QuorraObj
{
    public IapReceiptRejItemObj[]? items;
}
