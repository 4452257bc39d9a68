namespace client.shell.records.tables;

/// <summary>Somebody was sent away from the table for a while.</summary>
public sealed class KickMessage : QuorraObj
{
    public int chair;
    public int secs;
    public string kicker_name = "";
    public string kicked_name = "";
}
