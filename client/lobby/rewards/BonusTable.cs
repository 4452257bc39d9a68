using core.state;

namespace client.lobby.rewards;

/// <summary>What the deposit box of one level holds.</summary>
public sealed class BonusTable : QuorraObj
{
    public double chips;
    public int days;
    public int xp;

    /// <summary>A level that the server named no bonus for has an empty box.</summary>
    public static BonusTable Of(int level) =>
        GameManager.getBonusLevels().Contains(level) ? From<BonusTable>(GameManager.getBonus(level)) : new();

    /// <summary>"2,500 chips + 1 VIP day"</summary>
    public string BonusString()
    {
        var parts = new List<string>();
        if (chips > 0) parts.Add(Localized.Get("game", "LEVELUP_CHIPS", new LParams { ["money"] = chips.MoneyFormat() }).Composed());
        if (days > 0) parts.Add(Localized.Get("game", days == 1 ? "LEVELUP_VIP_DAY" : "LEVELUP_VIP_DAYS", new LParams { ["count"] = days }));
        if (xp > 0) parts.Add(Localized.Get("game", "LEVELUP_BONUSPOINTS", new LParams { ["count"] = xp }));
        return string.Join(" + ", parts);
    }
}
