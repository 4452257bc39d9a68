using static client.social.rankings.LeaderboardListItem;

namespace client.social.rankings;

// The heading with the switch and the tabs, the captions, and the rows.
public sealed partial class LeaderboardWindow
{
    private const float CaptionsTop = 60, CaptionsHeight = 40;

    public TabSimple Tab = null!;
    public Toggle FriendsOnly = null!;
    public SortedHeader StatButtons = new();
    public Node BalanceButtons = null!, EmptyNote = null!;
    public Func<LeaderboardListItem> UserItem = static () => new();

    protected override void Build()
    {
        Tab = TabSimple.Of("leaderboards", "TAB_BALANCE", "TAB_STATS");
        FriendsOnly = Toggle(false, _ => OnFriendsOnlyChanged());
        BuildPage(WindowID.Leaderboards, "icons/trophy", Kit.Title("", 46).Key("leaderboards", "TITLE"),
            Row(28, Switch(FriendsOnly, "leaderboards", "FRIENDS_ONLY"), Tab),
            BuildCaptions(),
            BuildList(CaptionsTop + CaptionsHeight),
            EmptyNote = Note("leaderboards", "EMPTY"));
        Tab.OnTabSelect.Add(OnTabChange);
        StatButtons.OnSortedHeaderChange += HeaderOrderChanged;
        Scroller.RowChanged.Add(CellVisibilityChanged);
    }

    private Node BuildCaptions()
    {
        StatButtons.Built();
        foreach (var (index, key) in ((string[])["COL_STRENGTH", "COL_EFFICIENCY", "COL_HANDS", "COL_WIN_RATIO"]).Index())
            StatButtons.Compose(Statistics.Put(index + 2, SortCaption.Of("leaderboards", key), Edge.Right));
        var captions = Statistics.Put(Caption("COL_RANK"), Caption("COL_NAME")).Holding(
            BalanceButtons = Balances.Put(2, Caption("COL_BALANCE"), Edge.Right),
            StatButtons.Stretch().Show(false));
        captions.Rect.SetInset(Edge.Top, CaptionsTop, CaptionsHeight);
        return captions;

        static Label Caption(string key) => Kit.Note("", 15).Key("leaderboards", key);
    }

    private static void CellVisibilityChanged(Node row)
    {
        if (row.Active && row.Get<LeaderboardListItem>() is { } item)
            item.Avatar.SetAvatarUrl(item.AvatarURL);
    }
}
