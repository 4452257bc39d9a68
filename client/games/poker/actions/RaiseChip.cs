namespace client.games.poker.actions;

/// <summary>One chip of the raise pile: lit, or only an outline.</summary>
public sealed class RaiseChip : Component, IPointerEnter, IPointerPress
{
    // The visible rim of a chip under others.
    private const float Width = 96, Height = 15;

    public Image ChipImage = null!;

    /// <summary>The face of the topmost chip takes clicks, too.</summary>
    public Node Top = null!;

    public int Id;
    public Action<int>? OnPointerEnterAction, OnPointerDownAction;

    public void Init(int id, Action<int> onPointerEnter, Action<int> onPointerDown, bool isActive)
    {
        (Id, OnPointerEnterAction, OnPointerDownAction) = (id, onPointerEnter, onPointerDown);
        if (isActive) Visible(true);
    }

    public void Visible(bool enabled) => ChipImage.Enabled = enabled;

    public void EnableTopClick(bool isEnabled) => Top.Active = isEnabled;

    public void OnPointerEnter(PointerEvent e) => OnPointerEnterAction?.Invoke(Id);

    public void OnPointerPress(PointerEvent e)
    {
        if (e.Button == 0) OnPointerDownAction?.Invoke(Id);
    }

    protected override void Build()
    {
        this.Size(Width, Height).At(Edge.Centre);
        Node.Add(new Image { Color = Color.Clear });
        Compose(
            new Image("chips/outline") { TakesClicks = false }.Named("Outline").Size(74, 28).At(Edge.Centre, 0, 7),
            ChipImage = new Image("chips/pile-500") { TakesClicks = false }.Named("Chip").Size(74, 49).At(Edge.Centre),
            Top = new Image { Color = Color.Clear }.Named("Top").Size(Width, 30).At(Edge.Bottom, 0, Height));
    }
}
