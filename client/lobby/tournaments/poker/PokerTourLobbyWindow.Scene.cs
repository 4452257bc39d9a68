namespace client.lobby.tournaments.poker;

// A heading with the buttons of the selected tournament, the captions that sort, and the rows below them.
public sealed partial class PokerTourLobbyWindow
{
    public Label Title = null!, Hint = null!;
    public Button DetailsButton = null!;
    public RegistrationButtons Registration = new();
    public Node EmptyState = null!, FullState = null!;
    public SortedHeader HeaderSitngo = null!, HeaderScheduled = null!;
    public RecyclingList Scroller = null!;
    public Func<PokerTourListItem> ListItemScheduled = static () => new() { Scheduled = true }, ListItemSitngo = static () => new();

    protected override void Build()
    {
        ID = WindowID.PokerTourLobby;
        HeaderSettings = TourParts.Header();
        Compose(Box(
            Title = Kit.Title("", 46).At(Edge.TopLeft, 32, 87),
            EmptyState = TourParts.NoTournaments(),
            FullState = Box(
                Hint = Kit.Note("", 16).Key("lobby", "CHOOSE_TOURNAMENT").At(Edge.TopRight, 32, 100),
                DetailsButton = Button("", ShowDetails).Icon("icons/info").Key("lobby", "BTN_DETAILS").At(Edge.TopRight, 242, 86),
                Registration.Built().Size(200, 48).At(Edge.TopRight, 32, 86),
                Box(
                    HeaderSitngo = PokerTourListItem.Header(false),
                    HeaderScheduled = PokerTourListItem.Header(true),
                    Scroller = TourParts.Rows(this)).Stretch(32, 144, 32, 8),
                new EndFade(Scroller))));
        HeaderSitngo.OnSortedHeaderChange += ChangeSortOrder;
        HeaderScheduled.OnSortedHeaderChange += ChangeSortOrder;
    }

    private static void ShowDetails() => PokerTourInfoWindow.Show(selectedItemIname);
}
