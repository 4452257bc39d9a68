using client.games.poker.seats;

namespace client.games.poker;

/// <summary>
/// Where things stand on a canvas of 4:3, from the middle of its upper edge, y
/// downwards. Wider canvases stretch x.
/// </summary>
public static class TablePlaces
{
    /// <summary>The seat that shows the player, always in the middle below.</summary>
    public const int Own = 5;

    /// <summary>The left edge of the board's first card, the distance to the next, and the width of one.</summary>
    public const float BoardLeft = -211, BoardStep = 86, BoardCard = 78, BoardTop = 248;

    /// <summary>The pot, and at the end the winning hand's name, half way between the board and the chips of the seat above.</summary>
    public const float PotTop = 200;

    /// <summary>The middle of the felt, towards which cards are thrown.</summary>
    public static readonly Vector2 Centre = new(0, 300);

    // Named after the hours on the face of a clock. The right side of the table mirrors the left one.
    private static readonly SeatPlace
        Six = new(new(0, 540), Bet: new(0, 442), Dealer: new(116, 444)),
        Seven = new(new(-232, 522), new(-210, 444), new(-282, 446)),
        HalfPastSeven = new(new(-340, 440), new(-206, 404), new(-252, 446)),
        Eight = new(new(-368, 394), new(-242, 374), new(-278, 408)),
        Nine = new(new(-368, 290), new(-268, 376), new(-340, 378)),
        Ten = new(new(-364, 190), new(-244, 220), new(-270, 254)),
        HalfPastTen = new(new(-314, 158), new(-186, 200), new(-240, 234)),
        Eleven = new(new(-186, 96), new(-186, 174), new(-262, 176)),
        Twelve = new(new(0, 96), new(0, 174), new(-92, 174));

    // What stands between six and twelve at a table with so many chairs, twelve included.
    private static readonly SeatPlace[][] leftSides =
    [
        [], [], [Twelve], [HalfPastTen], [Nine, Twelve], [Eight, Eleven], [HalfPastSeven, HalfPastTen, Twelve],
        [Seven, Nine, Eleven], [Seven, Nine, Eleven, Twelve], [Seven, Eight, Ten, Eleven], [Seven, Eight, Ten, Eleven, Twelve],
    ];

    /// <summary>
    /// One of so many places, counted clockwise from the middle below. They are
    /// evenly apart, and alike on both sides.
    /// </summary>
    public static SeatPlace Of(int place, int chairs)
    {
        var left = leftSides[chairs];
        return place == 0 ? Six
            : place <= left.Length ? left[place - 1] : left[chairs - place - 1].Mirrored();
    }
}
