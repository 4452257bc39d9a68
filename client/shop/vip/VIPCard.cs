/*
 * Fills one shop card from a VIP package: Build lays out the nodes, which must exist before Setup
 * writes the days and keys into them.
 */
using client.shop.purchases;

namespace client.shop.vip;

/// <summary>The card of a package of VIP days: the more days, the more keys.</summary>
public sealed class VIPCard : PackageCard
{
    public Node Keys = null!;
    public Label Days = null!, Text = null!;

    public void Setup(VIPPackage package, int index)
    {
        Offer(package);
        Days.Text = Values.Text(package.Days)!;
        Text.Text = Localized.Get("payment", package.Days < 2 ? "DAY" : "DAYS");
        // The keys follow the card's index, not its days: index 0 shows one, index 4 and beyond
        // show five.
        Keys.Holding(BrassKeys.Fan(Math.Min(index + 1, 5), 168));
    }

    protected override void Build() => Lay(
        Keys = Box().Size(220, 200).At(Edge.Bottom, 0, 226),
        Days = Kit.Amount("", 64).In(Look.BrassLight).At(Edge.Bottom, 0, 124),
        Text = Kit.Line("", 18).In(Look.Mist).At(Edge.Bottom, 0, 106));
}
