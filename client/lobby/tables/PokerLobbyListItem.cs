using core.models.lobby;
using core.models.players;
using core.state;

namespace client.lobby.tables;

/// <summary>A table in the lobby's list, with the ways to its players, its details and to a seat.</summary>
public sealed class PokerLobbyListItem : ListRow
{
    private const float WidestBlinds = 140, BlindsSize = 34, NameSize = 18, LeastName = 60, MarkGap = 12;

    // Blinds, name and marks, seats, buttons.
    private static readonly Columns columns = new(22, 176, -552, -322);

    private GameListItemHoldem data = new();
    private bool is_private;

    public Label NameLabel = null!, StakesLabel = null!, SeatsLabel = null!;
    public Node LockImage = null!, FriendsImage = null!, VIPImage = null!, SittingImage = null!, Marks = null!;
    public SeatPips Pips = new();
    public Button PlayersButton = null!, InfoButton = null!, JoinButton = null!;

    public static Node Captions() =>
        columns.Put(((string[])["COL_BLINDS", "COL_TABLE", "COL_SEATS_TAKEN"]).Select(key => Kit.Note().Key("lobby", key)));

    public void Setup(GameListItemHoldem row)
    {
        data = row;
        var privacy = row.privacy_level?.ToUpperInvariant();
        is_private = privacy == "PRIVATE";
        var sitting = MultiTable.instance?.IsValidGame(row.iname ?? "") == true;

        NameLabel.Text = row.ename_l ?? "";
        NameLabel.Color = Look.Legible(ExtensionMethods.FromHex(row.colorToHex(row.getColor())));
        StakesLabel.Text = row.stakes ?? "";
        StakesLabel.Color = row.full ? Look.Haze : Look.Ivory;
        StakesLabel.FitInto(WidestBlinds, BlindsSize);
        SeatsLabel.Text = row.seats ?? "";
        Pips.Put(row.plys_n, row.max_plys_n);
        LockImage.Show(is_private);
        FriendsImage.Show(privacy == "FRIENDS_ONLY");
        VIPImage.Show(privacy == "SUBSCRIBERS_ONLY");
        SittingImage.Show(sitting && GameManager.getGameCoreByIname(row.iname!) is { self_sitting_here: true });
        Chosen = sitting;
        JoinButton.Look = sitting ? "brass" : "slate";
        PlayersButton.Interactable = row.plys_n > 0;
        JoinButton.Text!.Text = Localized.Get("lobby", "JOIN");
        MakeRoom();
    }

    protected override void Build()
    {
        base.Build();
        Compose(
            columns.Put(0, Box(StakesLabel = Kit.Amount("", BlindsSize).At(Edge.Left, 0, -3))),
            columns.Put(1, Row(MarkGap,
                NameLabel = Kit.Strong("", NameSize),
                Marks = Row(MarkGap,
                    LockImage = Mark("icons/lock", "PRIVATE"),
                    FriendsImage = Mark("icons/friends", "FRIENDS_ONLY"),
                    VIPImage = Mark("icons/key", "SUBSCRIBERS_ONLY"),
                    SittingImage = Mark("icons/seat", "SITTING_HERE")).Loose())),
            columns.Put(2, Row(12, SeatsLabel = Kit.Amount("").In(Look.Ivory).Align(Edge.Left).Lowered().Size(52, 0), Pips)),
            Row(8,
                PlayersButton = IconButton("icons/friends", ShowPlayers),
                InfoButton = IconButton("icons/info", ShowInfo),
                JoinButton = Button("", Join).Size(146, 48)).Size(0, 48).At(Edge.Right, 14));
    }

    protected override void OnResized() => MakeRoom();

    private static Node Mark(string icon, string key) =>
        Row(6, Picture(icon).In(Look.Brass).Size(20, 20), Kit.Note().Named("Text").Key("lobby", key)).Loose();

    // On narrow screens the marks lose their words first, then the name shrinks.
    private void MakeRoom()
    {
        var room = Marks.Parent!.Rect.Width;
        if (room <= 0) return;
        NameLabel.Size = NameSize;
        ShowWords(true);
        if (NameLabel.Wish.X + MarksWidth() > room) ShowWords(false);
        NameLabel.FitInto(MathF.Max(LeastName, room - MarksWidth()), NameSize);
    }

    private void ShowWords(bool on)
    {
        foreach (var mark in Marks.Children) mark.Child<Label>("Text").Show(on);
    }

    private float MarksWidth()
    {
        var width = 0f;
        foreach (var mark in Marks.Children)
            if (mark.Active) width += MarkGap + 20 + (mark.Child<Label>("Text") is { Node.Active: true } text ? 6 + text.Wish.X : 0);
        return width;
    }

    private void ShowPlayers() => PokerPlayersWindow.Show(PokerLobbyWindow.manager, data.iname ?? "");

    private void ShowInfo()
    {
        (PokerInfoWindow.manager, PokerInfoWindow.iname) = (PokerLobbyWindow.manager, data.iname ?? "");
        WindowManager.Instance.ShowWindow(WindowID.PokerInfo);
    }

    private void Join()
    {
        var iname = data.iname ?? "";
        if (is_private && data.creator_id != Player.self.id && !MultiTable.Instance.IsValidGame(iname))
            MultiTable.Instance.AskForPassword(iname);
        else MultiTable.Instance.JoinGameByIname(iname, by: JoinButton);
    }
}
