using core.api;
using core.models.players;
using core.state.alerts;

namespace client.social.friends;

/// <summary>Who would like to be the player's friend, and below them the friends, with a filter by name.</summary>
public sealed partial class MenuFriendsWindow : PlayerListWindow
{
    private readonly Subscriptions whileShown = new(), always = new();
    private readonly List<PlayerProfile> friendListAll = [];
    private readonly List<FriendRequest> requestListAll = [];

    // Those that pass the filter, by their names.
    private List<PlayerProfile> friendListVisible = [];
    private List<FriendRequest> requestListVisible = [];
    private List<Place> places = [];
    private bool isKept;

    public Node TopPanel = null!, FriendsPanelInternal = null!, NoFriendsPanel = null!, NoResultsPanel = null!, NobodyHerePanel = null!;
    public Toggle OnlineUsersOnly = null!;
    public TextInput SearchField = null!;
    public Func<UserListItem> UserItem = static () => new();
    public Func<Node> Gap = static () => Box();

    // Rows and buttons keep their places while the pointer is among them: the next click is meant for what was there.
    private bool IsPointerAtWork => FriendsPanelInternal.ActiveInScene
        && Scroller.Viewport!.Rect.Covers(Pointer.Position) && Scroller.Content!.Rect.Covers(Pointer.Position);

    public override void OnActivated()
    {
        base.OnActivated();
        places.Clear();
        OfferInvitations();
        InitalizeLists();
        whileShown.Add(PlayerCallbacks.FRIEND_REQUEST_ADDED, OnFriendRequest);
        whileShown.Add(PlayerCallbacks.FRIEND_REQUEST_CANCELED, OnRequestCancelled);
        whileShown.Add(NotificationType.FRIEND_ADDED, OnFriendAdded);
        whileShown.Add(NotificationType.FRIENDSHIP_REJECTED, OnFriendRejected);
        whileShown.Add(NotificationType.FRIEND_DELETED, OnFriendDeleted);
        whileShown.Add(NotificationType.FRIEND_LOGGED_IN, OnPresence);
        whileShown.Add(NotificationType.FRIEND_LOGGED_OUT, OnPresence);
        whileShown.Add(PlayerCallbacks.FRIENDS_REFRESH, OnListsReloaded);
        whileShown.Add(PlayerCallbacks.FRIENDS_REQUESTS_REFRESH, OnListsReloaded);
    }

    /// <summary>Nobody announces a friend's new key or picture: the list tells them.</summary>
    public override void OnOpened() => Requests.Send(MethodName.ListFriends);

    public override void OnPlayerGone()
    {
        SearchField.SetSilently("");
        OnlineUsersOnly.SetSilently(false);
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        whileShown.Clear();
        friendListAll.Clear();
        requestListAll.Clear();
    }

    public override int GetNumberOfCells(RecyclingList list) => places.Count;

    public override IHasNode GetCellView(RecyclingList list, int row)
    {
        var place = places[row];
        var request = requestListAll.Find(request => request.id == place.Id);
        var friend = friendListAll.Find(friend => friend.id == place.Id);
        if (request == null && friend == null) return list.Take(Gap);
        var item = list.Take(UserItem);
        item.Named((request != null ? "Request" : "UserItem") + row);
        item.KeepsAnswer = request == null && place.IsRequest;
        if (request != null) item.Setup(request, "");
        else item.Setup(Latest(friend!), "");
        item.OnRequestAccepted = request != null ? OnFriendAccepted : null;
        item.OnRequestDismissed = request != null ? OnFriendDismissed : null;
        item.OnFriendDeleted = OnFriendDeleted;
        return item;
    }

    public void OnSearchModified(string text) => OrderList(keepPlace: false);

    public void OnOnlineChanged(bool value) => OrderList(keepPlace: false);

    public void OnFriendRequests(Message message) =>
        NotificationManager.Instance.SetNotificationBadge(PlayerProfile.CountFriendRequests(), WindowManager.MenuItems.Friends);

    /// <summary>After a lost connection the lists come anew, later than the window.</summary>
    public void OnListsReloaded(Message message) => InitalizeLists();

    public void OnPresence(Message message)
    {
        if (OnlineUsersOnly.IsOn) OrderList();
    }

    [Given] public void OnChipsSent(Message message) { }

    [Given] public void OnRequestsUpdate(Message message) => Log.Plain("OnRequestsUpdate " + Values.Text(message.data));

    public void OnFriendRequest(Message message)
    {
        var request = new FriendRequest(((Record)message.data!)["request"]);
        if (request.initiated_by_me || requestListAll.Exists(known => known.id == request.id)) return;
        requestListAll.Add(request);
        OrderList();
    }

    public void OnFriendAdded(Message message)
    {
        var friend = new PlayerProfile(message.data);
        RemoveRequest(friend.id);
        if (friend.name == "") ProfileRequests.Get(friend.id, AddFriend);
        else AddFriend(friend);
    }

