namespace house.games.poker;

/// <summary>The stage of a hand; the numbers travel.</summary>
public enum TableState
{
    Idle,
    BigBlind,
    SmallBlind,
    MissedBlind,
    DealPlayers,
    BetFirst,
    DealFlop,
    BetFlop,
    DealTurn,
    BetTurn,
    DealRiver,
    BetRiver,
    SingleShowdown,
    Showdown,
    Winnings,
    Rebuy,
}
