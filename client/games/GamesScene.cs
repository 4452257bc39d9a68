using client.lobby.rewards;

namespace client.games;

/// <summary>
/// What all games share: the menu over them, the register of the open ones with its overview, and the buy-in.
/// </summary>
public static class GamesScene
{
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new InGameMenu(),
        () => new MultiTable(),
        () => new MultiTableWindow(),
        () => new BuyInWindow(),
    ];

    /// <summary>What the shell asks of the games.</summary>
    public static void Register()
    {
        Screens.HasTables = () => MultiTable.instance is { EntryCount: > 0 };
        Screens.ShowTables = ShowTables;
        Screens.Cleanup = Cleanup;
    }

    // Nobody shall lose sight of a hand that is being played, nor of the question for chips.
    private static void ShowTables()
    {
        if (WindowManager.Instance is { IsInGame: false, CurrentWindow: not BuyInWindow }) WindowManager.Instance.ShowWindow(WindowID.MultiTable);
    }

    private static void Cleanup()
    {
        MultiTable.instance?.ClearGamesOnDisconnect();
        ChestPanel.instance?.EnableAutoShow();
        JackpotPanel.instance?.EnableAutoShow();
    }
}
