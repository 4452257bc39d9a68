using core.models;
using core.models.casino;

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

    protected override Sprite? Draw(GameCore machine)
    {
        var rows = ((Slot)machine).symbols.ConvertAll(row => row.ConvertAll(skin!.GetSymbol));
        return rows.Count == 0 ? null : SlotCabinet.DrawReels(skin!.Cabinet!, rows);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Ground.Sprite = null;
        skin?.ReleaseControl();
        skin = null;
    }
}
