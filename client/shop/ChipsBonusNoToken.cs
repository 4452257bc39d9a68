/*
 * Words and colours the advert for everybody's bonus, with figures read from BonusCache at each
 * call.
 */
using client.shell.utils;

namespace client.shop;

/// <summary>A bonus that is open to everybody.</summary>
public sealed class ChipsBonusNoToken : ChipsBonusDisplay
{
    /// <summary>
    /// Weeks are left off here: 1,209,600 seconds count as 14 days, not 2 weeks.
    /// </summary>
    public static string Text(string localeSuffix, int percent, int seconds) =>
        Write("BLUE", localeSuffix, percent, StringUtils.GetTimeLeftFor(seconds));

    public override string GetText(string localeSuffix) => Text(localeSuffix, BonusCache.GetBestBonusPercent, BonusCache.GetBestBonusSecsLeft);

    public override Color GetColor() => Look.Offer;
}
