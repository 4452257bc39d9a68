namespace house.games.poker.hands;

/// <summary>Who is dealt into the next hand, and who posts what.</summary>
/// <param name="SmallBlind">Null when nobody has to pay it.</param>
public sealed record LineUp(PokerSeat Dealer, PokerSeat? SmallBlind, PokerSeat BigBlind,
    IReadOnlyList<PokerSeat> Newcomers, IReadOnlyList<PokerSeat> Players)
{
    /// <summary>
    /// Moves the big blind on to the next seat. Whoever paid it last pays the small one, and the button follows. Newcomers post a
    /// blind of their own wherever they sit, and whoever waits for the big blind stays out until it arrives.
    /// </summary>
    /// <param name="ready">Seats with chips that want to play, by chair.</param>
    /// <param name="lastBigBlind">Its chair; -1 before the first hand, in which the
    /// first seat has the button.</param>
    /// <returns>Null when fewer than two can play.</returns>
    public static LineUp? Make(IReadOnlyList<PokerSeat> ready, int lastBigBlind)
    {
        if (ready.Count < 2) return null;
        // With nobody to take blinds from each other yet, the hand starts afresh for all.
        var isFresh = lastBigBlind < 0 || ready.Count(seat => !seat.OwesBlind) < 2;
        if (isFresh)
            foreach (var seat in ready) seat.OwesBigBlind = seat.OwesSmallBlind = seat.WaitsForBigBlind = false;

        var big = lastBigBlind < 0 ? ready[Math.Min(2, ready.Count - 1)] : After(ready, lastBigBlind)[0];
        var others = After(ready.Where(seat => seat != big && !seat.OwesBlind), big.Chair);
        var last = others[^1];
        if (others.Count == 1) return new LineUp(last, last, big, [], [big, last]);

        // When the last big blind has gone, nobody is due: the one before has paid both.
        var small = isFresh || last.Chair == lastBigBlind ? last : null;
        var dealer = small == null ? last : others[^2];
        var players = After(ready, dealer.Chair).Where(seat => seat == big || !seat.WaitsForBigBlind).ToList();
        return new LineUp(dealer, small, big, [.. players.Where(seat => seat.OwesBlind && seat != big)], players);
    }

    /// <summary>The seats in playing order, the first one to the left of a chair at the head.</summary>
    public static List<PokerSeat> After(IEnumerable<PokerSeat> seats, int chair) =>
        [.. seats.OrderBy(seat => seat.Chair <= chair).ThenBy(seat => seat.Chair)];
}
