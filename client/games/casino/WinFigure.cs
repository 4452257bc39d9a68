namespace client.games.casino;

/// <summary>The figure that a win is told with: the more it brings for the stake, the longer.</summary>
internal static class WinFigure
{
    private const double Fair = 4, Large = 20;

    /// <summary>One of the three sounds whose names begin so.</summary>
    public static string Of(double won, double stake, string sounds = "sounds/win") =>
        sounds + (stake <= 0 || won < Fair * stake ? 1 : won < Large * stake ? 2 : 3);
}
