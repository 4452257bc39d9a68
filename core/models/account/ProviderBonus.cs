namespace core.models.account;

/// <summary>A tier of extra chips that a payment provider grants on purchases of a certain size.</summary>
public sealed class ProviderBonus : CoreObject
{
    public int bonus_perc;
    public int bonus_hours;
    public double chip_lo;
    public double chip_hi;

    /// <summary>The smaller wins a tie.</summary>
    public int priority;
}
