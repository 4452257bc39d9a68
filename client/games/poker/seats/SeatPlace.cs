namespace client.games.poker.seats;

/// <summary>The places of one seat on a canvas of 4:3: its middle, its bet, and the dealer's button when it deals.</summary>
public readonly record struct SeatPlace(Vector2 Seat, Vector2 Bet, Vector2 Dealer);
