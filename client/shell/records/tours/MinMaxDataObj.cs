namespace client.shell.records.tours;

/// <summary>Who may take part: from and to.</summary>
public sealed class MinMaxDataObj : QuorraObj
{
    public double max;
    public double min;
}
