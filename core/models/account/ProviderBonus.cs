namespace core.models.account;

/// <summary>A tier of extra chips that a payment provider grants on purchases of a certain size.</summary>
public sealed class ProviderBonus : CoreObject
{
    public int bonus_perc;
    public int bonus_hours;

    /// <summary>When it arrived, if the server has told by the second when it ends.</summary>
    public DateTime? created;

    /// <summary>Seconds it had left then.</summary>
    public double secs_left;
    public double chip_lo;
    public double chip_hi;

    /// <summary>The smaller wins a tie.</summary>
    public int priority;
}
