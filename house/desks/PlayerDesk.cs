/*
 * Answers the "player" commands about standing, all by way of Ledger and Levels, and keeps nothing
 * itself. Its one command that changes an account exchanges points for VIP days.
 */
namespace house.desks;

/// <summary>A player's own standing: points, VIP days and levels.</summary>
public static class PlayerDesk
{
    public static void Open(Casino casino, Reception reception)
    {
        On("GET_SUBSCRIPTION_STATUS", request => request.Guest.Send(casino.Ledger.VipMessage(request.Player)));
        On("GET_PLAYER_XP", request => request.Guest.Send(Ledger.PointsMessage(request.Player)));
        // The table is worked out at each request, with one row of text for every level from 1 to
        // Levels.Highest.
        On("GET_GAME_LEVEL_UP_BONUS_TABLE", request => request.Acknowledge(new Record
        {
            ["table"] = Enumerable.Range(1, Levels.Highest).Select(level =>
            {
                var (chips, days, points) = Levels.Reward(level);
                return new[] { $"{level}", $"{chips}", $"{days}", $"{points}" };
            }),
        }));
        On("GET_DBCFG_VALUES", request => request.Acknowledge());
        On("SUBSCRIBE_FROM_XP", request =>
        {
            var days = request.Integer(0);
            // The points are taken first, so if that throws, no days are given. The cast to long
            // comes before the multiplication, which would otherwise be done in int and could
            // overflow for a large number of days.
            casino.Ledger.TakePoints(request.Player, (long)days * Ledger.PointsForVipDay, Reason.BonusShop);
            casino.Ledger.GiveVipDays(request.Player, days, Reason.BonusShop);
            request.Acknowledge();
        });

        void On(string command, Action<Request> answer) => reception.On("player", command, answer);
    }
}
