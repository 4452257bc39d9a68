namespace client.games.poker.actions;

/// <summary>
/// A pile of chips that stands for amounts: pressing a chip, or sliding over the pile, lights it up to there.
/// </summary>
public sealed class RaiseChipSlider : Component
{
    private const int Seed = 1234, Jitter = 15;
    private const float ChipStep = 15;

    public Node ChipsContent = null!;
    public List<RaiseChip>? Chips;

    private Action<int>? OnValueChanged;
    private bool isClicked;

    /// <summary>Shows as many chips as there are amounts. The pile itself is built only once.</summary>
    public void Setup(int chipsCount, int activeId, Action<int> changed, int activeCount)
    {
        Chips ??= Pile(chipsCount);
        Activate(activeId, false);
        OnValueChanged = changed;
        for (var i = 0; i < Chips.Count; i++)
        {
            Chips[i].Node.Active = i < activeCount;
            Chips[i].EnableTopClick(i == activeCount - 1);
        }
    }

    /// <summary>Lights the chips up to one of them.</summary>
    public void Activate(int activeId, bool notify)
    {
        for (var i = 0; i < Chips!.Count; i++) Chips[i].Visible(i <= activeId);
        if (notify) OnValueChanged?.Invoke(activeId);
    }

    public void OnChipEnter(int chipId)
    {
        if (isClicked) Activate(chipId, true);
    }

    public void OnChipDown(int chipId)
    {
        isClicked = true;
        Activate(chipId, true);
    }

    protected override void Build()
    {
        this.Stretch();
        Compose(ChipsContent = Box().Stretch(0, 16, 0, -16));
    }

    protected override void OnFrame() => isClicked &= Pointer.Held();

    // The same jitter every time: it is the same pile.
    private List<RaiseChip> Pile(int count)
    {
        var random = new Random(Seed);
        var pile = new List<RaiseChip>();
        for (var i = 0; i < count; i++)
        {
            var chip = new RaiseChip();
            chip.Node.SetParent(ChipsContent);
            chip.Rect.AnchoredPosition = new Vector2(random.Next(-Jitter, Jitter), ChipStep * i - ChipStep / 2 * (count - 1));
            chip.Init(i, OnChipEnter, OnChipDown, true);
            pile.Add(chip);
        }
        return pile;
    }
}
