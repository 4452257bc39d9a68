namespace client.games.poker;

/// <summary>The windows around a poker table.</summary>
public static class PokerScene
{
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new PokerGameWindow(),
        () => new TableChatWindow(),
        () => new TableHistoryWindow(),
        () => new BackgroundChooserWindow(),
    ];

    /// <summary>What the shell asks of the poker table.</summary>
    public static void Register() =>
        Screens.RedrawTable = () => (WindowManager.instance?.CurrentWindow as PokerGameWindow)?.ReRenderState();
}
