/*
 * Builds the ranking lists for the "social" commands in two kinds, by chips and by results at
 * chosen games. Each kind is fed either with Everybody, which leaves out banned players, or with
 * the Circle of the asking player. ByChips and AtGames put the players in order, and both shape
 * their lines through Row. The lists are computed for each request, and nothing is stored.
 */
using house.people;

namespace house.desks;

/// <summary>The best players by chips and at a game, of the whole house and among a player's friends.</summary>
public sealed class RankingDesk
{
    private const int Places = 100;

    // A lucky first hand must not top the house's list of averages.
    private const int FewestRounds = 20;

    private readonly Casino casino;

    private RankingDesk(Casino casino, Reception reception)
    {
        this.casino = casino;
        reception.On("social", "GET_GLOBAL_BALANCE_HISCORE", request =>
            request.Acknowledge(new Record { ["global_balance_hiscore"] = ByChips(Everybody).Take(Places) }));
        reception.On("social", "GET_FRIEND_BALANCE_HISCORE", request =>
            request.Acknowledge(new Record { ["friend_balance_hiscore"] = ByChips(Circle(request.Player)) }));
        // The first argument picks the figure to rank by, the rest name the games. A ranking by
        // rounds needs just one round, since luck can't lift that figure; the others need
        // FewestRounds.
        reception.On("social", "GET_GLOBAL_GAME_HISCORE", request =>
        {
            var (order, games) = (request.Integer(0), request.Arguments.Skip(1).ToList());
            var rows = AtGames(Everybody, games, order, order == 1 ? 1 : FewestRounds).Take(Places);
            request.Acknowledge(new Record { ["global_game_hiscore"] = rows, ["type"] = order, ["game"] = games });
        });
        // Friends are ranked by rounds, and with a minimum of 0 even those who never played
        // appear.
        reception.On("social", "GET_FRIEND_GAME_HISCORE", request => request.Acknowledge(new Record
        {
            ["friend_game_hiscore"] = AtGames(Circle(request.Player), request.Arguments, 1, 0),
            ["game"] = request.Arguments,
        }));
    }

    private IEnumerable<Account> Everybody => casino.Accounts.All.Where(player => !player.Banned);

    public static void Open(Casino casino, Reception reception) => _ = new RankingDesk(casino, reception);

    /// <summary>
    /// The player is added to the friends, so that they see their own place among them.
    /// </summary>
    private IEnumerable<Account> Circle(Account player) =>
        casino.People.Friendships.FriendsOf(player).Append(player);

    private IEnumerable<string[]> ByChips(IEnumerable<Account> players) =>
        casino.People.Profiles.ByChips(players).Select(player => Row(player, casino.Ledger.Total(player)));

    /// <summary>
    /// The order counts from 1: rounds, win ratio, strength, efficiency, so 2 reads figures[1], the
    /// win ratio. It must stay within 1 to 4 and in step with the array. Equal figures are sorted
    /// by name.
    /// </summary>
    private IEnumerable<string[]> AtGames(IEnumerable<Account> players, IReadOnlyList<string> games,
        int order, int fewestRounds) =>
        from player in players
        let tally = Tally.Of(player, games)
        where tally.Rounds >= fewestRounds
        let figures = new[] { tally.Rounds, tally.WinRatio, tally.Strength, tally.Efficiency }
        orderby figures[order - 1] descending, player.Name
        select Row(player, figures);

    /// <summary>
    /// The figures stand between the name and the VIP mark, so a row by chips has five columns and
    /// one for games has eight.
    /// </summary>
    private string[] Row(Account player, params decimal[] figures) =>
        [player.Id, player.Name, .. figures.Select(figure => Wire.Text(figure)), Wire.Text(player.IsVip(casino.Now)), casino.Picture(player)];
}
