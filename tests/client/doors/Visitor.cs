/*
 * Drives a headless client from window to window. A Door couples a window with the action that
 * leads there; Enter closes what lies open, runs that action and waits until the window is current
 * and has loaded. Doors nest: FromLobby leaves all games first, while Behind and After enter
 * another door before they act. The constructor replaces the static OpenAddress.Start with a
 * counter and Dispose puts it back, so a Visitor has to be disposed.
 */
using System.Diagnostics;
using client.games.menu;
using client.games.multitable;
using client.lobby.rewards;
using client.lobby.tournaments;
using client.shop.ads;
using client.social.achievements;
using client.ui.controls;
using client.ui.header;
using core.models.players;
using core.models.poker;
using core.state;
using tests.client.harness.elsewhere;

namespace tests.client.doors;

/// <summary>A player who knows the way to every window, and finds it again whatever was pressed in between.</summary>
internal sealed partial class Visitor : IDisposable
{
    private const float Frame = 0.25f;

    /// <summary>
    /// Field initializers run before the constructor's body, so this still holds the opener that
    /// was in place before the counter replaced it.
    /// </summary>
    private readonly Action<ProcessStartInfo> start = OpenAddress.Start;

    public Visitor(SecondCasino? casino = null)
    {
        OpenAddress.Start = _ => OpenedOutside++;
        // An explicit casino wins over the chosen one; only when both are null is it our house.
        IsInOurHouse = (casino ?? SecondCasino.Chosen) == null;
        Client = new HeadlessGame(bots: 20, hasTracker: true, seed: 1, casino: casino);
        Client.Start();
    }

    public static TheoryData<string> Wings => ["Account", "Lobby", "People", "Shops", "Poker", "Tournaments", "Casino"];

    public static WindowManager Windows => WindowManager.Instance;

    public static WindowID? Current => Windows.CurrentWindow?.ID;

    public HeadlessGame Client { get; }

    /// <summary>Not at another casino, which may tell less to whoever comes in anew.</summary>
    public bool IsInOurHouse { get; }

    /// <summary>Who comes in at the next login.</summary>
    public (string Name, string Password) Account { get; set; } = ("player", "Player1");

    /// <summary>How often the desktop was asked for its browser, its mail program or a file.</summary>
    public int OpenedOutside { get; private set; }

    public Door[] DoorsOf(string wing) => wing switch
    {
        "Account" => AccountDoors(),
        "Lobby" => LobbyDoors(),
        "People" => PeopleDoors(),
        "Shops" => ShopDoors(),
        "Poker" => PokerDoors(),
        "Tournaments" => TournamentDoors(),
        _ => CasinoDoors(),
    };

    /// <summary>What opens over a window without being one, and the name of something that is shown while it is open.</summary>
    public (Door Door, Action Open, string Sign)[] Panels()
    {
        // Wings may share a door, and ToDictionary throws on a repeated key, so the first of each
        // name is kept. The names below must match exactly, or the lookup throws.
        var doors = Wings.SelectMany<string, Door>(DoorsOf).DistinctBy(door => door.Name).ToDictionary(door => door.Name);
        return
        [
            (doors["Help"], AdWindow.ForceShow, "CloseAd"),
            (doors["Settings"], () => Click("BugReportButton"), "TicketSubmit"),
            (doors["Profile of one's own"], () => Click("ButtonChangePicture"), "ProfilePicChooserPanel"),
            (doors["PokerGame at the own turn"], () => Click("ChatButton"), "ChatDropdown"),
            (doors["PokerGame at the own turn"], () => Click("ChestButton"), "Close"),
            (doors["PokerGame at the own turn"], () => PokerWindow.ShowKickPanel(), "KickPanel"),
            (doors["PokerGame with a gift"], () => Click("GiftImage"), "GiftDetailPanel"),
            (doors["SlotGame"], () => Click("PayTable"), "ClosePayTable"),
        ];
    }

    public void Enter(Door door)
    {
        PutAway();
        door.Open();
        // The window can be current while the loading panel still covers it, so both are awaited.
        Until(() => Current == door.Window && !Windows.LoadingPanel.Active, door.Name);
        Look(0.5);
    }

    /// <inheritdoc cref="HeadlessGame.Look"/>
    public void Look(double seconds) => Client.Look(seconds);

    /// <summary>Changes whatever the window lets one enter, choose or scroll.</summary>
    public void FillInEverything()
    {
        var window = Windows.CurrentWindow!.Node;
        // Tabs come first, because the controls below are picked by whether they are live on the
        // tab then shown. With three active children, index 2 is selected. The lists are copied,
        // since a change may alter the tree being walked.
        foreach (var tabs in window.AllBelow<TabSimple>().Where(tabs => tabs.IsLive).ToList()) tabs.SelectTab(tabs.ActiveChildCount() - 1);
        Look(1);
        foreach (var list in window.AllBelow<Dropdown>().Where(IsOffered).ToList()) list.Value = list.Options.Count - 1;
        // A toggle that stands alone is flipped; one with a Together is only ever switched on,
        // whatever it was before.
        foreach (var toggle in window.AllBelow<Toggle>().Where(IsOffered).ToList()) toggle.IsOn = !toggle.IsOn || toggle.Together != null;
        // From 10 to 110 this gives 40.
        foreach (var slider in window.AllBelow<Slider>().Where(IsOffered).ToList()) slider.Value = slider.Min + (slider.Max - slider.Min) * 0.3f;
        foreach (var field in window.AllBelow<TextInput>().Where(IsOffered).ToList())
        {
            // Typing needs a click that lands on the field; one that is covered or scrolled away
            // gets its text directly.
            if (HitTest.Reaches(field)) Client.Eyes.Click(field).Type("15000");
            else field.Text = "15000";
        }
        Look(1);
        foreach (var list in window.AllBelow<ScrollView>()) list.Position = new Vector2(0.4f);
        Client.Eyes.Point(Windows.Header);
        Look(1);

        static bool IsOffered(Widget widget) => widget is { IsLive: true, IsUsable: true };
    }

