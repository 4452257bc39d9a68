using core.api;
using core.models.casino;

namespace client.games.casino.slots;

/// <summary>A slot machine among the open games.</summary>
public sealed class SlotGamePreview(Slot game, Node display) : MachineEntry(game, display)
{
    /// <summary>The server lets nobody go while it thinks that the reels are turning.</summary>
    public override void FinishState()
    {
        if (Game is Slot { view_state: SlotClientState.VIEW_STATE_SPIN }) Game.Send(MethodName.AnimDone);
    }
}
