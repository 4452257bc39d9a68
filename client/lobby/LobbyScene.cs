using client.lobby.chooser;
using client.lobby.rewards;
using client.lobby.tables;

namespace client.lobby;

/// <summary>The lobby's windows.</summary>
public static class LobbyScene
{
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new GameChooserWindow(),
        () => new ChestPanel(),
        () => new JackpotPanel(),
        () => new BonusPopup(),
        () => new PokerLobbyWindow(),
        () => new PokerFilterWindow(),
        () => new PokerCreateTableWindow(),
        () => new PokerInfoWindow(),
        () => new PokerPlayersWindow(),
    ];
}
