namespace client.shop.chips;

/// <summary>
/// Where a stack of chips stands in a picture and how high it gets; it builds that at once, or chip by chip.
/// </summary>
public sealed class StackDisplay
{
    /// <summary>From one chip to the one above it.</summary>
    public const float chipHeight = 17;

    /// <summary>Shop piles repeat violet, violet, brass.</summary>
    public static readonly string[] ShopChips = ["chips/pile-500", "chips/pile-500", "chips/pile-1000"];

    public int ChipCount = 8;
    public float StartX, StartY = -68, Scale = 1;

    /// <summary>A chip lies up to twice this far to the right: nobody stacks quite straight.</summary>
    public float Random = 2;

    private List<Node>? preBuilt;

    /// <summary>A heap of five stacks, for showing what was bought.</summary>
    public static StackDisplay[] Heap() =>
    [
        new() { StartX = -50, StartY = -40, ChipCount = 8 },
        new() { StartX = 46, StartY = -40, ChipCount = 7 },
        new() { StartX = -100, StartY = -74, ChipCount = 4 },
        new() { StartX = 96, StartY = -74, ChipCount = 3 },
        new() { StartX = -2, StartY = -84, ChipCount = 6 },
    ];

    /// <summary>Lets a chip keep its place and size within the parent when that is resized.</summary>
    public static void AnchorAroundParent(Node chip, Rect parent)
    {
        var size = new Vector2(parent.Width == 0 ? Screen.Width : parent.Width, parent.Height == 0 ? Screen.Height : parent.Height);
        var rect = chip.Rect;
        var min = rect.AnchorMin + rect.OffsetMin / size;
        var max = rect.AnchorMax + rect.OffsetMax / size;
        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.Pivot = new Vector2(0.5f);
        rect.OffsetMin = rect.OffsetMax = default;
    }

    public static Steps AnimateStack(IReadOnlyList<Node> chips, float duration)
    {
        foreach (var chip in chips)
        {
            if (!chip.Exists()) yield break;
            chip.Active = true;
            yield return Wait.Seconds(duration / chips.Count * (1 + Chance.Source.NextSingle()) / 2);
        }
    }

    /// <summary>Places this part of a full stack, and at least one chip.</summary>
    public void Build(Node parent, float fill, IReadOnlyList<string> pictures)
    {
        var count = float.IsNaN(fill) ? 1 : Math.Max(1, (int)MathF.Round(ChipCount * fill));
        for (var i = 0; i < count; i++) PlaceChip(parent, i, pictures);
    }

    /// <summary>Places a full stack, hidden, for all later animations.</summary>
    public void PreBuildForAnimation(Node parent, IReadOnlyList<string> pictures, bool anchorAroundParent)
    {
        foreach (var chip in preBuilt ?? []) chip.Destroy();
        preBuilt = PlaceHidden(parent, pictures, anchorAroundParent);
    }

    public void BuildAnimated(Node parent, Component host, float duration, IReadOnlyList<string> pictures,
        bool anchorAroundParent)
    {
        var chips = preBuilt ?? PlaceHidden(parent, pictures, anchorAroundParent);
        foreach (var chip in chips) chip.Active = false;
        host.Run(AnimateStack(chips, duration));
    }

    private List<Node> PlaceHidden(Node parent, IReadOnlyList<string> pictures, bool anchorAroundParent)
    {
        var chips = new List<Node>();
        for (var i = 0; i < ChipCount; i++)
        {
            chips.Add(PlaceChip(parent, i, pictures).Show(false));
            if (anchorAroundParent) AnchorAroundParent(chips[i], parent.Rect);
        }
        return chips;
    }

    private Node PlaceChip(Node parent, int i, IReadOnlyList<string> pictures)
    {
        var chip = new Image(pictures[i % pictures.Count]) { TakesClicks = false }.Named("Chip").Size(100, 56).Node;
        chip.SetParent(parent);
        chip.Scale = new Vector3(Scale);
        // The same place in the same picture always lies the same way, so a rebuilt list doesn't twitch.
        var jitter = new Random(parent.Children.Count(child => !child.Destroyed)).NextSingle();
        return chip.At(Edge.Centre, StartX + (1 - jitter) * 2 * Random, StartY + chipHeight * i);
    }
}
