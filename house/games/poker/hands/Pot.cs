namespace house.games.poker.hands;

/// <summary>One pot and the seats that can win it.</summary>
public sealed record Pot(decimal Amount, IReadOnlyList<PokerSeat> Rivals)
{
    /// <summary>Cuts what the seats put into a hand into pots; folded money stays in, but wins nothing.</summary>
    public static List<Pot> Cut(IReadOnlyCollection<PokerSeat> seats)
    {
        var pots = new List<Pot>();
        var below = 0m;
        // The last one in may have paid nothing: then the others' blinds are the pot.
        var levels = seats.Where(seat => !seat.Folded).Select(Staked).Distinct().Order().ToList();
        foreach (var level in levels)
        {
            // Whoever folded may have paid more than anybody still in: the last pot takes the rest.
            var to = level == levels[^1] ? decimal.MaxValue : level;
            var amount = seats.Sum(seat => Math.Clamp(Staked(seat), below, to) - below + (pots.Count == 0 ? seat.Dead : 0));
            pots.Add(new Pot(amount, [.. seats.Where(seat => !seat.Folded && Staked(seat) >= level)]));
            below = level;
        }
        return pots;

        static decimal Staked(PokerSeat seat) => seat.Paid - seat.Dead;
    }

    /// <summary>
    /// Shares the pot among its winners, given in the order from the dealer's left;
    /// odd units go to the first ones.
    /// </summary>
    public IEnumerable<(PokerSeat Winner, decimal Amount)> Share(IReadOnlyList<PokerSeat> winners,
        decimal unit)
    {
        var units = Amount / unit;
        var each = Math.Floor(units / winners.Count);
        var odd = units - each * winners.Count;
        return winners.Select((seat, i) => (seat, (each + (i < odd ? 1 : 0)) * unit));
    }
}
