namespace client.shell.records.players;

/// <summary>A game that somebody is at.</summary>
public sealed class PlayerGameObj : QuorraObj
{
    public string type = "";
    public string iname = "";
    public string ename = "";
    public string privacy_level = "";
    public int player_state;
}
