using client.lobby.chooser;

namespace client.lobby;

/// <summary>The lobby's windows.</summary>
public static class LobbyScene
{
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new GameChooserWindow(),
    ];
}
