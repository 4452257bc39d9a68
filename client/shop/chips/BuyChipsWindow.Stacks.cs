/*
 * Draws the chip stacks on the shop's cards and scrolls the row when the shop starts.
 * CreateStackImage picks one, two or three stacks by a card's place in the row, and
 * StartupAnimation slides to the place that GetScrollPosition finds from the last purchase. Both
 * rely on the packages running from cheapest to dearest.
 */
using client.shop.purchases;
using core.models.players;

namespace client.shop.chips;

// The stacks grow from card to card, and the row moves to about where the player bought last.
public sealed partial class BuyChipsWindow
{
    private const float ScrollAfter = 0.3f;

    /// <summary>
    /// One set serves all the cards, since Build is given the card's node each time.
    /// </summary>
    public StackDisplay SingleStack = Stack(0, 0);
    public StackDisplay DoubleStack1 = Stack(-44, 0), DoubleStack2 = Stack(44, -14);
    public StackDisplay TripleStack1 = Stack(-50, 0), TripleStack2 = Stack(50, 0), TripleStack3 = Stack(0, -26);

    public void CreateStackImage(Node parent, int index)
    {
        // With nine packages the borders are 3 and 6: cards 0 to 2 have a single stack filled to
        // 0, 1/2 and 1, cards 3 to 5 a second stack filled to 1/3, 2/3 and 1, and cards 6 to 8 a
        // third one likewise. Up to three packages get full stacks, and the last card has three
        // even when it is alone.
        var third1 = packageCount / 3;
        var third2 = (int)MathF.Ceiling(2 * packageCount / 3f);
        var few = packageCount <= 3;
        if (index == packageCount - 1) CreateTripleStack(parent, 1);
        else if (few && index == 0) CreateSingleStack(parent, 1);
        else if (few) CreateDoubleStack(parent, 1);
        else if (index < third1) CreateSingleStack(parent, index / (third1 - 1f));
        else if (index < third2) CreateDoubleStack(parent, (index + 1f - third1) / (third2 - third1));
        else CreateTripleStack(parent, (index + 1f - third2) / (packageCount - third2));
    }

    /// <summary>The number of the package whose price is nearest to that of the last purchase.</summary>
    public int GetScrollPosition()
    {
        if (Player.self.getLastTransaction(SelectedPaymentProvider, "chip") is not { } last)
        {
            Log.Plain("Previous transaction: unknown");
            return packageCount / 2;
        }
        var purchase = QuorraObj.From<PaymentTransaction>(last);
        var prices = packageObjects.ConvertAll(entry => entry.Package.Data.price);
        var dearer = prices.FindIndex(price => price > purchase.gr_amount);
        // A purchase at or above the dearest price gives one past the last card; where the row is
        // wider than its view, AtWholeCard limits that to the end.
        if (dearer < 0) return packageCount;
        // For prices 10 and 20 the border is 15: a purchase of 16 goes to the dearer card, one of
        // 15 or 14 to the cheaper.
        return dearer == 0 || purchase.gr_amount > prices[dearer - 1] + (prices[dearer] - prices[dearer - 1]) * 0.5 ? dearer : dearer - 1;
    }

    protected override Steps StartupAnimation()
    {
        // The goal is a share of the row, so an empty shop must not get as far as the division.
        if (packageCount == 0) yield break;
        var goal = (GetScrollPosition() + 0.5f) / packageCount;
        MainScrollView.Offset = default;
        yield return Wait.Seconds(ScrollAfter);
        goal = AtWholeCard(goal);
        for (var start = Clock.Now; Clock.Now - start < SlideSeconds;)
        {
            var part = (float)(Clock.Now - start) / SlideSeconds;
            // Squaring the time makes the start gentler: halfway through, the easing has only
            // reached a quarter.
            MainScrollView.Position = new Vector2(Ease.SmoothStep(0, goal, part * part), 1);
            yield return Wait.Frame;
        }
    }

    private void CreateSingleStack(Node parent, float fill) => SingleStack.Build(parent, fill, ChipTemplates);

    private void CreateDoubleStack(Node parent, float fill)
    {
        DoubleStack1.Build(parent, 1, ChipTemplates);
        DoubleStack2.Build(parent, fill, ChipTemplates);
    }

    private void CreateTripleStack(Node parent, float fill)
    {
        TripleStack1.Build(parent, 1, ChipTemplates);
        TripleStack2.Build(parent, 1, ChipTemplates);
        TripleStack3.Build(parent, fill, ChipTemplates);
    }

    private static StackDisplay Stack(float x, float y) =>
        new() { StartX = x - 2, StartY = y - 68, Scale = 0.92f };

    // The row stops with a whole card at its left, or at its end: it is cut on one side only.
    private float AtWholeCard(float part)
    {
        // The distance the row can scroll. If it is 500 and a card is 200 wide, 0.5 means 250,
        // which rounds to one card and gives 0.4; 1.1 rounds to three cards and is capped at 1.
        // Without room the share is returned as it is.
        var room = ListParent.Rect.Width - MainScrollView.Rect.Width;
        return room > 0 ? MathF.Min(1, MathF.Round(part * room / PackageCard.Width) * PackageCard.Width / room) : part;
    }
}
