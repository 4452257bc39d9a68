namespace client.lobby.tables;

// A heading with its buttons, the captions, and the rows below them.
public sealed partial class PokerLobbyWindow
{
    public Label Title = null!;
    public Button FiltersButton = null!, CreateTableButton = null!, ChooseRandomButton = null!;
    public Node NoItems = null!;
    public RecyclingList Scroller = null!;
    public Func<PokerLobbyListItem> ListItem = static () => new();

    protected override void Build()
    {
        ID = WindowID.PokerLobby;
        HeaderSettings.Icon = "icons/spade";
        HeaderSettings.IsMenuButtonVisible = true;
        var captions = PokerLobbyListItem.Captions().Stretch(32, 0, 52, 0);
        captions.Rect.SetInset(Edge.Top, 149, 20);
        Compose(
            Title = Kit.Title("", 46).At(Edge.TopLeft, 32, 87),
            Row(10,
                FiltersButton = Button("").Icon("icons/filter").Opens(WindowID.PokerFilter).Key("lobby", "BTN_FILTERS"),
                CreateTableButton = Button("", CreateTable).Icon("icons/plus").Key("lobby", "BTN_CREATE_TABLE"),
                ChooseRandomButton = Kit.BrassButton("", ChooseRandom).Icon("icons/dice").Key("lobby", "BTN_RANDOM")).Size(0, 48)
                    .At(Edge.TopRight, 32, 86),
            captions,
            Scroller = List(this, RowGap).Stretch(32, 178, 28, 8),
            new EndFade(Scroller),
            NoItems = Kit.EmptyPlate(Kit.Line("", 18).Wrap(460).Align(Edge.Centre).Key("lobby", "NO_TABLES")));
        // The bar stands beside the rows.
        Scroller.Viewport!.Stretch(0, 0, 24, 0);
        NoItems.Show(false);
    }
}
