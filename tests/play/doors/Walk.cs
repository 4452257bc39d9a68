using client.lobby.chooser;
using client.shell.settings;
using client.social;
using client.social.achievements;
using client.ui.account;
using client.ui.header;
using client.ui.windows;
using static tests.play.doors.Walker;

namespace tests.play.doors;

/// <summary>A newcomer's first evening, through every window of the game, with pointer and keyboard alone.</summary>
internal sealed partial class Walk(WindowedGame game, string album)
{
    private static readonly WindowID[] unreachable =
    [
        // Only a login through a social account leads there, and a desktop has none.
        WindowID.RegisterSocialUsername,
        // Switched off for the player; a named scene opens it.
        WindowID.BackgroundChooser,
    ];

    private readonly Walker me = new(game, album);

    private static HeaderAnimations Header => WindowManager.Instance.Header.Node.Below<HeaderAnimations>()!;

    public static void Take(int width, int height, string language) =>
        WindowedGame.Play(game => new Walk(game, "doors-" + language[..2]).Everywhere(), width, height, language);

    private void Everywhere()
    {
        OpenAnAccount();
        Shops();
        People();
        HelpAndSettings();
        Holdem();
        Machines();
        Roulette();
        Omaha();
        Tournaments();
        History();
        LogOut();

        var windows = Enum.GetValues<WindowID>().Where(id => WindowManager.Instance.GetWindow(id) != null);
        me.Faults.AddRange(windows.Except(me.Visited).Except(unreachable).Select(id => $"The walk doesn't come to {id}"));
        me.Faults.AddRange(game.Errors);
        Assert.True(me.Faults.Count == 0, string.Join('\n', me.Faults));
    }

    private void OpenAnAccount()
    {
        me.Arrive(WindowID.Login, "login");
        // The house sends no e-mail, so nothing leads there.
        WindowManager.Instance.ShowWindow(WindowID.ForgotPassword);
        me.Arrive(WindowID.ForgotPassword, "forgot-password");
        me.Escape(WindowID.Login);
        me.Open("RegisterButton", WindowID.Register, "register");
        me.Fill("UsernameField", "Juniper");
        me.Fill("PasswordField", "Bluebell7");
        me.Fill("PasswordConfirmField", "Bluebell");
        me.Look("register-mistyped");
        me.Fill("PasswordConfirmField", "Bluebell7");
        me.Click("AcceptTerms");
        // The way to the promotions is in the header now and then; the walk doesn't wait that long.
        me.Until(() => WindowManager.Instance.Header.Node.Below<HeaderAnimations>() != null, "the header");
        Header.RefillDuration = 3;
        me.Open("RegisterButton", WindowID.GameChooser);
        me.Pause(1);
        me.Look("lobby");
    }

    private void HelpAndSettings()
    {
        Menu("HELP", WindowID.Help, "help");
        me.Click("LOBBY");
        me.Click("VIP");
        me.Look("help-page");
        me.Escape(WindowID.GameChooser);
        Menu("SETTINGS", WindowID.Settings, "settings");
        var colours = ((SettingsWindow)WindowManager.Instance.CurrentWindow!).Switches[Switch.ColorCards];
        me.Click(colours);
        me.Click(colours);
        me.Click("BugReportButton");
        me.See("TicketSubmit");
        me.Look("ticket");
        me.Click("CloseButton");
        me.Back(WindowID.GameChooser);
    }

    private void History()
    {
        Menu("NOTIFICATIONS", WindowID.MenuNotifications, "notices");
        me.Escape(WindowID.GameChooser);
        Menu("HISTORY", WindowID.History, "history");
        me.Open("Item0", WindowID.HistoryGameSessions, "history-games");
        me.Open("Item0", WindowID.HistoryRounds, "history-rounds");
        me.Open("Item0", WindowID.HistoryRoundData, "history-round");
        me.Escape(WindowID.HistoryRounds);
        me.Back(WindowID.HistoryGameSessions);
        me.Escape(WindowID.History);
        me.Back(WindowID.GameChooser);
    }

    private void LogOut()
    {
        ClickInHeader(Header.ProfilePanel, "UsernameLabel");
        me.Arrive(WindowID.Profile, "own-profile");
        me.Click<AchievementItem>();
        me.Look("medal");
        me.Click("CloseButton");
        me.Click("ButtonChangePicture");
        me.Look("own-picture");
        me.Click("CloseButton");
        me.Click("ButtonEditName");
        me.Read("own-name");
        me.Open("ButtonLogout", WindowID.Login, "logged-out");
    }

    // The parts of the header take turns, and on a busy machine a turn may be over
    // before the pointer is there.
    private void ClickInHeader(Group part, string what)
    {
        me.Until(() => part is { IsLive: true, Alpha: > 0.5f }, what);
        Header.Enabled = false;
        me.Click(what);
        Header.Enabled = true;
    }

    private void Menu(string entry, WindowID window, string? picture = null)
    {
        me.Click("HeaderMenuButton");
        Entry(Text("menu", entry));
        me.Arrive(window, picture);
    }

    private void Entry(string text) => me.Click<MenuEntry>(entry => entry.Text.Text == text);

    /// <summary>Unfolds a category of the lobby, unless it is open.</summary>
    private void Category(string key, string? picture = null)
    {
        var tile = Scenes.All<CategoryTile>().Single(tile => tile.Node.Name == key);
        me.Until(() =>
        {
            // The row takes no click while another category still unfolds.
            if (!tile.IsOpen) me.Click(tile.Button);
            me.Pause(0.3);
            return tile.IsOpen;
        }, key);
        me.Until(() => tile.Node.AllBelow<SubGameTile>().All(sub => sub.Openness == 1), "the games of " + key);
        if (picture != null) me.Look(picture);
    }

    private void Tile(string key, WindowID window, string? picture = null)
    {
        me.Click(Scenes.All<SubGameTile>().Single(tile => tile.Title.Text == Text("gamemanagers", key)).Button);
        me.Arrive(window, picture);
    }
}
