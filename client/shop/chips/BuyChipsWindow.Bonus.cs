using client.shell.utils;
using client.shop.purchases;

namespace client.shop.chips;

// The best bonus on a purchase, for whoever advertises it outside the shop.
public sealed partial class BuyChipsWindow
{
    private static readonly BonusCache bonusCache = new();
    private static readonly ChipsBonusDisplay displayNoToken = new ChipsBonusNoToken(), displayToken = new ChipsBonusToken();

    public static int GetBestBonusPercent => bonusCache.ValidateCache().cachedBestBonusPercent;

    public static int GetBestBonusSecsLeft => bonusCache.GetBestBonusSecsLeft;

    /// <summary>The best bonus is one for everybody, not the player's own.</summary>
    public static bool IsBestBonusAvailableBonus => bonusCache.ValidateCache().cachedIsAvailableBonus;

    /// <summary>What to advertise; none without a bonus or a store, or when its last second runs.</summary>
    public static ChipsBonusDisplay? GetBonusChipDisplay() =>
        StoreController.instance is { IsMissing: true } || GetBestBonusPercent == 0 || GetBestBonusSecsLeft < 1 ? null
        : IsBestBonusAvailableBonus ? displayNoToken : displayToken;

    [Given]
    public static string RemainingTimeString() => Localized.Get("notifications", "CHIP_BONUS",
        new LParams { ["bonus"] = GetBestBonusPercent, ["time"] = StringUtils.GetTimeLeftFor(GetBestBonusSecsLeft, true) });
}
