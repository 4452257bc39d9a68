using core.state;

namespace house.games;

/// <summary>The three jackpots, and the managers that speak for them.</summary>
public sealed class Jackpots(Casino casino)
{
    private readonly Dictionary<string, decimal> amounts = new()
    {
        [GameManager.JACKPOT_GROUP_POKER] = 1_284_350,
        [GameManager.JACKPOT_GROUP_VIDEOPOKER] = 412_900,
        [GameManager.JACKPOT_GROUP_SLOT] = 2_750_600,
    };

    public IEnumerable<string> Groups => amounts.Keys;

    public decimal this[string group]
    {
        get => amounts[group];
        set => amounts[group] = value;
    }

    /// <summary>Every game played somewhere in the house adds a little.</summary>
    public void Grow()
    {
        foreach (var group in amounts.Keys) amounts[group] += 10 + amounts[group] % 23;
    }

    /// <summary>Pays a player a share of a jackpot, from 0 to 1, into the account. Everybody in the house hears of it.</summary>
    public void Hit(string group, Account player, decimal share = 1) => Pay(group, player, Math.Floor(amounts[group] * share));

    public void Pay(string group, Account player, decimal won)
    {
        amounts[group] = Math.Max(0, amounts[group] - won);
        casino.Ledger.Give(player, won, Reason.Jackpot);
        casino.Broadcast(Wire.Json(ManagerOf(group), "JACKPOT_HIT", new Record
        {
            ["jackpot_group"] = group,
            ["jackpot"] = Wire.Text(amounts[group]),
            ["player"] = new Record
            {
                ["won"] = Wire.Text(won),
                ["hashed_id"] = player.Id,
                ["display_name"] = player.Name,
                ["avatar_url"] = casino.Picture(player),
            },
        }));
    }

    /// <summary>A jackpot's amount, as its manager tells it.</summary>
    public string Message(string group) =>
        Wire.Json(ManagerOf(group), "GET_JACKPOT_ACK", new Record { ["jackpot_group"] = group, ["jackpot"] = Wire.Text(amounts[group]) });

    /// <summary>Who announces a jackpot.</summary>
    public static string ManagerOf(string group) => group switch
    {
        GameManager.JACKPOT_GROUP_VIDEOPOKER => GameManager.VIDEOPOKER_ALLAMERICAN,
        GameManager.JACKPOT_GROUP_SLOT => GameManager.SLOT_NIGHT_GARDEN,
        _ => "tpoker_holdem_nl_jp",
    };
}
