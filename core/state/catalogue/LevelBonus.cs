namespace core.state.catalogue;

/// <summary>What reaching a level brings: experience points, VIP days and chips.</summary>
public sealed class LevelBonus : CoreObject
{
    public uint xp;
    public uint days;
    public double chips;
}
