namespace client.shell.records.tables;

/// <summary>What the player has noted about somebody.</summary>
public sealed class PlayerComment : QuorraObj
{
    public string note = "";
    public int color;
    public bool is_muted;
}
