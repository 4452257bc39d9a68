namespace core.models.account;

/// <summary>Why a personal deposit bonus was granted.</summary>
public enum BonusTokenType
{
    DEPOSIT,
    REGISTRATION,
    REACTIVATION,
    ADMIN,
    DEPOSITOR_REACTIVATION,
    RND_GIFT,
    COUPON,
}
