/*
 * Registers the commands for one family of machines, whose type and maker the caller supplies. A
 * player who already has a machine of the manager open gets that one back; New runs only when
 * there is none.
 */
namespace house.desks;

/// <summary>Gives each player who asks a machine of their own.</summary>
public static class MachineDesk
{
    public static void Open<TMachine>(
        Casino casino, Reception reception, IEnumerable<(string Name, string Manager)> games, Func<string, string, TMachine> make)
        where TMachine : Machine
    {
        reception.OnGame<TMachine>("GET_PARAMS", (request, machine) => request.Acknowledge(GameDesk.Joined(request, machine).Parameters));
        foreach (var (name, manager) in games)
            reception.On(manager, "CHOOSE_GAME_RANDOM", request =>
                Casino.Join(request.Guest, request.Guest.Games.Find(game => game.Manager == manager) ?? New(request, name), manager));

        // The limit on new games is checked before a machine is made; the machine's own objection
        // can only be asked of a finished one, and it is opened in the casino only if it has none.
        TMachine New(Request request, string name)
        {
            if (casino.ObjectionToNewGame(request.Guest) is { } reason) throw new Refusal(reason);
            var machine = make(request.Manager, name);
            return machine.Objection(request.Player) is { } objection
                ? throw objection
                : casino.Open(machine);
        }
    }
}
