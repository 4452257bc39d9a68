using client.games.poker;
using core.models.poker;
using core.state;
using core.tours;

namespace client.lobby.tournaments.poker;

/// <summary>
/// All about one poker tournament, following the server. A prize may lead on to another tournament; the back
/// button then returns through those that were visited, each with its tab.
/// </summary>
public sealed partial class PokerTourInfoWindow : DataDisplayWindow
{
    private static string manager = GameManager.TOURNAMENT;

    private readonly Subscriptions subscriptions = new();

    // The last one is shown.
    private readonly List<TourIdentifier> tourStack = [];
    private TourTabState tabState = TourTabState.WAITING_FOR_DATA;
    private TourListItemObj data = new();
    private int restoreTab = -1;

    // The entry whose details have been asked for, and have not come yet.
    private TourIdentifier? unanswered;

    /// <summary>The tournament that is shown.</summary>
    public static string iname { get; private set; } = "";

    public static void Show(string iname)
    {
        manager = GameManager.TOURNAMENT;
        PokerTourInfoWindow.iname = iname;
        WindowManager.Instance.ShowWindow(WindowID.PokerTourInfo);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        WindowManager.Instance.OverrideBackButton(BackButtonFunction);
        subscriptions.Add(typeof(HoldemTourList), HoldemTourListCallbacks.UPDATE, OnUpdateItem);
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.ADD_GAME, OnAddGame);
    }

    public override void OnOpened()
    {
        tabState = TourTabState.WAITING_FOR_DATA;
        restoreTab = -1;
        ShowPanel(null);
        BetStructureListContainer.DestroyChildren();
        PrizeStructureListContainer.DestroyChildren();
        Banner.HidePicture();
        Registration.Put(null);
        // Twice in a row, the same tournament would make a back button that does nothing.
        if (tourStack.LastOrDefault()?.Iname != iname) tourStack.Add(new TourIdentifier(iname, manager));
        unanswered = tourStack[^1];
    }

    /// <summary>What was asked of the server stays: the next list takes its place.</summary>
    public override void OnDeactivated()
    {
        base.OnDeactivated();
        // A covered window that is closed has lost its place on the way back, which may belong to another one now.
        if (!subscriptions.Clear())
        {
            tourStack.Clear();
            return;
        }
        // A tournament that the server has forgotten would bar the way back each time.
        tourStack.RemoveAll(entry => entry == unanswered);
        WindowManager.Instance.RestoreBackButton();
    }

    /// <summary>Shows the last visited tournament again, which thereby comes back onto the stack.</summary>
    public void ShowPreviousState()
    {
        var previous = tourStack[^1];
        tourStack.Remove(previous);
        Show(previous.Iname);
        restoreTab = previous.ActiveTab;
    }

    public void BackButtonFunction(Window? from, Window to)
    {
        if (tourStack.Count > 0) tourStack.RemoveAt(tourStack.Count - 1);
        if (tourStack.Count > 0)
        {
            ShowPreviousState();
            return;
        }
        WindowManager.Instance.RestoreBackButton();
        WindowManager.Instance.Back();
    }

    public void OnUpdateItem(Message message)
    {
        // Tournaments that were looked at earlier go on sending.
        if (((Record)message.data!).Text("iname") != iname) return;
        data = HoldemTournamentHelper.Read(iname);
        unanswered = null;
        var before = tabState;
        tabState = data.is_completed || data.state == HoldemTourState.COMPLETED ? TourTabState.COMPLETED
            : data.state == HoldemTourState.PLAYING ? TourTabState.PLAYING
            : TourTabState.WAITING;
        DataReady();
        if (before != tabState) ShowTabSet();
        TitleText.Text = data.LocalizedName;
        OnTabChanged(Tabs.SelectedTabIndex);
        UpdateRegisterLabel();
    }

    public void OnTabChanged(int idx)
    {
        if (tourStack.Count > 0) tourStack[^1].ActiveTab = idx;
        TabSet().ElementAtOrDefault(idx)?.View();
    }

    public void UpdateRegisterLabel() => Registration.Put(data);

    /// <summary>A table that was joined is shown as soon as the server has opened it.</summary>
    public void OnAddGame(Message message)
    {
        if (((Record)message.data!)["game"] is not TexasHoldem table) return;
        Log.Plain("joined to: " + table.iname);
        PokerGameWindow.game = table;
        WindowManager.Instance.ShowWindow(WindowID.PokerGame);
    }

    protected override void OnResized() => FitFigures();

    protected override void StartDataRequest() => Requests.Api.subscribeInfo(manager, iname);

    private Tab[] TabSet() => tabState switch
    {
        TourTabState.COMPLETED => CompletedTabs,
        TourTabState.WAITING => WaitingTabs,
        TourTabState.PLAYING => PlayingTabs,
        _ => [],
    };

    // Only the tabs that are shown have numbers, so the set comes first.
    private void ShowTabSet()
    {
        var set = TabSet();
        foreach (var tab in AllTabs) tab.Button.Show(set.Contains(tab));
        Tabs.ResetAndSelect(restoreTab >= 0 && restoreTab < set.Length ? restoreTab : 0);
        restoreTab = -1;
    }

    /// <summary>Shows one page and hides the others; tells whether it has just come into sight.</summary>
    private bool ShowPanel(Node? panel)
    {
        var fresh = panel is { Active: false };
        foreach (var page in (Node[])[TourInfoPanel, PlayersPanel, TablesPanel, BetStructurePanel, PrizeStructurePanel])
            page.Show(page == panel);
        return fresh;
    }

    private enum TourTabState { COMPLETED = 0, WAITING = 1, PLAYING = 2, WAITING_FOR_DATA = 65535 }

    private sealed record Tab(Node Button, Action View);

    private sealed class TourIdentifier(string iname, string manager)
    {
        public readonly string Iname = iname, Manager = manager;
        public int ActiveTab = -1;
    }
}
