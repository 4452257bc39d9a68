using core.state;

namespace house.games;

/// <summary>
/// The three jackpots, and the managers that speak for them. The house adds a part of every stake out of its
/// own pocket, keeps them with the accounts, and lets each start anew when it is won.
/// </summary>
public sealed class Jackpots
{
    public const decimal PartOfStakes = 0.01m;

    private static readonly Dictionary<string, decimal> seeds = new()
    {
        [GameManager.JACKPOT_GROUP_POKER] = 100_000,
        [GameManager.JACKPOT_GROUP_VIDEOPOKER] = 50_000,
        [GameManager.JACKPOT_GROUP_SLOT] = 250_000,
    };

    private readonly Casino casino;
    private readonly Dictionary<string, decimal> amounts;

    public Jackpots(Casino casino)
    {
        this.casino = casino;
        amounts = casino.Accounts.Kept<Dictionary<string, decimal>>("jackpots");
        foreach (var (group, seed) in seeds) amounts.TryAdd(group, seed);
        casino.RoundPlayed += Grow;
    }

    public IEnumerable<string> Groups => amounts.Keys;

    /// <summary>What a jackpot holds, in whole chips.</summary>
    public decimal this[string group]
    {
        get => Math.Floor(amounts[group]);
        set => amounts[group] = value;
    }

    /// <summary>
    /// Pays a player a share of a jackpot, from 0 to 1, into the account. Everybody in the house hears of it.
    /// </summary>
    public void Hit(string group, Account player, decimal share = 1) =>
        Pay(group, player, Math.Floor(this[group] * share));

    /// <summary>Pays the whole jackpot to these players, the same to each.</summary>
    public void Split(string group, IReadOnlyList<Account> winners)
    {
        var each = Math.Floor(this[group] / winners.Count);
        amounts[group] = seeds[group];
        foreach (var player in winners) Award(group, player, each);
    }

    /// <summary>Pays so many chips of a jackpot. The share that was won starts anew, the rest stays.</summary>
    public void Pay(string group, Account player, decimal won)
    {
        var share = won >= this[group] ? 1 : won / this[group];
        amounts[group] = Math.Round(amounts[group] * (1 - share) + seeds[group] * share, 2);
        Award(group, player, won);
    }

    /// <summary>A jackpot's amount, as its manager tells it.</summary>
    public string Message(string group) =>
        Wire.Json(ManagerOf(group), "GET_JACKPOT_ACK", new Record { ["jackpot_group"] = group, ["jackpot"] = Wire.Text(this[group]) });

    /// <summary>Who announces a jackpot.</summary>
    public static string ManagerOf(string group) => group switch
    {
        GameManager.JACKPOT_GROUP_VIDEOPOKER => GameManager.VIDEOPOKER_ALLAMERICAN,
        GameManager.JACKPOT_GROUP_SLOT => GameManager.SLOT_NIGHT_GARDEN,
        _ => "tpoker_holdem_nl_jp",
    };

    // Roulette has none, and the counters of a tournament are no stakes.
    private static string? GroupOf(GameInstance game) =>
        game.Tournament != null ? null
        : game.Manager.StartsWith("tpoker", StringComparison.Ordinal) ? GameManager.JACKPOT_GROUP_POKER
        : game.Manager.StartsWith("vpoker", StringComparison.Ordinal) ? GameManager.JACKPOT_GROUP_VIDEOPOKER
        : game.Manager.StartsWith("slot", StringComparison.Ordinal) ? GameManager.JACKPOT_GROUP_SLOT
        : null;

    // A person's round has the accounts saved anyway; what the regulars add goes along with the next one.
    private void Grow(PlayedRound round)
    {
        if (GroupOf(round.Game) is { } group) amounts[group] += round.Bet * PartOfStakes;
    }

    private void Award(string group, Account player, decimal won)
    {
        casino.Ledger.Give(player, won, Reason.Jackpot);
        casino.Accounts.MarkChanged();
        casino.Announce(player, Wire.Json(ManagerOf(group), "JACKPOT_HIT", new Record
        {
            ["jackpot_group"] = group,
            ["jackpot"] = Wire.Text(this[group]),
            ["player"] = new Record
            {
                ["won"] = Wire.Text(won),
                ["hashed_id"] = player.Id,
                ["display_name"] = player.Name,
                ["avatar_url"] = casino.Picture(player),
            },
        }), won);
    }
}
