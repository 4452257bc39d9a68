namespace client.shell.records.news;

/// <summary>A friend has sent chips.</summary>
public sealed class MoneyReceivedNotification : QuorraObj
{
    public string id = "";
    public string avatar_url = "";
    public string name = "";
    public double amount;
}
