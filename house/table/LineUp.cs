namespace house.table;

/// <summary>Who is dealt into the next hand, and who posts what.</summary>
public sealed record LineUp(Seat Dealer, Seat SmallBlind, Seat BigBlind, IReadOnlyList<Seat> Newcomers, IReadOnlyList<Seat> Players)
{
    /// <summary>
    /// Moves the button to the next playing seat. Newcomers post a blind of their own wherever they sit, also between the button and
    /// the blinds, and whoever waits for the big blind stays out until it arrives.
    /// </summary>
    /// <param name="ready">Seats with chips that want to play, by chair.</param>
    /// <returns>Null when fewer than two can play.</returns>
    public static LineUp? Make(IReadOnlyList<Seat> ready, int lastDealer)
    {
        if (ready.Count < 2) return null;
        // With nobody to take blinds from each other yet, the hand starts afresh for all.
        if (ready.Count(seat => !seat.OwesBlind) < 2)
            foreach (var seat in ready) seat.OwesBlind = seat.OwesSmallBlind = seat.WaitsForBigBlind = false;

        var settled = After(ready.Where(seat => !seat.OwesBlind), lastDealer);
        var dealer = settled[0];
        var round = After(ready, dealer.Chair);
        var small = settled[1];
        var big = round.SkipWhile(seat => seat != small).Skip(1).First();
        if (big == dealer) return new LineUp(dealer, dealer, small, [], [small, dealer]);

        var players = round.Where(seat => seat == big || !seat.WaitsForBigBlind).ToList();
        return new LineUp(dealer, small, big, [.. players.Where(seat => seat.OwesBlind && seat != big)], players);
    }

    /// <summary>The seats in playing order, the first one to the left of a chair at the head.</summary>
    public static List<Seat> After(IEnumerable<Seat> seats, int chair) =>
        [.. seats.OrderBy(seat => seat.Chair <= chair).ThenBy(seat => seat.Chair)];
}
