using System.Globalization;

namespace client.shop;

/// <summary>A bonus of the player's own, which runs out by the second.</summary>
public sealed class ChipsBonusToken : ChipsBonusDisplay
{
    public static string Text(string localeSuffix, int percent, int seconds) =>
        Write("GREEN", localeSuffix, percent, TimeSpan.FromSeconds(seconds).ToString(seconds >= 24 * 3600 ? @"dd\:hh\:mm\:ss" : @"hh\:mm\:ss", CultureInfo.InvariantCulture));

    public override string GetText(string localeSuffix) => Text(localeSuffix, BonusCache.GetBestBonusPercent, BonusCache.GetBestBonusSecsLeft);

    public override Color GetColor() => Look.Token;
}
