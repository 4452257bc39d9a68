using core.runtime;
using core.state;
using house.net;

namespace house;

/// <summary>The three jackpots, and the managers that speak for them.</summary>
public sealed class Jackpots
{
    private readonly Dictionary<string, decimal> amounts = new() { ["texas_holdem_bb"] = 1_284_350, ["vpoker"] = 412_900, ["slot"] = 2_750_600 };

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

    /// <summary>A jackpot's amount, as the manager of one of its games tells it.</summary>
    public string Message(string manager)
    {
        var group = GroupOf(manager);
        return Wire.Json(manager, "GET_JACKPOT_ACK", new Record { ["jackpot_group"] = group, ["jackpot"] = Wire.Text(amounts[group]) });
    }

    /// <summary>Who announces a jackpot.</summary>
    public static string ManagerOf(string group) => group switch
    {
        "vpoker" => "vpoker_american",
        "slot" => GameManager.SLOT_NIGHT_GARDEN,
        _ => "tpoker_holdem_nl_jp",
    };

    /// <summary>Which jackpot the games of a manager play for.</summary>
    private static string GroupOf(string manager) =>
        manager.StartsWith("vpoker", StringComparison.Ordinal) ? "vpoker" : manager.StartsWith("slot", StringComparison.Ordinal) ? "slot" : "texas_holdem_bb";
}
