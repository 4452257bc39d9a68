namespace house.shop;

/// <summary>Where a prize came from; each has a list of its own. The numbers are saved.</summary>
public enum PrizeSource
{
    BonusShop = 0,
    Present = 1,
    CasinoTournament = 2,
    PokerTournament = 3,
}
