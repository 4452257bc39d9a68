using core.models.casino;

namespace house.games.videopoker;

/// <summary>What players ask of video-poker machines.</summary>
public static class VideoPokerDesk
{
    public static readonly (string Name, string Manager)[] Games =
        [.. VideoPokerVariant.All.Select(variant => (variant.Name, variant.Manager))];

    public static void Open(Casino casino, Reception reception)
    {
        MachineDesk.Open(casino, reception, Games, (manager, name) => new VideoPokerGame(casino, manager, name));
        reception.OnGame<VideoPokerGame>("SET_ROUND_BET_IDX", (request, machine) => machine.ChooseBet(request.Player, request.Integer(0)));
        reception.OnGame<VideoPokerGame>("HOLD_CARDS", (request, machine) => machine.Hold(request.Player, Positions(request)));
    }

    // Their count comes first.
    private static HashSet<int> Positions(Request request)
    {
        var positions = Enumerable.Range(1, request.Arguments.Count - 1).Select(request.Integer).ToHashSet();
        return positions.Count == request.Integer(0) ? positions : throw new Refusal("PARAM");
    }
}
