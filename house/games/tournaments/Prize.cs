namespace house.games.tournaments;

/// <summary>What a place wins: chips, and perhaps a seat in another tournament and something that comes by post.</summary>
public sealed record Prize(decimal Chips, Tournament? Seat = null, Words? Special = null);
