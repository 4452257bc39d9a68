using core.api;
using core.state;

namespace client.social.rankings;

/// <summary>The rankings by chips and at Hold'em, of everybody or of the player's friends.</summary>
public sealed partial class LeaderboardWindow : PlayerListWindow
{
    private static readonly string[] games = ["tpoker_holdem_nl", "tpoker_holdem_nl_jp"];
    private static readonly Order[] columns = [Order.Strength, Order.Efficiency, Order.HandsPlayer, Order.Winration];

    private readonly Subscriptions subscriptions = new();
    private List<Highscore> currentBalances = [];
    private List<GameHighscore> currentStats = [];
    private LeaderBoardType lastSelection;
    private bool setup;

    // An order's number sorts downwards, its negative upwards.
    private int orderIndex = 1, shownOrder = (int)Order.Strength;

    // The view that was asked for and hasn't come.
    private LeaderBoardType? awaited;

    public enum LeaderBoardType { GlobalBalance, FriendBalance, GlobalStats, FriendStats }

    /// <summary>The numbers are the server's.</summary>
    public enum Order { HandsPlayer = 1, Winration, Strength, Efficiency }

    private bool ShowsBalances => lastSelection is LeaderBoardType.GlobalBalance or LeaderBoardType.FriendBalance;

    public override bool IsComplete => !answer.IsWaiting;

    public override void OnActivated()
    {
        base.OnActivated();
        subscriptions.Add(GlobalCallbacks.GLOBAL_HIGHSCORE, OnGlobalBalance);
        subscriptions.Add(GlobalCallbacks.FRIEND_HIGHSCORE, OnFriendBalance);
        subscriptions.Add(GlobalCallbacks.GAME_HIGHSCORE, OnGlobalStats);
        subscriptions.Add(GlobalCallbacks.FRIEND_GAME_HIGHSCORE, OnFriendStats);
        // The answer went with the connection.
        if (awaited != null) ShowChosen();
    }

