using core.models.casino;

namespace client.games.casino.slots;

/// <summary>A slot machine in small, with its last grid. It holds the skin only while it is seen.</summary>
public sealed class SlotTile : MachineTile
{
    private const float Scale = 0.52f;

    private SlotSkin? skin;
    private List<List<string>>? grid;

    public Image Cabinet = null!;
    public SlotReels Reels = null!;

    protected override Node BuildContent()
    {
        const float beyond = -SlotCabinet.Margin;
        var frame = Box(
            Cabinet = new Image { TakesClicks = false }.Stretch(beyond, beyond, beyond, beyond),
            Reels = new SlotReels().Built().Stretch());
        frame.Size(SlotCabinet.Width, SlotCabinet.Height).At(Edge.Centre, 0, -22).Scale = new Vector3(Scale);
        return frame;
    }

    protected override void Follow()
    {
        var machine = (Slot)Machine!;
        if (skin == null)
        {
            skin = SlotData.Instance.GetSkin(SlotData.SkinFromGame(machine)).Hold();
            Ground.Sprite = skin.Background;
            Cabinet.Sprite = skin.Cabinet;
        }
        if (grid == machine.symbols) return;
        grid = machine.symbols;
        Reels.Put(machine, skin);
    }

    protected override void OnDisabled()
    {
        Reels.Empty();
        Ground.Sprite = Cabinet.Sprite = null;
        skin?.Release();
        skin = null;
        grid = null;
    }
}
