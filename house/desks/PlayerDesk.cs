using core.runtime;
using house.accounts;
using house.net;

namespace house.desks;

/// <summary>A player's own standing: points, VIP days and levels.</summary>
public static class PlayerDesk
{
    public const int PointsForVipDay = 300;

    public static void Open(Casino casino, Reception reception)
    {
        On("GET_SUBSCRIPTION_STATUS", request => request.Acknowledge(Subscription(request.Guest.Account, casino.Now)));
        On("GET_PLAYER_XP", request => request.Acknowledge(request.Guest.Account.Points, PointsForVipDay));
        On("GET_GAME_LEVEL_UP_BONUS_TABLE", request => request.Acknowledge(new Record
        {
            ["table"] = Enumerable.Range(1, Levels.Highest).Select(level =>
            {
                var (chips, days, points) = Levels.Reward(level);
                return new[] { $"{level}", $"{chips}", $"{days}", $"{points}" };
            }),
        }));
        On("GET_DBCFG_VALUES", request => request.Acknowledge());
        On("LIST_AVAILABLE_ACHIEVEMENTS", request => request.Acknowledge(new Record { ["achievements"] = Array.Empty<object>() }));

        void On(string command, Action<Request> answer) => reception.On("player", command, answer);
    }

    /// <summary>Whether a player is VIP, and until when.</summary>
    public static Record Subscription(Account player, DateTimeOffset now) => new()
    {
        ["active"] = Wire.Text(player.IsVip(now)),
        ["now"] = Wire.Text(now),
        ["end"] = Wire.Text(player.VipUntil > DateTimeOffset.UnixEpoch ? player.VipUntil : now),
    };
}
