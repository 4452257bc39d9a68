using client.ui.windows;

namespace tests.play;

public class FrontDoorTests
{
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    [Fact]
    public void A_newcomer_gets_in_with_the_keyboard_alone() => WindowedGame.Play(game =>
    {
        game.Await(() => Current == WindowID.Login, "the login");
        game.Watch(0.3);
        game.Type("Juniper");
        game.Press("Tab");
        game.Type("Bluebell7");
        game.Picture("login-typed");
        game.Press("Return");
        game.Await(() => Current == WindowID.GameChooser, "the lobby");
        game.Watch(1);
        game.Picture("lobby");

        game.Click("HeaderMenuButton");
        game.Watch(0.6);
        game.Picture("side-menu");
        game.Click("Settings");
        game.Await(() => Current == WindowID.Settings, "the settings");
        game.Watch(0.3);
        game.Picture("settings");
        game.Click("LanguageDropdown");
        game.Click("Magyar");
        game.See("Beállítások");
        game.Watch(0.3);
        game.Picture("settings-hu");
        game.Click("HeaderBackButton");
        game.Await(() => Current == WindowID.GameChooser, "the lobby again");

        game.Click("UsernameLabel");
        game.Click("ButtonLogout");
        game.Await(() => Current == WindowID.Login, "the login again");
        game.Watch(0.5);
        game.Picture("logged-out");
        Assert.Empty(game.Errors);
    }, trialAccounts: false);

    [Fact]
    public void A_wrong_password_is_told_and_the_next_try_works() => WindowedGame.Play(game =>
    {
        game.Await(() => Current == WindowID.Login, "the login");
        game.Watch(0.3);
        LogIn(game, "Harkaly", "Bluebell7");
        game.Await(() => Current == WindowID.GameChooser, "the lobby");
        game.Click("UsernameLabel");
        game.Click("ButtonLogout");
        game.Await(() => Current == WindowID.Login, "the login again");
        game.Watch(0.5);

        LogIn(game, "Harkaly", "Wrong1");
        game.See("The name or the password isn’t right. Please try again.");
        game.Picture("wrong-password");
        game.Press("Escape");
        Assert.False(WindowManager.Instance.HasPopup);
        LogIn(game, "Harkaly", "Bluebell7");
        game.Await(() => Current == WindowID.GameChooser, "the lobby at last");
    }, 1024, 768, trialAccounts: false);

    [Fact]
    public void An_account_is_opened_with_the_form() => WindowedGame.Play(game =>
    {
        game.Await(() => Current == WindowID.Login, "the login");
        game.Watch(0.3);
        game.Click("Új fiók nyitása");
        game.Await(() => Current == WindowID.Register, "the form");
        game.Watch(0.3);
        game.Type("Juniper");
        game.Press("Tab");
        game.Type("Bluebell7");
        game.Press("Return");
        game.Type("Bluebell7");
        game.Press("Return");
        game.Press("space");
        game.Picture("register-hu");
        game.Click("RegisterButton");
        game.Await(() => Current == WindowID.GameChooser, "the lobby");
        Assert.Empty(game.Errors);
    }, 1280, 800, "hu_HU");

    private static void LogIn(WindowedGame game, string name, string password)
    {
        game.Click("UsernameField");
        game.Press("ctrl+a");
        game.Type(name);
        game.Click("PasswordField/Input");
        game.Press("ctrl+a");
        game.Type(password);
        game.Press("Return");
    }
}