    public override void OnOpened()
    {
        setup = true;
        StatButtons.Reset();
        orderIndex = (int)Order.Strength;
        FriendsOnly.IsOn = false;
        Tab.SelectTab(0);
        setup = false;
        ShowGlobalBalance();
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    public override void OnPlayerGone()
    {
        currentBalances = [];
        currentStats = [];
        lastSelection = default;
        Scroller.Reload();
    }

    public override int GetNumberOfCells(RecyclingList list) => ShowsBalances ? currentBalances.Count : currentStats.Count;

    public override IHasNode GetCellView(RecyclingList list, int row)
    {
        var item = list.Take(UserItem).Named("UserItem" + row);
        if (ShowsBalances)
        {
            var entry = currentBalances[row];
            item.SetBalance(row + 1, entry.name, entry.avatar_url, entry.subscribed, entry.id, entry.rounds);
            return item;
        }
        var stats = currentStats[row];
        var rank = orderIndex > 0 ? row + 1 : currentStats.Count - row;
        item.SetStats(rank, stats.name, stats.avatar_url, stats.subscribed, stats.id,
            stats.strength, stats.efficiency, stats.rounds, stats.win_ratio);
        return item;
    }

    public void OnTabChange(int idx) => ShowChosen();

    public void OnFriendsOnlyChanged() => ShowChosen();

    public void HeaderOrderChanged(int idx, bool up)
    {
        var order = idx >= 0 && idx < columns.Length ? (int)columns[idx] : idx;
        orderIndex = up ? -order : order;
        if (!ShowsBalances) ShowChosen();
    }

    /// <summary>Sorts by an order's number; the same one again turns it round.</summary>
    [Given]
    public void SetOrderIndex(int value)
    {
        orderIndex = value == orderIndex ? -value : value;
        if (!ShowsBalances) ShowChosen();
    }

    public void OnGlobalBalance(Message? message) =>
        ShowBalances(LeaderBoardType.GlobalBalance,
            Merged<Highscore>(Global.global_higscore, Global.friend_higscore).OrderByDescending(entry => entry.rounds));

    public void OnFriendBalance(Message? message) => ShowBalances(LeaderBoardType.FriendBalance, Merged<Highscore>(Global.friend_higscore, []));

    public void OnGlobalStats(Message? message) => ShowStats(LeaderBoardType.GlobalStats,
        Merged<GameHighscore>(Global.game_highscore, Global.game_friend_highscore.Where(entry => !PlayerProfile.CheckCurrentUser(entry.Text("id")))));

    public void OnFriendStats(Message? message) => ShowStats(LeaderBoardType.FriendStats, Merged<GameHighscore>(Global.game_friend_highscore, []));

    private void ShowChosen()
    {
        if (setup) return;
        Action show = (Tab.SelectedTabIndex, FriendsOnly.IsOn) switch
        {
            (0, false) => ShowGlobalBalance,
            (0, true) => ShowFriendBalance,
            (_, false) => ShowGlobalStats,
            (_, true) => ShowFriendStats,
        };
        show();
    }

    // The friends are asked for first: a global view takes them in.
    private void ShowGlobalBalance()
    {
        Requests.Send(MethodName.GetFriendBalanceHighscore);
        Await(LeaderBoardType.GlobalBalance, MethodName.GetGlobalBalanceHighscore);
    }

    private void ShowFriendBalance() => Await(LeaderBoardType.FriendBalance, MethodName.GetFriendBalanceHighscore);

    private void ShowGlobalStats()
    {
        Requests.Send(MethodName.GetFriendGameHighscore, [.. games]);
        Await(LeaderBoardType.GlobalStats, MethodName.GetGlobalGameHighscore, [Math.Abs(orderIndex), .. games]);
    }

    private void ShowFriendStats() => Await(LeaderBoardType.FriendStats, MethodName.GetFriendGameHighscore, [.. games]);

    private void Await(LeaderBoardType view, MethodName question, object?[]? parameters = null)
    {
        awaited = view;
        answer.Begin();
        // Whoever has gone on to another view waits for that one.
        var isWanted = false;
        Requests.Ask(question, parameters, words: _ => isWanted && IsLive ? null : "", onRefusal: _ =>
        {
            isWanted = awaited == view;
            if (!isWanted) return;
            answer.End();
            // What went with the connection is asked again when that has returned.
            if (ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle) PutBack();
        });
    }

    // Nothing new has come: switch, tab and order name the rows that are still there.
    private void PutBack()
    {
        awaited = lastSelection;
        setup = true;
        FriendsOnly.IsOn = lastSelection is LeaderBoardType.FriendBalance or LeaderBoardType.FriendStats;
        Tab.SelectTab(ShowsBalances ? 0 : 1);
        StatButtons.SelectTabAndOrder(columns.IndexOf((Order)Math.Abs(shownOrder)), shownOrder < 0);
        setup = false;
    }

    private void ShowBalances(LeaderBoardType view, IEnumerable<Highscore> entries)
    {
        if (IsOnTheWayToAnother(view)) return;
        currentBalances = [.. entries];
        ShowRows(view);
    }

    private void ShowStats(LeaderBoardType view, IEnumerable<GameHighscore> entries)
    {
        if (IsOnTheWayToAnother(view)) return;
        currentStats = [.. orderIndex > 0 ? entries.OrderByDescending(SortKey) : entries.OrderBy(SortKey)];
        ShowRows(view);
    }

    private bool IsOnTheWayToAnother(LeaderBoardType view) => awaited is { } next && next != view;

    private void ShowRows(LeaderBoardType view)
    {
        answer.End();
        awaited = null;
        lastSelection = view;
        shownOrder = orderIndex;
        BalanceButtons.Show(ShowsBalances);
        StatButtons.Show(!ShowsBalances);
        Scroller.Reload();
        EmptyNote.Show(Scroller.RowCount == 0);
    }

    private double SortKey(GameHighscore entry) => (Order)Math.Abs(orderIndex) switch
    {
        Order.Winration => entry.win_ratio,
        Order.Strength => entry.strength,
        Order.Efficiency => entry.efficiency,
        _ => entry.rounds,
    };

    private static IEnumerable<T> Merged<T>(List<Record> first, IEnumerable<Record> second) where T : Highscore, new() =>
        QuorraObj.GetArray<T>(first.Concat(second)).DistinctBy(entry => entry.id);
}
