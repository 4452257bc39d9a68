namespace core.models.casino;

/// <summary>One winning line of a slot machine's spin.</summary>
public sealed class WinLine(uint bet_line, uint pattern, double won, uint matched_flags,
    List<Point> matched_symbols) : CoreObject
{
    public uint bet_line = bet_line;
    public uint pattern = pattern;
    public double won = won;

    /// <summary>One bit for each reel whose symbol takes part.</summary>
    public uint matched_flags = matched_flags;

    /// <summary>Where those symbols stand.</summary>
    public List<Point> matched_symbols = matched_symbols;
}
