using core.state;
using house.games.poker;
using house.games.poker.hands;

namespace house.people;

/// <summary>
/// Keeps count of the rounds that are played and of the feats in them, and
/// announces each level that is reached.
/// </summary>
public sealed class Achievements
{
    // A client shows one at a time, and the next takes its place.
    private const int SecondsBetweenNews = 6;

    private readonly Casino casino;
    private readonly Dictionary<(GameInstance Game, Account Player), int> streaks = [];
    private readonly Dictionary<Account, TimeSpan> nextNews = [];

    public Achievements(Casino casino)
    {
        this.casino = casino;
        casino.RoundPlayed += OnRound;
        casino.GotUp += (game, player) => streaks.Remove((game, player));
    }

    /// <summary>A player's feats as rows of game, feed name and count.</summary>
    public static IEnumerable<string[]> Rows(Account player) => player.Feats
        .Where(feat => AchievementCatalogue.Feats.ContainsKey(feat.Key))
        .Select(feat => new[] { AchievementCatalogue.FeatGame, Global.achievement_translator[feat.Key], Wire.Text(feat.Value) });

    /// <summary>A player has finished a tournament.</summary>
    public void Placed(Account player, int place)
    {
        if (place is >= 1 and <= 3)
            Count(player, place == 1 ? "TOUR_GOLD" : place == 2 ? "TOUR_SILVER" : "TOUR_BRONZE");
    }

    /// <summary>A player has managed a feat of the catalogue once more.</summary>
    public void Count(Account player, string feat)
    {
        var levels = AchievementCatalogue.Feats[feat].Levels;
        var count = player.Feats[feat] = player.Feats.GetValueOrDefault(feat) + 1;
        if (!player.IsBot) casino.Accounts.MarkChanged();
        if (levels.Contains(count))
            Announce(player, AchievementCatalogue.FeatGame, Global.achievement_translator[feat], count, null);
    }

    private void OnRound(PlayedRound round)
    {
        var played = new Tally(1, round.Won > 0 ? 1 : 0, 0, 0, round.Bet, round.Won);
        if (round is not { Details: Hand hand, Game: PokerTable table })
        {
            CountRound(round.Player, round.Game.Manager, played);
            return;
        }
        var result = hand.ResultOf(round.Player);
        CountRound(round.Player, table.Tournament == null ? table.Manager : GameManager.TOURNAMENT_NL, played with
        {
            Showdowns = result.AtShowdown ? 1 : 0,
            ShowdownsWon = result is { AtShowdown: true, Won: true } ? 1 : 0,
            Staked = Math.Round(round.Bet / table.Rules.BigBlind, 2),
            Returned = Math.Round(round.Won / table.Rules.BigBlind, 2),
        });
        var streak = result.Won ? streaks.GetValueOrDefault((table, round.Player)) + 1 : 0;
        if (table.SeatOf(round.Player) != null) streaks[(table, round.Player)] = streak;
        // A tournament's pots grow with its blinds and are no feat.
        var blindsWon = table.Tournament == null ? round.Won / table.Rules.BigBlind : 0;
        foreach (var feat in PokerFeats.In(result, blindsWon, streak)) Count(round.Player, feat);
    }

    private void CountRound(Account player, string game, Tally played)
    {
        var rounds = (player.Tallies[game] = player.Tallies.GetValueOrDefault(game) + played).Rounds;
        if (AchievementCatalogue.RoundLevels.Contains(rounds)
            && AchievementCatalogue.RoundGames.Any(known => known.Value == game))
            Announce(player, game, Global.rounds_achievements[rounds], 1, rounds);
    }

    private void Announce(Account player, string game, string name, int count, int? rounds)
    {
        var who = new Record { ["hashed_id"] = player.Id };
        if (rounds != null) who["rounds_n"] = Wire.Text(rounds);
        var news = Wire.Json("feed", "FEED", new Record
        {
            ["player"] = who,
            ["feed"] = new Record { ["name"] = name, ["count"] = Wire.Text(count) },
            ["game"] = game,
        });
        var wait = Math.Max(0, (nextNews.GetValueOrDefault(player) - casino.Uptime).TotalSeconds);
        nextNews[player] = casino.UptimeIn(wait + SecondsBetweenNews);
        casino.Scheduler.After(wait, () =>
        {
            casino.News.Tell(player, news);
            casino.People.Friendships.TellFriends(player, news);
        });
    }
}
