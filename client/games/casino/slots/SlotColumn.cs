namespace client.games.casino.slots;

/// <summary>The pictures of one reel, behind its window.</summary>
public sealed class SlotColumn : Component
{
    /// <summary>A symbol keeps some air around it in its cell.</summary>
    public const float SymbolScale = 6f / 7;

    /// <summary>The rows from the top, then a spare that is seen only while the reel runs.</summary>
    public Image[] Images = [];

    public bool IsRunning => Images[^1].Node.Active;

    protected override void Build()
    {
        Node.Add(new Mask());
        Images = [.. Enumerable.Range(0, SlotCabinet.Rows + 1).Select(_ => new Image { TakesClicks = false }.At(Edge.Centre))];
        foreach (var image in Images)
        {
            image.Size(SlotCabinet.Cell, SlotCabinet.Cell).Node.Scale = new Vector3(SymbolScale);
            Compose(image);
        }
    }
}
