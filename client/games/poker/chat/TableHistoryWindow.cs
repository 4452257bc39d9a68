using core.models;

namespace client.games.poker.chat;

/// <summary>What happened at a table, hand after hand.</summary>
public sealed class TableHistoryWindow : Window, IListSource
{
    private TableHistoryHandler? handler;
    private string[] lines = [];

    public TableLogLine Line = new();
    public RecyclingList Log = null!;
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

    int IListSource.GetNumberOfCells(RecyclingList list) => lines.Length;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => TableLogLine.HeightOf(lines[row]);

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(Line);
        view.Put(lines[row]);
        return view;
    }

    protected override void Build()
    {
        ID = WindowID.TableHistory;
        HeaderSettings.Icon = "icons/log";
        Compose(Kit.Sheet(Kit.Title("", 46).Key("game", "GAME_HISTORY"), Kit.Well(
            Log = List(this).Stretch(0, 10, 0, 10),
            NoEntry = Kit.EmptyNote(Kit.Line().Key("game", "LOG_EMPTY")),
            Line.Show(false))));
    }

    private void ShowLog()
    {
        lines = handler!.GetHistory().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        NoEntry.Active = lines.Length == 0;
        Log.Reload(keepPlace: true);
        Log.ShowEnd();
    }
}
