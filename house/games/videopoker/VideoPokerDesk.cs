using core.state;

namespace house.games.videopoker;

/// <summary>What players ask of video-poker machines.</summary>
public static class VideoPokerDesk
{
    public static readonly (string Name, string Manager)[] Games =
    [
        ("Jacks or Better", GameManager.VIDEOPOKER_JACKSORBETTER),
        ("Tens or Better", GameManager.VIDEOPOKER_TENSORBETTER),
        ("Deuces Wild", GameManager.VIDEOPOKER_DEUCESWILD),
        ("Joker Wild", GameManager.VIDEOPOKER_JOKERWILD),
        ("Double Bonus", GameManager.VIDEOPOKER_DOUBLEBONUS),
        ("All American", GameManager.VIDEOPOKER_ALLAMERICAN),
    ];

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
