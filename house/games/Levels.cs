namespace house.games;

/// <summary>How players rise at a game: each round is a step, each level takes more of them and pays better.</summary>
public static class Levels
{
    public const int Highest = 30;

    /// <summary>Chips, VIP days and points for reaching a level.</summary>
    public static (int Chips, int Days, int Points) Reward(int level) =>
        (level * 500, level % 5 == 0 ? 1 : 0, level * 10);

    public static Record Of(Account player, string manager) => new()
    {
        ["level"] = Level(player, manager),
        ["progress"] = Progress(player, manager),
    };

    public static int Level(Account player, string manager) => (int)player.Levels.GetValueOrDefault(manager);

    /// <summary>The way to the next level, 0 to 100.</summary>
    public static string Progress(Account player, string manager) =>
        Wire.Text(player.Levels.GetValueOrDefault(manager) % 1 * 100);

    /// <summary>Goes a step, or all the way to the next level. A level that is reached pays its reward.</summary>
    public static void Rise(Account player, GameInstance game, bool wholeLevel = false)
    {
        var manager = game.Manager;
        var before = Level(player, manager);
        var step = wholeLevel ? 1 : Math.Ceiling(100m / (8 + before * 4)) / 100;
        if (before < Highest) player.Levels[manager] = Math.Min(before + 1, player.Levels.GetValueOrDefault(manager) + step);
        game.Audience.SendTo(player, "GAME_LEVEL_PROGRESS", Level(player, manager), Progress(player, manager));
        if (Level(player, manager) == before) return;
        var (chips, days, points) = Reward(before + 1);
        var ledger = game.Casino.Ledger;
        ledger.Give(player, chips, Reason.Level);
        ledger.GivePoints(player, points, Reason.Level);
        ledger.GiveVipDays(player, days, Reason.Level);
        game.Audience.SendTo(player, "GAME_LEVEL_UP", 0, before + 1);
    }
}
