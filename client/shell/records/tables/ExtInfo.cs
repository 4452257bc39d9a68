namespace client.shell.records.tables;

/// <summary>What the lobby shows of a table before one joins it.</summary>
public sealed class ExtInfo : QuorraObj
{
    public double buyin_min;
    public double buyin_max;
    public double sblind;
    public double bblind;
    public int plys_waiting_n;
    public int plys_satout_n;
    public int plys_playing_n;
    public int spects_n;
    public PlayerInfo[]? players;
    public int poolT;
}
