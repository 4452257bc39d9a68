using client.ui.header;

namespace client.ui.notices;

/// <summary>Where a notice stands over a window.</summary>
/// <param name="Room">How wide its text may become; it has two lines, or three small ones.</param>
public readonly record struct NoticePlace(Edge Edge, float X, float Y, float Room)
{
    /// <summary>What a notice needs beside its text.</summary>
    public const float Margins = 100;

    private const float Wide = 620, BesideTables = 76, InHeaderY = 2, Gap = 10, LeastRoom = 160, AboveBars = 20;

    /// <summary>
    /// Between the player's summary and the button to all tables: there is nothing to read or press. A narrow window has no room
    /// there, but along its lower edge: sheets end above that, and lists in a row that is cut.
    /// </summary>
    public static NoticePlace Header
    {
        get
        {
            var room = (Screen.Units.X - HeaderBar.ProfileWidth) / 2 - BesideTables - Gap - Margins;
            return room < LeastRoom ? Above(AboveBars) : new(Edge.TopRight, BesideTables, InHeaderY, room);
        }
    }

    /// <summary>In the middle, so far below the upper edge.</summary>
    public static NoticePlace Below(float y) => new(Edge.Top, 0, y, Wide);

    /// <summary>In the middle, so far above the lower edge.</summary>
    public static NoticePlace Above(float y) => new(Edge.Bottom, 0, y, Wide);

    /// <summary>At the top of a game, between what stands in its corners.</summary>
    public static NoticePlace BetweenCorners(float y) => new(Edge.Top, 0, y, MathF.Min(Wide, Screen.Units.X - 480));
}
