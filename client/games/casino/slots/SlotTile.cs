using core.models;

namespace client.games.casino.slots;

/// <summary>A slot machine in small. It holds the skin only while it is seen.</summary>
public sealed class SlotTile : MachineTile
{
    private SlotSkinControls? skin;

    protected override void Dress(GameCore machine)
    {
        skin ??= SlotData.Instance.GetSkin(SlotData.SkinFromGame(machine)).GetControls();
        Ground.Sprite = skin.MultitableBackground;
    }

    protected override void OnDisabled()
    {
        Ground.Sprite = null;
        skin?.ReleaseControl();
        skin = null;
    }
}
