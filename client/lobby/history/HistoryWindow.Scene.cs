namespace client.lobby.history;

// A list under its heading and captions, or a sheet with one round.
public sealed partial class HistoryWindow : IListSource
{
    private const float Side = 32, BarRoom = 20;

    public Func<HistoryListItem> ListItem = static () => new();
    public RecyclingList? Scroller;
    public Node ListObject = null!, EmptyObject = null!;
    public Label Title = null!;
    public RoundText? DataText;
    public RoundCards? Cards;

    int IListSource.GetNumberOfCells(RecyclingList list) => rows.Count;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => HistoryListItem.Height;

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(ListItem).Named("Item" + row);
        view.Setup(rows[row].Cells, Screen.Units.X - 2 * Side - BarRoom, rows[row].Open);
        return view;
    }

    protected override void Build()
    {
        HeaderSettings.Icon = "icons/clock";
        HeaderSettings.IsMenuButtonVisible = true;
        switch (type)
        {
            case HistoryWindowType.LoginSessions:
                BuildList(WindowID.History, "LOGIN_SESSIONS", HistoryColumns.Visits);
                break;
            case HistoryWindowType.GameSessions:
                BuildList(WindowID.HistoryGameSessions, "GAME_SESSIONS", HistoryColumns.Games);
                break;
            case HistoryWindowType.Rounds:
                BuildList(WindowID.HistoryRounds, "GAME_ROUNDS", HistoryColumns.Rounds);
                break;
            default:
                BuildText();
                break;
        }
    }

    private static Node Note(string key) =>
        Kit.EmptyPlate(Kit.Line("", 18).Wrap(460).Align(Edge.Centre).Key("history", key));

    private void BuildList(WindowID id, string title, string[] columns)
    {
        ID = id;
        var captions = Box(HistoryListItem.InLine(columns.Select(key => Kit.Note().Key("history", key))));
        captions.Stretch(Side, 0, Side + BarRoom, 0).Rect.SetInset(Edge.Top, 149, 20);
        Scroller = List(this, 6).Stretch(Side, 178, Side - 4, 8);
        Scroller.Viewport!.Stretch(0, 0, BarRoom + 4, 0);
        Compose(
            Title = Kit.Title("", 46).Key("history", title).At(Edge.TopLeft, Side, 87),
            ListObject = Box(captions, Scroller),
            new EndFade(Scroller),
            EmptyObject = Note(type == HistoryWindowType.GameSessions ? "NO_GAMES" : "EMPTY"));
    }

    private void BuildText()
    {
        ID = WindowID.HistoryRoundData;
        ListObject = Tray.Beside(Cards = new RoundCards(), DataText = new RoundText());
        Compose(Kit.Sheet(Title = Kit.Title("", 46).Key("history", "GAME_ROUND"), Box(ListObject, EmptyObject = Note("NO_TEXT")), Tray.SheetWidth));
    }

    private void ShowNothing()
    {
        ListObject.Show(false);
        EmptyObject.Show(false);
    }

    // A list that grows while it is read keeps its place.
    private void ShowRows()
    {
        var wasShown = ListObject.Active;
        ListObject.Show(rows.Count > 0);
        EmptyObject.Show(rows.Count == 0);
        Scroller!.Reload(keepPlace: wasShown);
    }

    private void ShowRound(string data)
    {
        var text = RoundDataFormatter.GetGameFormat(data);
        ListObject.Show(text != "");
        EmptyObject.Show(text == "");
        if (text == "") return;
        DataText!.Put(text);
        Cards!.Put(Record.Parse(data));
    }
}