    /// <summary>A request's own row has heard that it was accepted.</summary>
    public void OnFriendAccepted(Message message)
    {
        RemoveRequest(message.PlayerId());
        AddFriend(new PlayerProfile(Player.getProfile(message.PlayerId())));
    }

    public void OnRequestCancelled(Message message) => OnFriendDismissed(message);

    public void OnFriendRejected(Message message) => OnFriendDismissed(message);

    /// <summary>A request was declined or taken back, by either side.</summary>
    public void OnFriendDismissed(Message message)
    {
        RemoveRequest(message.PlayerId());
        OrderList();
    }

    public void OnFriendDeleted(Message message)
    {
        if (friendListAll.RemoveAll(friend => friend.id == message.PlayerId()) > 0) OrderList();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        always.Add(PlayerCallbacks.FRIENDS_REQUESTS_REFRESH, OnFriendRequests);
    }

    protected override void OnDestroyed() => always.Clear();

    protected override void OnFrame()
    {
        if (isKept && !IsPointerAtWork) OrderList();
    }

    protected override void Build()
    {
        TopPanel = Row(24,
            SearchField = Input().Key("users", "FIELD_FILTER").Size(320, 50),
            Switch(OnlineUsersOnly = Toggle(false, OnOnlineChanged), "users", "ONLINE_ONLY")).Size(0, 50).At(Edge.TopLeft, 0, 68);
        SearchField.Changed.Add(OnSearchModified);
        BuildPage(WindowID.MenuFriends, "icons/friends", Kit.Title("", 46).Key("users", "TITLE"), BuildInvitations(),
            TopPanel,
            FriendsPanelInternal = Box(BuildList(134)),
            NoFriendsPanel = Note("users", "NO_FRIENDS",
                Kit.BrassButton("…").Icon("icons/search").Opens(WindowID.SearchPlayer).Key("users", "SEARCH_TITLE")),
            NoResultsPanel = Note("users", "NO_RESULTS"),
            NobodyHerePanel = Note("users", "NO_FRIENDS_ONLINE"));
    }

    private void InitalizeLists()
    {
        friendListAll.Clear();
        requestListAll.Clear();
        friendListAll.AddRange(Player.getFriends().Select(friend => new PlayerProfile(friend)).DistinctBy(friend => friend.id));
        requestListAll.AddRange(Player.friend_requests.Where(request => !request.initiated_by_me).Select(request => new FriendRequest(request)));
        OrderList();
    }

    private void OrderList(bool keepPlace = true)
    {
        SetupLists(keepPlace && IsPointerAtWork);
        var anybody = friendListAll.Count + requestListAll.Count > 0;
        var anyVisible = places.Count > 0;
        Scroller.Reload(keepPlace);
        TopPanel.Active = anybody;
        NoFriendsPanel.Active = !anybody;
        NoResultsPanel.Active = anybody && !anyVisible && SearchField.Text != "";
        NobodyHerePanel.Active = anybody && !anyVisible && SearchField.Text == "";
        FriendsPanelInternal.Active = anyVisible;
    }

    private void SetupLists(bool keepOrder)
    {
        var everybody = !OnlineUsersOnly.IsOn;
        requestListVisible = [.. requestListAll
            .Where(request => (everybody || request.GetProfile().is_online) && MatchesSearch(request.name))
            .OrderBy(request => request.name, NameOrder)];
        friendListVisible = [.. friendListAll
            .Where(friend => (everybody || Latest(friend).is_online) && MatchesSearch(friend.name))
            .OrderBy(friend => friend.name, NameOrder)];
        List<Place> ordered =
        [
            .. requestListVisible.Select(request => new Place(request.id, true)),
            .. friendListVisible.Select(friend => new Place(friend.id, false)),
        ];
        isKept = keepOrder && ordered.Count > 0;
        if (isKept)
        {
            // Who has asked leaves a gap behind, a former friend none: that was confirmed in a box of its own.
            var friends = friendListAll.Select(friend => friend.id).ToHashSet();
            var placed = places.Select(place => place.Id).ToHashSet();
            ordered = [.. places.Where(place => place.IsRequest || friends.Contains(place.Id)), .. ordered.Where(place => !placed.Contains(place.Id))];
        }
        places = ordered;
    }

    private bool MatchesSearch(string name) => name.StartsWith(SearchField.Text, StringComparison.CurrentCultureIgnoreCase);

    private void RemoveRequest(string id) => requestListAll.RemoveAll(request => request.id == id);

    private void AddFriend(PlayerProfile friend)
    {
        if (friend.is_friend && !friendListAll.Exists(known => known.id == friend.id)) friendListAll.Add(friend);
        OrderList();
    }

    // A row that scrolls into sight shows the friend as they are now, not as they were when the window opened.
    private static PlayerProfile Latest(PlayerProfile friend) => Player.getProfile(friend.id) is { } known ? new PlayerProfile(known) : friend;

    /// <summary>A row, by its player, who stood there as one who asks or as a friend.</summary>
    private readonly record struct Place(string Id, bool IsRequest);
}
