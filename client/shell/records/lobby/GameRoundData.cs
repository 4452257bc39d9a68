namespace client.shell.records.lobby;

/// <summary>The course of a round, as it was recorded.</summary>
public sealed class GameRoundData : QuorraObj
{
    public string id = "";
    public string data = "";
}
