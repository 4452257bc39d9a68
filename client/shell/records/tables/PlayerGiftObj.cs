namespace client.shell.records.tables;

/// <summary>A drink or a flower beside a seat.</summary>
[Given]
public sealed class PlayerGiftObj : QuorraObj
{
    public string from = "";
    public int from_chair;
    public int to_chair;
    public int id;
    public string name = "";
    public int lifetime_total;
    public int lifetime_left;
    public string when = "";
}
