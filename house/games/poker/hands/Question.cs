namespace house.games.poker.hands;

/// <summary>
/// Something a seat has been asked and has not answered yet. It can be asked again,
/// with the time that is left.
/// </summary>
public sealed record Question(QuestionKind Kind, PokerSeat Seat, TimeSpan Until,
    Action<int, Account?> Ask)
{
    public bool? Answer { get; set; }
}
