using client.lobby.tournaments.poker;
using client.shell.utils;
using core.models;
using core.models.poker;
using core.state;

namespace client.games.menu;

/// <summary>
/// The menu over a running game, with its buttons in the upper corners. Each game fills it anew when its window becomes current.
/// </summary>
public sealed partial class InGameMenu : MenuBar
{
    private const string BackToLobby = "icons/home", LeaveGame = "icons/exit";

    private readonly List<MenuEntry> buttons = [];
    private readonly List<Node> icons = [];
    private Window? currentWindow;
    private WindowID shownIn;
    private string currentManager = "";
    private GameCore? game;
    private bool isSmall;

    private readonly Subscriptions subscriptions = new();

    // What the entries depend on: whether the player sits, may talk and is the host, and whether there is still something to win.
    private (bool Sits, bool Talks, string? Host, bool IsOver) shownFor;

    /// <summary>Null until its scene has come up.</summary>
    public static InGameMenu? instance { get; private set; }

    public static InGameMenu Instance => instance!;

    /// <summary>Fills the menu anew when it has to offer something else; forgotten when the menu goes.</summary>
    public Action? Refill { get; set; }

    private (bool Sits, bool Talks, string? Host, bool IsOver) Now => (game?.self_sitting_here == true, game?.chat_enabled == true,
        (game as TexasHoldem)?.creator_id, game is TexasHoldem { tour_state: TournamentState.END });

    /// <summary>Shows the menu with the entries of a game.</summary>
    /// <param name="small">The buttons in the corners are as small as a poker table needs them.</param>
    public void Show(bool value, GameCore? g, WindowID windowID, bool small)
    {
        this.Show(value);
        CloseImmediate();
        if (g != null) game = g;
        shownFor = Now;
        shownIn = windowID;
        Clear();
        if (!value)
        {
            currentWindow = null;
            return;
        }
        (currentManager, currentWindow, isSmall) = (g?.manager ?? "", WindowManager.Instance.CurrentWindow, small);
        UpdateLock();
        AddWaysOut(g, windowID);
        SetupCannedChat(g);
        ScreenShotButton.Show(Global.share_screenshot_enabled);
        ArrangeTopRightMenu();
    }

    /// <summary>Whether it is there for that game already, perhaps open in the player's hand.</summary>
    public bool IsFor(GameCore g) => currentWindow != null && game == g;

    /// <summary>A game's window that is taken away from under another one leaves that one its menu.</summary>
    public void HideIn(WindowID windowID)
    {
        if (shownIn == windowID) Hide();
    }

    public void Hide()
    {
        CloseImmediate();
        this.Show(false);
        currentWindow = null;
        Refill = null;
        Clear();
    }

    /// <summary>Shows how far the player has come in this game.</summary>
    public void UpdateLock()
    {
        var counts = game is not TexasHoldem { is_tournament: true };
        ChestButton.Show(counts);
        if (!counts) return;
        var level = GameManager.getGameLevel(currentManager);
        ChestLevel.Text = Values.Text(level < 0 ? 1 : level + 1) ?? "";
        ChestProgress.Fill = level < 0 ? 0 : (float)GameManager.getGameProgress(currentManager) / 100;
    }

    public void OnLevelChange(Message message) => UpdateLock();

    public void ShowMultitable() => LeadTo(WindowID.MultiTable);

    public void ShowPrivateChat() => LeadTo(WindowID.MenuChat);

    public void ShowSettings() => LeadTo(WindowID.Settings);

    public void ShowBugReporter() => LeadTo(WindowID.BugReport);

    /// <summary>Shows how the game's level stands and what it will bring.</summary>
    public void ShowChest() => lobby.rewards.ChestPanel.instance?.Show(currentManager, false);

    public void ShareScreenshot() => Run(shop.sharing.ShareScreenshotWindow.Show());

    /// <summary>Adds an entry below those that are there.</summary>
    public void AddMenuItem(string text, string icon, Action onClick)
    {
        var entry = MenuEntry.Of(icon, onClick);
        entry.Text.Text = text;
        ButtonParent.Holding(entry);
        entry.Node.Index = buttons.Count;
        buttons.Add(entry);
    }

    /// <summary>Adds a button to the row at the upper right, as its first one.</summary>
    public Button AddRightMenuIcon(string icon, Action onClick)
    {
        var button = IconButton(icon, onClick);
        TopRightPanel.Holding(button);
        button.Node.Index = 0;
        icons.Add(button);
        ArrangeTopRightMenu();
        return button;
    }

    [Given]
    public void AddRightMenuSpace(float width)
    {
        var space = Space(width).Named("Space");
        TopRightPanel.Holding(space);
        icons.Add(space);
        ArrangeTopRightMenu();
    }

    protected override void OnCreated()
    {
        if (instance != null)
        {
            Node.Destroy();
            return;
        }
        instance = this;
        this.Show(false);
    }

    protected override void OnStarted() => WindowManager.Instance.OnBeforeWindowChange += OnWindowChange;

    protected override void OnEnabled() =>
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.GAME_LEVEL_CHANGE, OnLevelChange);

    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void OnFrame()
    {
        // An open menu isn't taken out of the player's hand.
        if (shownFor != Now && !IsOpen) Refill?.Invoke();
        InGameOpenOrClose();
    }

    private void InGameOpenOrClose()
    {
        if (!Keys.WentDown(Key.Escape) || FocusScope.IsDrawn || ShortcutManager.instance is { OnEscDown.IsTaken: true }) return;
        if (IsOpen) Close();
        else Open();
    }

    private void LeadTo(WindowID window)
    {
        Close();
        WindowManager.Instance.ShowWindow(window);
    }

    private void OnWindowChange(Window? from, Window to)
    {
        if (from != null && from == currentWindow) Hide();
    }

    private void AddWaysOut(GameCore? g, WindowID windowID)
    {
        var iname = g?.iname ?? "";
        Add("BACK_GAME_CHOOSER", BackToLobby, "Back to Game Chooser", () => WindowManager.Instance.ShowWindow(WindowID.GameChooser));
        if (g is TexasHoldem { is_tournament: true } table)
        {
            Add("BACK_TOURNAMENT_DETAIL", "icons/trophy", "Back to Tournament Detail", () =>
            {
                // The way back leads to the table, also when the player has come to it from there.
                WindowManager.Instance.CloseWindow(WindowID.PokerTourInfo);
                PokerTourInfoWindow.Show(GameManager.getManagerFromIname(g.iname));
            });
            if (!table.self_sitting_here || table.tour_state == TournamentState.END)
                Add("QUIT_TABLE", LeaveGame, "Quit Table", () => MultiTable.Instance.Leave(iname, () => WindowManager.Instance.CloseWindow(windowID)));
            return;
        }
        Add("QUIT_GAME", LeaveGame, "Quit Game", () =>
        {
            Close();
            MultiTable.Instance.Leave(iname, () =>
            {
                WindowManager.Instance.CloseWindow(windowID);
                if (MultiTable.Instance.EntryCount > 1) WindowManager.Instance.ShowWindow(WindowID.MultiTable);
            });
        });
    }

    private void Add(string key, string icon, string logged, Action act) => AddMenuItem(Localized.Get("menu", key), icon, () =>
    {
        Log.Plain("In-game menu: " + logged);
        act();
    });

    private void Clear()
    {
        foreach (var entry in buttons) entry.Node.Destroy();
        foreach (var icon in icons) icon.Destroy();
        buttons.Clear();
        icons.Clear();
    }
}
