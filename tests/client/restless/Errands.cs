using client.games.menu;
using client.games.multitable;
using client.lobby.chooser;
using client.lobby.tables;
using client.shop.gifts;
using client.social.profile;
using client.ui.account;
using client.ui.header;
using core.models.players;
using core.state;
using static tests.client.restless.Sight;

namespace tests.client.restless;

/// <summary>
/// What the player does on purpose, because chance alone would seldom get there. Any of it may be thwarted.
/// </summary>
internal sealed class Errands(Watchdog dog, Hands hands, Random random)
{
    /// <summary>The lobby is in front, and nothing lies over it.</summary>
    public static bool IsInLobby => Current == WindowID.GameChooser && LoginController.IsLoggedIn
        && !Manager.LoadingPanel.Active
        && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle && CanUse(Manager.Header.HeaderMenuButton);

    /// <summary>Takes the ways back that the screen offers.</summary>
    public bool GoToLobby(double seconds)
    {
        for (var until = dog.Now + seconds; !IsInLobby && dog.Now < until; dog.Pass(0.5))
        {
            if (Manager.HasPopup) hands.UseAny(Controls());
            else if (Manager.CurrentWindow is LoginWindow login && (CanUse(login.UsernameButton) || CanUse(login.UsernameInput))) LogIn();
            else if (WithText("menu", "BACK_GAME_CHOOSER") is { } home) hands.Click(home);
            else if (CanUse(Manager.Header.HeaderBackButton)) hands.Click(Manager.Header.HeaderBackButton);
            else if (CanUse(InGameMenu.instance?.MenuButton)) hands.Click(InGameMenu.Instance.MenuButton);
            else if (random.Next(2) == 0) hands.Press(Key.Escape);
            else hands.UseAny(Controls());
        }
        return IsInLobby;
    }

    public void LogIn()
    {
        if (Manager.CurrentWindow is not LoginWindow window) return;
        if (CanUse(window.UsernameButton)) hands.Click(window.UsernameButton);
        if (!CanUse(window.UsernameInput)) return;
        // Or several attempts in a row would look like one long wait.
        dog.Look();
        var (name, password) = random.Next(4) == 0 ? ("guest", "Guest1") : ("player", "Player1");
        hands.Fill(window.UsernameInput, name);
        hands.Fill(window.PasswordInput, password);
        hands.Click(window.LoginButton);
        for (var until = dog.Now + 10; LoginController.Instance.IsLoggingIn && dog.Now < until;)
            dog.Pass(0.1);
    }

    public void LogOut()
    {
        if (!GoToLobby(10)) return;
        ProfileWindow.ShowCurrentUserProfileWindow();
        dog.Pass(1);
        if (Manager.CurrentWindow is ProfileWindow profile && CanUse(profile.ButtonLogout))
            hands.Click(profile.ButtonLogout);
        if (Manager.HasPopup) hands.Press(Key.Enter);
    }

    public void SwitchLanguage()
    {
        if (CanUse(InGameMenu.instance?.MenuButton)) hands.Click(InGameMenu.Instance.MenuButton);
        else if (GoToLobby(10)) hands.Click(Manager.Header.HeaderMenuButton);
        dog.Pass(0.5);
        if (WithText("menu", "SETTINGS") is { } entry) hands.Click(entry);
        dog.Pass(0.5);
        if (Manager.CurrentWindow is not SettingsWindow settings || !CanUse(settings.LanguageDropdown))
            return;
        hands.Click(settings.LanguageDropdown);
        dog.Pass(0.25);
        hands.UseAny(Controls());
    }

    public void OpenFiveGames()
    {
        for (var tries = 0; tries < 10 && MultiTable.Instance.EntryCount < 5; tries++) OpenGame();
    }

    /// <summary>Enters a game as its tile does, and tries what its windows offer until it is open, or asks for chips.</summary>
    public void OpenGame(bool bringsChips = true)
    {
        if (!GoToLobby(10)) return;
        var kinds = GameManager.getAvailableGames().Select(game => game.manager_iname).GroupBy(GameEntry.WindowOf)
            .Where(kind => kind.Key != WindowID.None);
        if (!kinds.Any()) return;
        var manager = random.Pick([.. random.Pick([.. kinds])]);
        var open = MultiTable.Instance.EntryCount;
        dog.Note("enter " + manager);
        GameEntry.Enter(manager);
        for (var tries = 0; tries < 10 && MultiTable.Instance.EntryCount == open; tries++)
        {
            // Long enough to read the question.
            dog.Pass(0.6);
            if (Current == WindowID.BuyIn && !bringsChips) return;
            if (Current == WindowID.BuyIn) hands.Press(Key.Enter);
            else if (Current != WindowID.GameChooser) UseWindow();
        }
    }

    /// <summary>Is about to send a friend chips.</summary>
    public void OfferChips()
    {
        if (!GoToLobby(10) || Player.getFriends().FirstOrDefault() is not { } friend) return;
        SendChipsWindow.SendChipsTo(friend.id, friend.name);
        dog.Pass(1);
    }

    /// <summary>Takes any seat at a poker table.</summary>
    public void SitAtPoker()
    {
        if (!GoToLobby(10)) return;
        dog.Note("sit at poker");
        GameEntry.Enter("tpoker_holdem_nl_jp");
        dog.Pass(1);
        if (Manager.CurrentWindow is PokerLobbyWindow lobby && CanUse(lobby.ChooseRandomButton)) hands.Click(lobby.ChooseRandomButton);
        dog.Pass(2);
        if (Current == WindowID.BuyIn) hands.Press(Key.Enter);
        dog.Pass(2);
    }

    /// <summary>Stays in the current window for a while; at a game, that is playing.</summary>
    public void Linger()
    {
        var window = Current;
        for (var turns = random.Next(10, 40); turns > 0 && (Current == window || Current == WindowID.BuyIn); turns--)
        {
            random.DoOne((6, UseWindow), (1, hands.ClickAnywhere), (1, () => hands.Press(Key.Enter)));
            dog.Pass(random.NextDouble() * 2);
        }
    }

    private void UseWindow()
    {
        var all = Controls();
        var own = all.FindAll(control => control.Above<HeaderBar>() == null && control.Above<MenuBar>() == null);
        hands.UseAny(own.Count > 0 ? own : all);
    }
}
