using core.models;

namespace client.games.poker.chat;

/// <summary>What happened at a table, hand after hand.</summary>
public sealed class TableHistoryWindow : Window
{
    private TableHistoryHandler? handler;

    public LogLines Lines = new();
    public Node NoEntry = null!;

    /// <summary>The table whose log is shown.</summary>
    public static GameCore? Game { get; set; }

    public static void ShowTableHistory(GameCore game)
    {
        Game = game;
        WindowManager.Instance.ShowWindow(WindowID.TableHistory);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        handler?.UnsubscribeFromGame();
        handler = new TableHistoryHandler();
        handler.SubscribeToGame(Game);
        handler.OnNewItem += _ => Lines.Log.Follow(ShowLog);
        ShowLog();
    }

    public override void OnOpened() => Lines.Log.ShowEnd();

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        handler?.UnsubscribeFromGame();
        handler = null;
    }

    protected override void Build()
    {
        ID = WindowID.TableHistory;
        HeaderSettings.Icon = "icons/log";
        Compose(Kit.Sheet(Kit.Title("", 46).Key("game", "GAME_HISTORY"),
            Box(Lines.Stretch(), NoEntry = Kit.EmptyNote(Kit.Line().Key("game", "LOG_EMPTY")))));
    }

    private void ShowLog()
    {
        Lines.ShowLines(handler!.GetHistory(), keepPlace: true);
        NoEntry.Active = Lines.IsEmpty;
    }
}
