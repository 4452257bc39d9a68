namespace client.shell.records.lobby;

/// <summary>A shelf of the game chooser.</summary>
[Given]
public sealed class AvailableGameCategoryObj : QuorraObj
{
    public string name = "";
    public string icon = "";
}
