namespace client.shell.records.players;

/// <summary>A row of the ranking by results.</summary>
public sealed class GameHighscore : Highscore
{
    public double win_ratio;
    public double strength;
    public double efficiency;
}
