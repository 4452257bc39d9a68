namespace house.accounts;

/// <summary>Why chips, points or VIP days move.</summary>
public enum Reason
{
    Opening,
    Refill,
    BuyIn,
    CashOut,
    Level,
    Jackpot,
    EntryFee,
    Refund,
    Prize,
    Purchase,
    BonusShop,
    Gift,
    Present,
    Advert,
    Transfer,
    Operator,
}
