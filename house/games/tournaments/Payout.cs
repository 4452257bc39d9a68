using house.shop;

namespace house.games.tournaments;

/// <summary>
/// What a place wins: chips, and perhaps a seat in another tournament and something that comes by post.
/// </summary>
/// <param name="ForSeat">So many of the chips come in place of a seat that the player couldn't take.</param>
public sealed record Payout(decimal Chips, Tournament? Seat = null, Article? Special = null, decimal ForSeat = 0);
