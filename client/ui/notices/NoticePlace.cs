using client.ui.header;

namespace client.ui.notices;

/// <summary>Where a notice stands over a window.</summary>
/// <param name="Room">How wide its text may become; it has two lines.</param>
public readonly record struct NoticePlace(Edge Edge, float X, float Y, float Room)
{
    /// <summary>What a notice needs beside its text.</summary>
    public const float Margins = 100;

    private const float Wide = 620, BesideTables = 76, InHeaderY = 2, Gap = 10;

    /// <summary>Between the player's summary and the button to all tables: there is nothing to read or press.</summary>
    public static NoticePlace Header => new(Edge.TopRight, BesideTables, InHeaderY,
        (Screen.Units.X - HeaderBar.ProfileWidth) / 2 - BesideTables - Gap - Margins);

    /// <summary>
    /// Along the lower edge, for what is too long for the header. Sheets leave it free, and lists end there in a row that is cut.
    /// </summary>
    public static NoticePlace Foot => Above(6);

    /// <summary>In the middle, so far below the upper edge.</summary>
    public static NoticePlace Below(float y) => new(Edge.Top, 0, y, Wide);

    /// <summary>In the middle, so far above the lower edge.</summary>
    public static NoticePlace Above(float y) => new(Edge.Bottom, 0, y, Wide);

    /// <summary>At the top of a game, between what stands in its corners.</summary>
    public static NoticePlace BetweenCorners(float y) => new(Edge.Top, 0, y, MathF.Min(Wide, Screen.Units.X - 480));
}
