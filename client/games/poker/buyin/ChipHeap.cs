namespace client.games.poker.buyin;

/// <summary>Five piles of chips that grow, one after the other, with what the player brings.</summary>
public sealed class ChipHeap : Component
{
    private const float ChipWidth = 84;

    // From the back to the front; Turn is the order in which they grow.
    private static readonly (float X, float Y, int Chip, int Most, int Turn)[] plan =
        [(-46, 62, 500, 12, 3), (44, 62, 1000, 10, 4), (-90, 26, 5, 7, 1), (90, 26, 25, 6, 2), (0, 4, 10, 7, 0)];

    private ChipPile[] piles = [];

    /// <summary>From 0, a few chips, to 1, all of them.</summary>
    public void Put(float part)
    {
        const int Fewest = 3;
        var left = (int)MathF.Round(float.Lerp(Fewest, plan.Sum(pile => pile.Most), part));
        foreach (var (pile, place) in piles.Zip(plan).OrderBy(pair => pair.Second.Turn))
        {
            var count = Math.Min(left, place.Most);
            pile.Put([.. Enumerable.Repeat(place.Chip, count)]);
            left -= count;
        }
    }

    protected override void Build()
    {
        piles = [.. plan.Select(place => new ChipPile().Size(ChipWidth, ChipWidth).At(Edge.Bottom, place.X, place.Y))];
        Compose([.. piles.Select(pile => pile.Node)]);
    }
}