    /// <summary>What something changes in the window, in words. What moves by itself doesn't count.</summary>
    public IEnumerable<string> ChangesBy(Action interruption)
    {
        // The one baseline for all comparisons. Four looks over three seconds collect the places
        // that change unprompted, and those stay excluded even if the interruption changes them
        // too.
        var before = new Standing();
        var moving = new HashSet<string>();
        for (var i = 0; i < 4; i++)
        {
            Look(0.75);
            moving.UnionWith(new Standing().Since(before).Select(Place));
        }
        interruption();
        return [.. new Standing().Since(before).Where(change => !moving.Contains(Place(change)))];

        // The part before the first colon names the place, so "Chips: 5" and "Chips: 7" count as
        // the same one.
        static string Place(string change) => change.Split(':')[0];
    }

    public void Dispose()
    {
        Client.Dispose();
        OpenAddress.Start = start;
    }

    /// <summary>
    /// Lets the client's time pass until the condition holds. It is tested before each step, so
    /// what already holds costs no time; after 300 / 0.25 = 1200 steps in vain the test fails with
    /// the log's tail.
    /// </summary>
    public void Until(Func<bool> holds, string what)
    {
        for (var left = 300f; !holds(); left -= Frame)
        {
            Assert.True(left > 0, $"{what} did not come; {Current} is shown. Log:\n{Client.Tail()}");
            Client.Pass(Frame);
        }
    }

    /// <summary>
    /// The waiting half of Enter, for when something else has already set off the way to the
    /// window.
    /// </summary>
    private void Arrive(WindowID window)
    {
        Until(() => Current == window && !Windows.LoadingPanel.Active, window.ToString());
        Look(0.5);
    }

    /// <summary>
    /// Clears the view anew at every try, since a popup may appear while waiting. The hit test asks
    /// for the widget around the found node, as a label inside a button is not itself what a click
    /// reaches.
    /// </summary>
    public void Click(string what)
    {
        Until(() =>
        {
            PutAway();
            return Client.Eyes.TryFind(what) is { } it && HitTest.Reaches(it.Above<Widget>()?.Node ?? it);
        }, what);
        Client.Eyes.Click(what);
        Look(Frame);
    }

    /// <summary>
    /// Any text in reply to the command fails the test.
    /// </summary>
    private void Do(string command) => Assert.Equal("", Client.House.Do(command));

    private void PutAway()
    {
        // Five presses at most, so a popup that ignores Escape can't hold the loop forever.
        for (var i = 0; i < 5 && Windows.HasPopup; i++) Client.Eyes.Wait(0.2f).Press(Key.Escape);
        foreach (var cancel in Scenes.All<CancelButton>().Where(cancel => cancel.Node.Above<HeaderBar>() == null).ToList())
            cancel.Node.Get<Button>()!.Clicked.Invoke();
        AdWindow.Instance?.ButtonClose();
        Windows.MenuBar.CloseImmediate();
        InGameMenu.instance?.CloseImmediate();
        if (ChestPanel.instance is { IsShowing: true } chest) chest.Hide();
        if (TourWinPanel.Instance is { IsShowing: true } result) result.Hide();
        if (JackpotPanel.instance is { IsShowing: true } jackpot) jackpot.Hide();
        if (AchievementPanel.instance?.Node.Below<Button>() is { IsLive: true } medal) medal.Clicked.Invoke();
    }

    /// <summary>
    /// Logs in if needed, and tops up only below the limit: 49,999 chips are replenished, 50,000
    /// are left alone.
    /// </summary>
    private void ToLobby()
    {
        if (!LoginController.IsLoggedIn)
        {
            Client.LogIn(Account.Name, Account.Password);
            Until(() => Current == WindowID.GameChooser && MultiTable.Instance.AreGamesReady(), "the lobby");
        }
        if (Player.self.balance < 50_000) Do("balance 100000");
        if (!Player.self.subs_active) Do("vip 30");
        Windows.ShowWindow(WindowID.GameChooser);
        Look(Frame);
    }

    private void LeaveGames()
    {
        ToLobby();
        // A tournament in which the player still sits is ended before the tables are closed.
        if (GameManager.open_games.Exists(game => game is TexasHoldem { is_tournament: true, self_sitting_here: true })) EndTournament();
        MultiTable.Instance.CloseAll();
        // Both the table entries and the open games must be gone before the next door opens.
        Until(() => MultiTable.Instance.EntryCount == 0 && GameManager.open_games.Count == 0, "the end of all games");
        ToLobby();
    }

    /// <summary>A window that is opened from the lobby.</summary>
    private Door FromLobby(WindowID window, Action? open = null, string state = "") =>
        new($"{window} {state}".Trim(), window, WindowID.GameChooser, () =>
        {
            LeaveGames();
            if (open == null) Windows.ShowWindow(window);
            else open();
        });

    /// <summary>A window that is opened from another one.</summary>
    private Door Behind(Door first, WindowID window, Action open, string state = "") => new($"{window} {state}".Trim(), window, first.Window, () =>
    {
        Enter(first);
        open();
    });

    /// <summary>
    /// The click waits inside the lambda until the first door has been entered.
    /// </summary>
    private Door Behind(Door first, WindowID window, string button) => Behind(first, window, () => Click(button));

    /// <summary>The same window, after something was done in it.</summary>
    private Door After(Door first, string state, Action act) => new($"{first.Window} {state}", first.Window, first.Back, () =>
    {
        Enter(first);
        act();
    });
}
