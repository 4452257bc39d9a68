using core.models;
using core.state.catalogue;

namespace client.games.casino.slots;

/// <summary>The skins of all slot machines. None of them is loaded before somebody holds it.</summary>
public sealed class SlotData : Singleton<SlotData>
{
    private readonly SlotSkinControls[] SkinControls = [.. SlotMachines.All.Select(machine => new SlotSkinControls(machine))];

    /// <summary>The title whose skin a manager wears; null for a machine that this client has no drawings of.</summary>
    public static SlotMachine? SkinFromManager(string manager)
    {
        if (SlotMachines.Find(manager) is { } exact) return exact;
        // The last two titles also come in editions, whose names go on.
        var (lastButOne, last) = (SlotMachines.All[^2], SlotMachines.All[^1]);
        if (manager.StartsWith(lastButOne.Manager + "_", StringComparison.Ordinal)) return lastButOne;
        return manager.StartsWith(last.Manager, StringComparison.Ordinal) ? last : null;
    }

    public static SlotMachine SkinFromGame(GameCore game) =>
        SkinFromManager(game.manager) ?? throw new InvalidOperationException("Unknown game " + game.manager);

    public SlotSkinControls GetSkin(SlotMachine title) => SkinControls[title.Skin];
}
