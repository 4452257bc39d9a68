namespace client.games.poker;

/// <summary>The windows around a poker table, and the register of all open games.</summary>
public static class PokerScene
{
    public static readonly Func<IHasNode>[] Parts =
    [
        () => new MultiTable(),
        () => new MultiTableWindow(),
        () => new PokerGameWindow(),
        () => new BuyInWindow(),
        () => new TableChatWindow(),
        () => new TableHistoryWindow(),
        () => new BackgroundChooserWindow(),
    ];
}
