using core.models;

namespace client.games.casino;

/// <summary>A machine among the open games; its display is a <see cref="MachineTile"/>.</summary>
public abstract class MachineEntry : MultiTableEntry
{
    private readonly MachineTile tile;

    protected MachineEntry(GameCore game, Node display) : base(game, display)
    {
        tile = display.Get<MachineTile>()!;
        tile.Machine = game;
    }

    protected override Image Background => tile.Screenshot;
}
