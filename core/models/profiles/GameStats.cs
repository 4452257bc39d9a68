namespace core.models.profiles;

/// <summary>How a player does in one game, or in a family of games.</summary>
public sealed class GameStats : CoreObject
{
    public int rounds;
    public double win_ratio;
    public double strength;
    public double efficiency;
}
