/*
 * Shows one package of chips and keeps its bonus ribbon in step with the time left. Build lays out
 * the labels and the ribbon, Setup fills them from a package and draws the ribbon once, and later
 * calls of ShowRibbon follow the countdown. The bonus kept by Setup is the source of the seconds,
 * the percentage and the choice between the two bonus styles.
 */
using client.shop.purchases;

namespace client.shop.chips;

/// <summary>The card of a package of chips: stacks, amount, and a ribbon while there is a bonus.</summary>
public sealed class ChipsCard : PackageCard
{
    /// <summary>The stacks stand in here.</summary>
    public Node Image = null!;

    public Label OldAmount = null!, Amount = null!, RibbonText = null!;
    public Image ExtraRibbon = null!;

    private BestBonusObj? bonus;
    /// <summary>
    /// The seconds last written on the ribbon; -1 matches no time that gets drawn, so the first one
    /// is written.
    /// </summary>
    private int secondsShown = -1;

    /// <summary>
    /// Asked anew at each read; no bonus, or one that can't tell its time, counts as 0.
    /// </summary>
    public int BonusSecondsLeft => (int)(bonus?.getLeftSecs?.Invoke() ?? 0);

    public void Setup(ChipsPackage package)
    {
        Offer(package);
        bonus = package.Data.best_bonus;
        OldAmount.Show(package.OldAmountString != "").Text = package.OldAmountString;
        Amount.Text = package.ChipsAmount.WholeChips();
        Amount.FitInto(196, 44);
        ShowRibbon(true);
    }

    /// <summary>Follows the time that is left; out of sight the text may stay as it is.</summary>
    public void ShowRibbon(bool inSight)
    {
        var seconds = BonusSecondsLeft;
        ExtraRibbon.Show(seconds > 0);
        // The ribbon has been shown or hidden by now even when out of sight; only the text is
        // skipped. Beyond this line seconds are positive, so there is a bonus.
        if (seconds <= 0 || !inSight || seconds == secondsShown) return;
        secondsShown = seconds;
        ExtraRibbon.Color = bonus!.is_available ? ChipsBonusNoToken.Color() : ChipsBonusToken.Color();
        RibbonText.Color = Look.On(ExtraRibbon.Color);
        RibbonText.Text = bonus.is_available
            ? ChipsBonusNoToken.Text("BUY", bonus.bonus_perc, seconds)
            : ChipsBonusToken.Text("BUY", bonus.bonus_perc, seconds);
        RibbonText.FitInto(184, 15);
    }

    protected override void Build()
    {
        var strike = new Image { Color = Look.Haze, TakesClicks = false };
        strike.Stretch(-2, 0, -2, 0).Rect.SetInset(Edge.Top, 12, 1.5f);
        Lay(
            Image = Box().Size(220, 200).At(Edge.Bottom, 0, 236),
            OldAmount = Kit.Title("", 22).In(Look.Haze).At(Edge.Bottom, 0, 164).Holding(strike),
            Amount = Kit.Amount("", 44).In(Look.BrassLight).At(Edge.Bottom, 0, 108),
            ExtraRibbon = Picture("shop/ribbon", RibbonText = Kit.Strong("", 15).Align(Edge.Centre).At(Edge.Centre))
                .Size(196, 43).At(Edge.Top, 0, -10));
    }
}
