namespace client.ui.notices;

/// <summary>Where a notice stands over a window.</summary>
/// <param name="Room">How wide its text may become; it has two lines, or four small ones.</param>
/// <param name="HasPictures">Without them the text has more room.</param>
public readonly record struct NoticePlace(Edge Edge, float X, float Y, float Room, bool HasPictures = true)
{
    /// <summary>What a notice needs beside its text, with a picture and without.</summary>
    public const float Margins = 100, PlainMargins = 36;

    private const float Wide = 620, BesideTables = 76, InHeaderY = 2, Gap = 10, LeastBesidePicture = 160;

    /// <summary>Between the player's summary and the button to all tables: there is nothing to read or press.</summary>
    public static NoticePlace Header
    {
        get
        {
            var free = (Screen.Units.X - HeaderBar.ProfileWidth) / 2 - BesideTables - Gap;
            var hasPictures = free - Margins >= LeastBesidePicture;
            return new(Edge.TopRight, BesideTables, InHeaderY, free - (hasPictures ? Margins : PlainMargins), hasPictures);
        }
    }

    /// <summary>In the middle, below the header.</summary>
    public static NoticePlace BelowHeader => RightOf(0);

    /// <summary>The same beside what stands there at the left, so wide.</summary>
    public static NoticePlace RightOf(float width) => new(Edge.Top, width / 2, 84, MathF.Min(Wide, Screen.Units.X - width - 140));

    /// <summary>In the middle, so far above the lower edge.</summary>
    public static NoticePlace Above(float y) => new(Edge.Bottom, 0, y, Wide);

    /// <summary>At the top of a game, between what stands in its corners.</summary>
    public static NoticePlace BetweenCorners(float y) => new(Edge.Top, 0, y, MathF.Min(Wide, Screen.Units.X - 480));
}
