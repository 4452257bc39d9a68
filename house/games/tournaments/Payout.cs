using house.shop;

namespace house.games.tournaments;

/// <summary>
/// What a place wins: chips, and perhaps a seat in another tournament and something that comes by post.
/// </summary>
public sealed record Payout(decimal Chips, Tournament? Seat = null, Article? Special = null);
