namespace client.shell.records.tours;

/// <summary>What it costs to take part.</summary>
public sealed class EntryFeeDataObj : QuorraObj
{
    public bool is_xp;
    public double prize_pool;
    public double house_fee;
}
