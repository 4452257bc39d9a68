namespace client.shell.records.players;

/// <summary>How somebody does at one kind of game.</summary>
public sealed class GameStatObj : QuorraObj
{
    public int rounds;
    public double win_ratio;
    public double strength;
    public double efficiency;
}
