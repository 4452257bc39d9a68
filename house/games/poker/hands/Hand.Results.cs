namespace house.games.poker.hands;

// What those who keep statistics want to know of a hand that is over.
public sealed partial class Hand
{
    /// <summary>To be asked while the round is reported: afterwards the cards are gone.</summary>
    public HandResult ResultOf(Account player)
    {
        var seat = players.First(seat => seat.Player == player);
        if (seat.Folded) return default;
        var rivals = players.Where(rival => rival != seat && !rival.Folded).ToList();
        var isBest = rivals.All(rival => Value(rival) <= Value(seat));
        var knockedOut = isBest ? rivals.Count(rival => rival.Chips == 0) : 0;
        return new HandResult(won.ContainsKey(seat), rivals.Count > 0, seat.Shown, Value(seat) >> 20, knockedOut);
    }
}
