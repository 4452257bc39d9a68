using core.api;
using core.models.players;

namespace client.social.friends;

/// <summary>Finds players by a part of their name, while it is typed.</summary>
public sealed class SearchPlayerWindow : PlayerListWindow
{
    private const int FewestCharacters = 3;

    private readonly Subscriptions subscriptions = new();
    private List<PlayerProfile> results = [], resultsVisible = [];
    private string previousSearch = "", listedSearch = "";
    private int unanswered;

    // The last search was answered in full, with nobody: a longer name can't find anybody either.
    private bool foundNobody;

    public TextInput Username = null!;
    public Toggle HideOfflineToggle = null!;
    public Node FewCharactersText = null!, NoResultsText = null!;
    public Func<UserListItem> UserItem = static () => new() { Avatar = { HidesOnlineState = true } };

    private bool IsTooShort => Username.Text.Length < FewestCharacters;

    public override void OnActivated()
    {
        base.OnActivated();
        unanswered = 0;
        foundNobody = false;
        subscriptions.Add(PlayerCallbacks.SEARCH, OnResults);
        OnUsernameChanged(Username.Text);
        FewCharactersText.Show(IsTooShort);
        NoResultsText.Show(false);
        Scroller.Refresh();
    }

    public override void OnOpened() => Username.Edit();

    public override void OnPlayerGone()
    {
        Username.SetSilently("");
        HideOfflineToggle.SetSilently(false);
        results = resultsVisible = [];
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    public override int GetNumberOfCells(RecyclingList list) => resultsVisible.Count;

    public override IHasNode GetCellView(RecyclingList list, int row)
    {
        var item = list.Take(UserItem).Named("UserItem" + row);
        // The core knows best who is a friend by now, and where friends sit.
        var found = resultsVisible[row];
        found.is_friend = false;
        item.Setup(Player.getProfile(found.id) is { is_friend: true } friend ? new PlayerProfile(friend) : found, "");
        return item;
    }

    public void OnUsernameChanged(string text)
    {
        if (IsTooShort)
        {
            results = [];
            Sort();
            return;
        }
        var hopeless = foundNobody && text.Length > FewestCharacters && text.StartsWith(previousSearch, StringComparison.CurrentCulture);
        hopeless |= text.Length > MethodName.SearchPlayer.MaxLength("name");
        FewCharactersText.Show(false);
        NoResultsText.Show(hopeless);
        if (hopeless) return;
        previousSearch = text;
        foundNobody = false;
        unanswered++;
        Requests.Ask(MethodName.SearchPlayer, [text], words: Requests.Silence, onRefusal: _ => unanswered = Math.Max(0, unanswered - 1));
    }

    public void OnOfflineChanged(bool value) => Sort();

    public void OnResults(Message message)
    {
        var answer = (Record)message.data!;
        unanswered = Math.Max(0, unanswered - 1);
        if (IsTooShort) return;
        results = [.. answer.List("players").Select(player => new PlayerProfile(player)).Where(player => !player.IsCurrentUser)];
        foundNobody = unanswered == 0 && results.Count == 0 && answer["truncated"] is not true;
        Sort();
    }

    protected override void Build()
    {
        Username = Input().Key("users", "FIELD_SEARCH").Size(320, 50);
        Username.MaxLength = MethodName.SearchPlayer.MaxLength("name");
        Username.Changed.Add(OnUsernameChanged);
        BuildPage(WindowID.SearchPlayer, "icons/search", Kit.Title("", 46).Key("users", "SEARCH_TITLE"),
            Box(),
            Row(24, Username, Switch(HideOfflineToggle = Toggle(false, OnOfflineChanged), "users", "ONLINE_ONLY")).Size(0, 50)
                .At(Edge.TopLeft, 0, 68),
            BuildList(ListTop + 50),
            FewCharactersText = Note("users", "FEW_CHARACTERS"),
            NoResultsText = Note("users", "NO_RESULTS"));
    }

    private void Sort()
    {
        var wanted = results.Where(player => !HideOfflineToggle.IsOn || player.is_online);
        resultsVisible = [.. wanted.OrderBy(player => player.name, NameOrder)];
        // Back from a profile the same search is sent again, and the list stays where it was.
        Scroller.Reload(keepPlace: listedSearch == previousSearch);
        listedSearch = previousSearch;
        FewCharactersText.Show(resultsVisible.Count == 0 && IsTooShort);
        NoResultsText.Show(resultsVisible.Count == 0 && !IsTooShort);
    }
}
