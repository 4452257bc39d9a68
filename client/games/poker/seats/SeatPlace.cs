namespace client.games.poker.seats;

/// <summary>
/// The places of one seat on a canvas of 4:3: its middle, its bet, and the dealer's button when it deals.
/// </summary>
public readonly record struct SeatPlace(Vector2 Seat, Vector2 Bet, Vector2 Dealer)
{
    /// <summary>The place straight across, on the other side of the table.</summary>
    public SeatPlace Mirrored() => new(Mirror(Seat), Mirror(Bet), Mirror(Dealer));

    private static Vector2 Mirror(Vector2 at) => at with { X = -at.X };
}
