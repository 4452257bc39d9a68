using house.shop;

namespace house.games.tournaments.casino;

/// <summary>
/// The runs of one casino tournament: the open one, in which some regulars collect
/// points too, and the one before it.
/// </summary>
public sealed class CasinoTournamentSeries
{
    public const string Manager = "casino_tour";

    private const int Rivals = 11, SecondsBetweenWins = 15, MinutesUnderWay = 2, LastRoundSeconds = 20, RankSeconds = 10;

    private readonly Casino casino;
    private readonly Random random;
    private IDisposable? end;

    public CasinoTournamentSeries(Casino casino, CasinoTournamentPlan plan)
    {
        this.casino = casino;
        Plan = plan;
        random = casino.RandomSource.For(plan.Template);
        var start = casino.Now.AddMinutes(-MinutesUnderWay);
        Closed = NewRun(start.AddMinutes(-CasinoTournamentPlan.Minutes), CasinoTournamentPlan.Minutes);
        Closed.Close(start);
        Open = NewRun(start, MinutesUnderWay);
        AwaitEnd();
        casino.RoundPlayed += Count;
        casino.Scheduler.Every(SecondsBetweenWins, () =>
        {
            if (casino.Closing) Open.Cancel();
            else if (!Open.HasEnded) LetRegularsPlay(Open);
        });
    }

    public CasinoTournamentPlan Plan { get; }

    public CasinoTournament Open { get; private set; }

    public CasinoTournament Closed { get; private set; }

    /// <summary>Ends the open run now, tells its players who has won and what place they have, and begins the next one.</summary>
    public void Finish()
    {
        foreach (var (index, (player, points, chips)) in Open.Close(Open.HasEnded ? Open.End : casino.Now).Index())
        {
            var hasTrophy = index == 0 && chips > 0;
            if (hasTrophy) casino.Shop.Prizes.Award(player, Article.Trophy, PrizeSource.CasinoTournament);
            var result = TournamentRecords.Player(casino, player);
            result["templ_name"] = Plan.Template;
            result["end_unx"] = Wire.Text(Open.End.ToUnixTimeSeconds());
            result["place"] = index + 1;
            result["points"] = Wire.Text(points);
            result["chips_won"] = Wire.Text(chips);
            result["prize"] = hasTrophy ? Article.Trophy.Description : new Record { ["en_US"] = "" };
            if (hasTrophy) result["image_url"] = casino.Shop.Picture(Article.Trophy.Drawing);
            var news = Wire.Json(Manager, "TOURNAMENT_WINNERS", result);
            casino.News.Tell(player, news, chips);
            if (chips == 0) continue;
            foreach (var other in Open.Players.Where(other => other != player)) casino.Send(other, news);
        }
        Closed = Open;
        Open = NewRun(casino.Now, 0);
        AwaitEnd();
    }

    private void AwaitEnd()
    {
        end?.Dispose();
        end = casino.Scheduler.After((Open.End - casino.Now).TotalSeconds, AwaitLastRounds);
    }

    // A spin that began in time counts. Nobody waits for a player who thinks a hand over.
    private void AwaitLastRounds()
    {
        if (casino.Now < Open.End.AddSeconds(LastRoundSeconds) && IsBeingPlayed) end = casino.Scheduler.After(0.5, AwaitLastRounds);
        else Finish();
    }

    private bool IsBeingPlayed => casino.Games.Values.Any(game =>
        Plan.Covers(game.Manager) && game.InRound && game.Seats.Any(seat => seat is { Paid: > 0, Player.IsBot: false } && Open.Has(seat.Player)));

    private CasinoTournament NewRun(DateTimeOffset start, int minutesPlayed)
    {
        var run = new CasinoTournament(casino, Plan, start);
        if (casino.Closing) return run;
        var willing = casino.Regulars.All.Where(bot => bot.Balance >= Plan.Fee).OrderBy(_ => random.Next());
        foreach (var bot in willing.Take(Rivals).ToList()) run.Register(bot);
        for (var i = 0; i < minutesPlayed * 60 / SecondsBetweenWins; i++) LetRegularsPlay(run);
        return run;
    }

    // They play in a room that nobody sees: one round in two wins, and the bold ones bet more.
    private void LetRegularsPlay(CasinoTournament run)
    {
        foreach (var bot in run.Players.Where(player => player.IsBot && random.Next(2) == 0).ToList())
            run.Score(bot, (int)(Plan.Pace * random.NextDouble() * (0.3 + casino.Regulars.TemperOf(bot).Bold)));
    }

    private void Count(PlayedRound round)
    {
        if (round.Won <= round.Bet || round.Player.IsBot || !Plan.Covers(round.Game.Manager)
            || !Open.Has(round.Player) || round.Begun >= Open.End)
            return;
        Open.Score(round.Player, round.Won - round.Bet);
        // A machine shows it when its reels stand still. In the last seconds the result would be there first.
        if (Open.End > casino.Now.AddSeconds(RankSeconds)) round.Game.Audience.SendTo(round.Player, "CASINO_TOURNAMENT_RANK", Open.RankOf(round.Player));
    }
}
