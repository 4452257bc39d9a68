using client.games.poker.seats;

namespace client.games.poker;

/// <summary>
/// Where things stand on a canvas of 4:3, from the middle of its upper edge, y downwards. Wider canvases stretch x.
/// The seats go clockwise from the top; the sixth is the player's own.
/// </summary>
internal static class TablePlaces
{
    public const int Own = 5;

    /// <summary>The middle of the felt, towards which cards are thrown.</summary>
    public static readonly Vector2 Centre = new(0, 300);

    public static readonly SeatPlace[] Seats =
    [
        new(new(0, 96), Bet: new(0, 168), Dealer: new(-92, 168)),
        new(new(214, 96), new(196, 170), new(272, 172)),
        new(new(364, 190), new(250, 220), new(270, 254)),
        new(new(388, 394), new(278, 372), new(288, 408)),
        new(new(232, 522), new(204, 444), new(282, 452)),
        new(new(0, 540), new(-116, 444), new(116, 444)),
        new(new(-232, 522), new(-204, 444), new(-282, 452)),
        new(new(-388, 394), new(-278, 372), new(-288, 408)),
        new(new(-364, 190), new(-250, 220), new(-270, 254)),
        new(new(-214, 96), new(-196, 170), new(-272, 172)),
    ];

    /// <summary>The left edge of the board's first card, the distance to the next, and the width of one.</summary>
    public const float BoardLeft = -211, BoardStep = 86, BoardCard = 78, BoardTop = 248;
}
