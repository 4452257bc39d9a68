using house.shop;

namespace house.games.tournaments.casino;

/// <summary>The lobby of the tournaments over slots, video poker and roulette.</summary>
public sealed class CasinoTournamentDesk
{
    private readonly Casino casino;
    private readonly List<CasinoTournamentSeries> all = [];

    public CasinoTournamentDesk(Casino casino, Reception reception)
    {
        this.casino = casino;
        casino.Started += () => all.AddRange(CasinoTournamentPlan.All.Select(plan => new CasinoTournamentSeries(casino, plan)));
        reception.On(CasinoTournamentSeries.Manager, "LIST_TOURNAMENTS", request => request.Acknowledge(new Record
        {
            ["wild_name"] = request[0],
            ["tournaments"] = all.Where(series => Matches(series.Plan.Template, request[0]))
                .SelectMany(series => new[] { series.Open, series.Closed }).Select(run => Row(run, request.Player)),
        }));
        reception.On(CasinoTournamentSeries.Manager, "GET_TOURNAMENT_INFO", request =>
            request.Acknowledge(Details(request.Flag(1) ? Series(request[0]).Closed : Series(request[0]).Open, request.Player)));
        reception.On(CasinoTournamentSeries.Manager, "REGISTER_PLAYER", request =>
        {
            var run = Series(request[0]).Open;
            if (run.HasEnded) throw new Refusal("STATE");
            run.Register(request.Player);
            request.Acknowledge(request[0]);
        });
    }

    public IReadOnlyList<CasinoTournamentSeries> All => all;

    private static bool Matches(string template, string pattern) =>
        pattern.EndsWith('*') ? template.StartsWith(pattern[..^1], StringComparison.Ordinal) : template == pattern;

    private static IEnumerable<string> Games(CasinoTournamentPlan plan) =>
        GameCatalogue.Managers.Where(manager => plan.Covers(manager) && manager != plan.Entry.Manager);

    private static Record Row(CasinoTournament run, Account viewer) => new()
    {
        ["templ_name"] = run.Plan.Template,
        ["is_closed"] = Wire.Text(run.IsClosed),
        ["is_registered"] = Wire.Text(run.Has(viewer)),
        ["fee"] = Wire.Text(run.Plan.Fee),
        ["fee_is_xp"] = "0",
        ["start_unx"] = Wire.Text(run.Start.ToUnixTimeSeconds()),
        ["end_unx"] = Wire.Text(run.End.ToUnixTimeSeconds()),
        ["games_n"] = Games(run.Plan).Count(),
        ["prizes_n"] = run.Plan.ChipPrizes.Length,
        ["registered_players_n"] = run.Players.Count,
        ["image_url"] = "",
        ["banner_url"] = "",
    };

    private CasinoTournamentSeries Series(string template) =>
        all.Find(series => series.Plan.Template == template) ?? throw new Refusal("NAME");

    private Record Details(CasinoTournament run, Account viewer)
    {
        var details = Row(run, viewer);
        var trophy = new Record
        {
            ["name"] = Article.Trophy.Name,
            ["place"] = 1,
            ["desc"] = Article.Trophy.Description,
            ["image_url"] = casino.Shop.Picture(Article.Trophy.Drawing),
        };
        details["games"] = Games(run.Plan);
        details["prizes"] = new[] { trophy };
        details["chip_prizes"] = run.Plan.ChipPrizes.Select(chips => Wire.Text(chips));
        details["ranked_players"] = run.Ranking.Select(entry =>
        {
            var row = TournamentRecords.Player(casino, entry.Player);
            row["points"] = Wire.Text(entry.Points);
            return row;
        });
        return details;
    }
}
