namespace client.ui.kit;

/// <summary>
/// Chips lying on each other, seen from the side. It stands on the lower edge of
/// its rectangle and is as wide as that.
/// </summary>
public sealed class ChipPile : Graphic
{
    private const float Step = 0.17f, ChipHeight = 0.56f;

    private static readonly int[] kinds = [5000, 1000, 500, 100, 50, 25, 10, 5, 1];
    private static readonly Dictionary<int, string> names = kinds.ToDictionary(kind => kind, kind => $"chips/pile-{kind}");

    private readonly List<int> chips = [];
    private readonly List<Image> shown = [];

    /// <summary>Shows these chips, from the bottom up: 1, 5, 10, 25, 50, 100, 500, 1000 or 5000 each.</summary>
    public void Put(params ReadOnlySpan<int> values)
    {
        if (values.SequenceEqual(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(chips))) return;
        chips.Clear();
        chips.AddRange(values);
        Arrange();
    }

    public override void Draw(Painter painter) { }

    protected override void OnCreated() => Arrange();

    protected override void OnResized() => Arrange();

    private void Arrange()
    {
        if (!IsLive && Rect.Width <= 0) return;
        var width = Rect.Width;
        for (var i = 0; i < Math.Max(chips.Count, shown.Count); i++)
        {
            if (i == shown.Count)
            {
                shown.Add(new Image { TakesClicks = false }.Named("Chip"));
                Compose(shown[i]);
            }
            shown[i].Show(i < chips.Count);
            if (i >= chips.Count) continue;
            shown[i].SpriteName = names.GetValueOrDefault(chips[i], names[1]);
            // Nobody stacks chips quite straight.
            var aside = ((i * 37 + 11 * chips.Count) % 7 - 3) * width * 0.0067f;
            shown[i].Size(width, width * ChipHeight).At(Edge.Bottom, aside, i * width * Step);
        }
    }
}
