namespace client.shell.records.tours;

/// <summary>The blinds of one level.</summary>
public sealed class BetLevelItemObj : QuorraObj
{
    public double ante;
    public double sblind;
    public double bblind;
    public int break_secs;
}
