using client.social;
using core.models.lobby;

namespace client.lobby.tables;

/// <summary>Who sits at a table: followed live, or as a fixed list that somebody gives.</summary>
public sealed class PokerPlayersWindow : TableDetailWindow
{
    private const float RowHeight = 100;

    private static string manager = "", iname = "";

    // With these there is no table to ask about.
    private static PlayerItemObj[]? players;

    protected override string Table => iname;

    /// <summary>The players of a cash table.</summary>
    public static void Show(string manager, string iname)
    {
        (PokerPlayersWindow.manager, PokerPlayersWindow.iname, players) = (manager, iname, null);
        WindowManager.Instance.ShowWindow(WindowID.PokerPlayers);
    }

    /// <summary>These players, such as those at a tournament's table.</summary>
    public static void Show(PlayerItemObj[] players)
    {
        PokerPlayersWindow.players = players;
        WindowManager.Instance.ShowWindow(WindowID.PokerPlayers);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        if (players == null) Follow();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        // What was asked of the server stays: the list's next question takes its place.
        StopFollowing();
    }

    protected override void Tell(GameListItemHoldem row, ExtInfo info)
    {
        foreach (var player in info.players ?? [])
            Add(player.name, player.avatar_url, player.id, player.chips.WholeChips(), player.subscribed);
    }

    /// <summary>Draws the fixed list.</summary>
    public void DisplayPlayerList()
    {
        foreach (var player in players ?? [])
            Add(player.name, player.avatar_url, player.id, player.chips.MoneyFormat(), false);
        DataReady();
    }

    protected override void StartDataRequest()
    {
        Clear();
        if (players != null) DisplayPlayerList();
        else Requests.Api.subscribeInfo(manager, iname);
    }

    protected override void Build()
    {
        ID = WindowID.PokerPlayers;
        (HeaderSettings.Icon, HeaderSettings.IsMenuButtonVisible) = ("icons/friends", true);
        ListContent = Column(6).Fill().Align(Edge.Top);
        // The bar stands in the margin.
        var list = Scroll(ListContent).Stretch(0, 0, -20, 0);
        list.Viewport!.Stretch(0, 0, 20, 0);
        Compose(Kit.Sheet(Kit.Title("", 46).Key("lobby", "PLAYERS_TITLE"), Box(list)));
    }

    private void Add(string name, string picture, string id, string chips, bool vip)
    {
        var row = new UserListItem().Built();
        row.Setup(name, picture, id, chips, vip);
        row.ButtonContainer.Show(false);
        row.InfoLabel.Font(FontName.Amount).In(Look.Brass).Size = 21;
        ListContent.Holding(row.Size(0, RowHeight));
    }
}
