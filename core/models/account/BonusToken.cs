using core.state.shop;

namespace core.models.account;

/// <summary>A deposit bonus granted to this account alone.</summary>
public sealed class BonusToken : CoreObject
{
    /// <summary>When it arrived, by the device's clock.</summary>
    public DateTime created;
    public PaymentProvider provider;
    public BonusTokenType type;
    public int bonus_perc;
    public int bonus_base_perc;
    public int bonus_extra_perc;
    public int bonus_hours;

    /// <summary>Seconds it had left when it arrived.</summary>
    public uint secs_left;
    public double chip_lo;
    public double chip_hi;
}
