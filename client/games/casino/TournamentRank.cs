using core.models.casino;

namespace client.games.casino;

/// <summary>Tells the player where they stand in the tournament that runs over a game.</summary>
internal static class TournamentRank
{
    extension<TServer, TClient>(CasinoGame<TServer, TClient> game) where TServer : struct, Enum where TClient : struct, Enum
    {
        public bool HasTourRank => game.tour_place != 0 && game.tour_points != 0;

        public void ShowTourRank() => NotificationManager.instance?.ShowTournamentNotification(
            game.tour_place, game.tour_points, game.tour_points_needed, game.tour_secs_left);
    }
}
