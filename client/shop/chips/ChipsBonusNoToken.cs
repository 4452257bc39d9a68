/*
 * Words and colours an open bonus, with figures passed to the static methods or, through the
 * overrides, read from BuyChipsWindow.
 */
using client.shell.utils;

namespace client.shop.chips;

/// <summary>A bonus that is open to everybody.</summary>
public sealed class ChipsBonusNoToken : ChipsBonusDisplay
{
    /// <summary>
    /// Less than a minute counts as 60 seconds, so 5 and 59 read alike.
    /// </summary>
    public static string Text(string localeSuffix, int percent, int seconds) =>
        Write("BLUE", localeSuffix, percent, StringUtils.GetTimeLeftFor(Math.Max(seconds, 60)));

    public static Color Color() => Look.Offer;

    public override string GetText(string localeSuffix) =>
        Text(localeSuffix, BuyChipsWindow.GetBestBonusPercent, BuyChipsWindow.GetBestBonusSecsLeft);

    public override Color GetColor() => Color();
}
