using core.models;
using core.state.catalogue;

namespace client.games.casino.slots;

/// <summary>The skins of all slot machines. None of them is loaded before somebody holds it.</summary>
public sealed class SlotData : Singleton<SlotData>
{
    private readonly SlotSkinControls[] SkinControls = [.. SlotSkin.All.Select(skin => new SlotSkinControls(skin))];

    /// <summary>The skin that a manager wears; null for a machine that this client has no drawings of.</summary>
    public static SlotSkin? SkinFromManager(string manager)
    {
        if (SlotSkin.Find(manager) is { } exact) return exact;
        // The last two titles also come in editions, whose names go on.
        var (lastButOne, last) = (SlotSkin.All[^2], SlotSkin.All[^1]);
        if (manager.StartsWith(lastButOne.Manager + "_", StringComparison.Ordinal)) return lastButOne;
        return manager.StartsWith(last.Manager, StringComparison.Ordinal) ? last : null;
    }

    public static SlotSkin SkinFromGame(GameCore game) =>
        SkinFromManager(game.manager) ?? throw new InvalidOperationException("Unknown game " + game.manager);

    public SlotSkinControls GetSkin(SlotSkin skin) => SkinControls[skin.Number];
}
