using core.models.casino;

namespace client.games.casino.slots;

/// <summary>A slot machine among the open games.</summary>
public sealed class SlotGamePreview(Slot game, Node display) : MachineEntry(game, display);
