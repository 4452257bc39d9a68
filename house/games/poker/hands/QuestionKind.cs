namespace house.games.poker.hands;

/// <summary>What a seat can be asked.</summary>
public enum QuestionKind
{
    SmallBlind,
    BigBlind,
    MissedBlind,
    Turn,
    Show,
}
