/*
 * Words and colours a personal bonus, with figures passed to the static methods or, through the
 * overrides, read from BuyChipsWindow.
 */
using System.Globalization;

namespace client.shop.chips;

/// <summary>A bonus of the player's own, which runs out by the second.</summary>
public sealed class ChipsBonusToken : ChipsBonusDisplay
{
    public static string Text(string localeSuffix, int percent, int seconds)
    {
        var left = TimeSpan.FromSeconds(seconds);
        // Without the days part whole days would vanish: 90061 seconds give 01:01:01:01, while
        // 3661 give 01:01:01.
        var format = left.Days > 0 ? @"dd\:hh\:mm\:ss" : @"hh\:mm\:ss";
        return Write("GREEN", localeSuffix, percent, left.ToString(format, CultureInfo.InvariantCulture));
    }

    public static Color Color() => Look.Token;

    public override string GetText(string localeSuffix) =>
        Text(localeSuffix, BuyChipsWindow.GetBestBonusPercent, BuyChipsWindow.GetBestBonusSecsLeft);

    public override Color GetColor() => Color();
}
