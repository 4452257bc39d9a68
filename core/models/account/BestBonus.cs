using core.state.shop;

namespace core.models.account;

/// <summary>The bonus to offer beside a purchase.</summary>
public sealed class BestBonus : CoreObject
{
    /// <summary>The moment from which <see cref="secs_left"/> counts; none for one that the server offers by the hour.</summary>
    public DateTime? created;

    /// <summary>Whom to pay; none when it does not matter.</summary>
    public PaymentProvider? provider;

    /// <summary>Whether it is a provider's own bonus, open to everybody.</summary>
    public bool is_available;
    public int bonus_perc;
    public double secs_left;
}
