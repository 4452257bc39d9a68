namespace client.games.buyin;

/// <summary>Five piles of chips that grow with what the player brings.</summary>
public sealed class ChipHeap : Component
{
    private const float ChipWidth = 84;

    // From the back to the front.
    private static readonly (float X, float Y, int Chip, int Most)[] plan =
        [(-46, 66, 500, 12), (44, 66, 1000, 10), (-90, 26, 5, 6), (90, 26, 25, 5), (0, 4, 10, 6)];

    private ChipPile[] piles = [];

    /// <summary>From 0, a few chips, to 1, all of them.</summary>
    public void Put(float part)
    {
        foreach (var (pile, place) in piles.Zip(plan))
            pile.Put([.. Enumerable.Repeat(place.Chip, (int)MathF.Round(float.Lerp(1, place.Most, part)))]);
    }

    protected override void Build()
    {
        piles = [.. plan.Select(place => new ChipPile().Size(ChipWidth, ChipWidth).At(Edge.Bottom, place.X, place.Y))];
        Compose([.. piles.Select(pile => pile.Node)]);
    }
}
