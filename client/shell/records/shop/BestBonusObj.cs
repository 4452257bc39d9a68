using core.state.shop;

namespace client.shell.records.shop;

/// <summary>The best bonus that comes with a purchase.</summary>
public sealed class BestBonusObj : QuorraObj
{
    public DateTime? created;
    public int bonus_perc;
    public int secs_left;
    public PaymentProvider provider;
    public bool is_available;

    /// <summary>Tells the seconds left at this moment; the chip shop sets it.</summary>
    public Func<double>? getLeftSecs;
}
