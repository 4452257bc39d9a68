using core.runtime;
using house.net;

namespace house.accounts;

/// <summary>How players rise at a game: each hand is a step, each level takes more of them and pays better.</summary>
public static class Levels
{
    public const int Highest = 30;

    /// <summary>Chips, VIP days and points for reaching a level.</summary>
    public static (int Chips, int Days, int Points) Reward(int level) => (level * 500, level % 5 == 0 ? 1 : 0, level * 10);

    public static Record Of(Account player, string manager) => new()
    {
        ["level"] = Level(player, manager),
        ["progress"] = Progress(player, manager),
    };

    public static int Level(Account player, string manager) => (int)player.Levels.GetValueOrDefault(manager);

    /// <summary>The way to the next level, 0 to 100.</summary>
    public static string Progress(Account player, string manager) => Wire.Text(player.Levels.GetValueOrDefault(manager) % 1 * 100);

    /// <summary>Goes a step, or all the way to the next level; true when a level is reached, and then its reward is credited.</summary>
    public static bool Rise(Account player, string manager, DateTimeOffset now, bool wholeLevel = false)
    {
        var before = Level(player, manager);
        if (before >= Highest) return false;
        var step = wholeLevel ? 1 : Math.Ceiling(100m / (8 + before * 4)) / 100;
        player.Levels[manager] = Math.Min(before + 1, player.Levels.GetValueOrDefault(manager) + step);
        if (Level(player, manager) == before) return false;
        var (chips, days, points) = Reward(before + 1);
        player.Balance += chips;
        player.Points += points;
        if (days > 0) player.VipUntil = (player.VipUntil > now ? player.VipUntil : now).AddDays(days);
        return true;
    }
}
