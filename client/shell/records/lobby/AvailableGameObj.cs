namespace client.shell.records.lobby;

/// <summary>A game of the game chooser.</summary>
[Given]
public sealed class AvailableGameObj : QuorraObj
{
    public string name = "";
    public string category = "";
    public string manager_iname = "";
    public string icon = "";
}
