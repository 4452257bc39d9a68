using core.state.catalogue;
using house.@operator;

namespace house.games.slots;

/// <summary>What players ask of slot machines.</summary>
public static class SlotDesk
{
    public static readonly (string Name, string Manager)[] Games = [.. SlotSkin.All.Select(title => (title.Name, title.Manager))];

    public static void Open(Casino casino, Reception reception)
    {
        MachineDesk.Open(casino, reception, Games, (manager, name) => new SlotGame(casino, manager, name));
        reception.OnGame<SlotGame>("SLOT_SET_LINEBET_IDX", (request, machine) => machine.ChooseBet(request.Player, request.Integer(0)));
        reception.OnGame<SlotGame>("SLOT_SET_BETLINES_N", (request, machine) => machine.ChooseLines(request.Player, request.Integer(0)));
        reception.OnGame<SlotGame>("SLOT_SPIN", (request, machine) => machine.Spin(request.Player));
        reception.Operator.AddForPlayer("reels", "X X X X X (the next middle row: a to k, w)", (guest, words) =>
            Operator.Latest<SlotGame>(guest).NextStops = SlotRules.StopsFor(string.Concat(words)));
    }
}
