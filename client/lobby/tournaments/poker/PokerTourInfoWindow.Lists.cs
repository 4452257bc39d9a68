using core.tours;

namespace client.lobby.tournaments.poker;

// The other tabs: players, tables, blinds and prizes. A list begins at its top, and
// keeps its place while it follows the server.
public sealed partial class PokerTourInfoWindow
{
    private static readonly Columns betColumns = new(0.04f, 0.3f, 0.65f), prizeColumns = new(0.04f, 0.2f);

    private PlayerListItemObj[] playerList = [];
    private TableItemObj[] tablesList = [];

    public void ViewPlayers()
    {
        if (ShowPanel(PlayersPanel)) PlayerScroller.ScrollPosition = 0;
        RefreshPlayers();
    }

    public void ViewTables()
    {
        if (ShowPanel(TablesPanel)) TableScroller.ScrollPosition = 0;
        RefreshTables();
    }

    public void ViewBet()
    {
        ShowPanel(BetStructurePanel);
        RefreshBetStructure();
    }

    public void ViewPrize()
    {
        ShowPanel(PrizeStructurePanel);
        RefreshPrizeStructure();
    }

    /// <summary>
    /// Shows the players of the record that the window holds; the lists may have
    /// dropped the tournament since.
    /// </summary>
    public void RefreshPlayers()
    {
        playerList = QuorraObj.GetArray<PlayerListItemObj>(HoldemTourList.getListItemPlayers((Record)data.quorraThis!));
        var any = playerList.Length > 0;
        PlayersHeaderPlaying.Show(any && data.state is HoldemTourState.PLAYING or HoldemTourState.COMPLETED);
        PlayersHeaderWaiting.Show(any && data.state is HoldemTourState.REGISTERING or HoldemTourState.ANNOUNCED);
        // Where chips stood while it ran, a finished tournament says when each player went.
        PlayersHeaderPlaying.Children[1].Key("lobby", data.state == HoldemTourState.COMPLETED ? "COL_END" : "COL_CHIPS");
        NoPlayersText.Show(!any);
        PlayerScroller.Follow(playerList.Length);
        foreach (var row in PlayerScroller.Visible) PlayerListHandler.OnPlayerVisibilityChanged(row);
    }

    public void RefreshTables()
    {
        tablesList = data.tables ?? [];
        foreach (var table in tablesList) table.manager = data.iname;
        TableScroller.Follow(tablesList.Length);
    }

    public void RefreshBetStructure()
    {
        BetStructureListContainer.DestroyChildren();
        foreach (var (index, level) in (data.bet_levels ?? []).Index())
        {
            var current = data.state == HoldemTourState.PLAYING && index + 1 == data.bet_level;
            BetStructureListContainer.Holding(Picture(current ? "row-selected" : "row-rest",
                betColumns.Put(0, Kit.Amount(TourTexts.Rank(index + 1)).In(Look.Ivory).Named("LevelText")),
                betColumns.Put(1, Kit.Amount(level.sblind.MoneyFormat() + "/" + level.bblind.MoneyFormat()).Named("BlindText")),
                betColumns.Put(2, Kit.Amount(level.ante.MoneyFormat()).In(Look.Ivory).Named("AnteText"))).Size(0, 52));
            if (level.break_secs > 0)
                BetStructureListContainer.Holding(Kit.Well(Kit.Note(Break(level.break_secs), 16).Named("BreakText")).Size(0, 40));
        }
    }

    public void RefreshPrizeStructure()
    {
        PrizeStructureListContainer.DestroyChildren();
        foreach (var (index, payout) in (data.payout_items ?? []).Index())
        {
            var prize = TourTexts.Prize(payout);
            var prizes = Row(16,
                Kit.Amount(prize).Named("PrizeLabel").Show(prize != ""),
                Button("", () => Show(payout.satellite_iname)).Icon("icons/trophy").Key("game", "TOUR_SATELLITE_LINK")
                    .Named("TourDetailButton").Show(payout.satellite_iname != ""));
            PrizeStructureListContainer.Holding(Picture("row-rest",
                prizeColumns.Put(0, Kit.Amount(TourTexts.Rank(index + 1), 34).In(Look.Ivory).Named("RankText")),
                prizeColumns.Put(1, prizes.Named("Prizes"))).Size(0, 74));
        }
    }

    private static string Break(int seconds) => seconds switch
    {
        < 60 => TourTexts.Counted("SECONDS_BREAK", seconds),
        < 120 => TourTexts.Counted("MINUTES_BREAK", 1),
        _ => TourTexts.Counted("MINUTE_BREAK", seconds / 60),
    };

    private sealed class PlayerListHandler(PokerTourInfoWindow parent) : IListSource
    {
        public static void OnPlayerVisibilityChanged(Node view)
        {
            if (view.Active) view.Get<TourInfoPlayerListItem>()!.LoadAvatar();
        }

        public int GetNumberOfCells(RecyclingList list) => parent.playerList.Length;

        public float GetCellViewSize(RecyclingList list, int row) => PlayerRow.Height - TourParts.RowGap;

        public IHasNode GetCellView(RecyclingList list, int row)
        {
            var view = list.Take(parent.PlayerListItem);
            var player = parent.playerList[row];
            var prize = parent.data.payout_items?.ElementAtOrDefault(row);
            if (parent.data.state == HoldemTourState.PLAYING)
                view.Setup(row + 1, player, prize, player.chips);
            else if (parent.data.state == HoldemTourState.COMPLETED) view.Setup(row + 1, player, prize, 0);
            else view.SetupSimple(player);
            return view;
        }
    }

    private sealed class TableListHander(PokerTourInfoWindow parent) : IListSource
    {
        public int GetNumberOfCells(RecyclingList list) => parent.tablesList.Length;

        public float GetCellViewSize(RecyclingList list, int row) =>
            TourInfoTableListItem.Height - TourParts.RowGap;

        public IHasNode GetCellView(RecyclingList list, int row)
        {
            var view = list.Take(parent.TableListItem);
            view.Setup(parent.tablesList[row]);
            return view;
        }
    }
}
