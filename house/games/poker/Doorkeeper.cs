using System.Net;

namespace house.games.poker;

/// <summary>Decides who may sit down at a table: by its rules, and by who has been there.</summary>
internal sealed class Doorkeeper(PokerTable table)
{
    // An address stays taken for a while, so that nobody changes accounts between two hands.
    private const int AddressSeconds = 60;

    // Ten years.
    private const int ForGood = 10 * 365 * 24 * 3600;

    private readonly Dictionary<Account, TimeSpan> sentAway = [];
    private readonly Dictionary<string, (Account Player, TimeSpan Until)> lastFrom = [];

    private TableRules Rules => table.Rules;

    /// <summary>Why a player may not sit down; null when nothing speaks against it.</summary>
    public Refusal? Objection(Account player)
    {
        if (sentAway.GetValueOrDefault(player) > table.Casino.Uptime)
            return new Refusal("OWNER_KICKED", 0, table.SecondsUntil(sentAway[player]));
        if (AddressObjection(player) is { } objection) return objection;
        // What a host asks of the guests is not asked of the host.
        if (player.Id != Rules.Creator)
        {
            if (Rules.Privacy == "subscribers_only" && !player.IsVip(table.Now))
                return new Refusal("SUBSCRIPTION_EXPIRED", player.VipUntil, table.Now);
            if (player.HandsPlayed < Rules.LeastRounds)
                return new Refusal("STAT_LIMIT_ROUNDS_N", Rules.LeastRounds, player.HandsPlayed);
            if (player.Efficiency < Rules.LeastEfficiency)
                return new Refusal("STAT_LIMIT_EFFICIENCY", Rules.LeastEfficiency, player.Efficiency);
        }
        return null;
    }

    /// <summary>Keeps a player away for so long; 0 is for good.</summary>
    public void SendAway(Account player, int seconds) => sentAway[player] = table.Casino.UptimeIn(seconds > 0 ? seconds : ForGood);

    /// <summary>A player has got up.</summary>
    public void SeeOff(Account player) =>
        lastFrom[player.Address] = (player, table.Casino.UptimeIn(AddressSeconds));

    // Tells how long the player's address stays taken, once nobody sits there with it any more. Bots come from nowhere, and
    // everybody whose connection is forwarded seems to sit at this computer.
    private Refusal? AddressObjection(Account player)
    {
        if (!Rules.OnePerAddress || player.IsBot || IPAddress.TryParse(player.Address, out var address) && IPAddress.IsLoopback(address)) return null;
        if (table.Seats.Any(seat => seat.Player.Address == player.Address)) return new Refusal("IP_RESTRICT");
        return lastFrom.TryGetValue(player.Address, out var last) && last.Player != player && table.SecondsUntil(last.Until) is > 0 and var seconds
            ? new Refusal("IP_RESTRICT", seconds)
            : null;
    }
}
