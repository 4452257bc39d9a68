using core.models;

namespace client.games.poker.chat;

/// <summary>What happened at a table, hand after hand.</summary>
public sealed class TableHistoryWindow : Window
{
    private TableHistoryHandler? handler;

    public Label LogText = null!;
    public ScrollView Log = null!;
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
        handler.OnNewItem += _ => ShowLog();
        ShowLog();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        handler?.UnsubscribeFromGame();
        handler = null;
    }

    protected override void Build()
    {
        ID = WindowID.TableHistory;
        var text = LogText = Kit.Line("", 17);
        (text.Markup, text.Wrap, text.Align) = (true, true, Edge.TopLeft);
        text.LineSpacing = 26 / text.LineHeight;
        Compose(Kit.Sheet(Kit.Title("", 46).Key("game", "GAME_HISTORY"), Kit.Well(
            Log = Scroll(Column(0, text).Fill().Pad(20, 14, 20, 14)).Stretch(),
            NoEntry = Kit.EmptyNote(Kit.Line().Key("game", "LOG_EMPTY")))));
    }

    private void ShowLog()
    {
        LogText.ShowLog(handler!.GetHistory());
        NoEntry.Active = LogText.Text == "";
        Log.ShowEnd();
    }
}
