using client.ui.windows;

namespace tests.play;

public class FrontDoorTests
{
    private static WindowID? Current => WindowManager.instance?.CurrentWindow?.ID;

    [Fact]
    public void A_newcomer_gets_in_with_the_keyboard_alone() => Evening.Play(guest =>
    {
        guest.Await(() => Current == WindowID.Login, "the login");
        guest.Watch(0.3);
        guest.Type("Juniper");
        guest.Press("Tab");
        guest.Type("Bluebell7");
        guest.Picture("login-typed");
        guest.Press("Return");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby");
        guest.Watch(1);
        guest.Picture("lobby");

        guest.Click("HeaderMenuButton");
        guest.Watch(0.6);
        guest.Picture("side-menu");
        guest.Click("Settings");
        guest.Await(() => Current == WindowID.Settings, "the settings");
        guest.Watch(0.3);
        guest.Picture("settings");
        guest.Click("LanguageDropdown");
        guest.Click("Magyar");
        guest.See("Beállítások");
        guest.Watch(0.3);
        guest.Picture("settings-hu");
        guest.Click("HeaderBackButton");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby again");

        guest.Click("HeaderMenuButton");
        guest.Watch(0.6);
        guest.Click("LogoutEntry");
        guest.Await(() => Current == WindowID.Login, "the login again");
        guest.Watch(0.5);
        guest.Picture("logged-out");
        Assert.Empty(guest.Errors);
    });

    [Fact]
    public void A_wrong_password_is_told_and_the_next_try_works() => Evening.Play(guest =>
    {
        guest.Await(() => Current == WindowID.Login, "the login");
        guest.Watch(0.3);
        LogIn(guest, "Harkaly", "Bluebell7");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby");
        guest.Click("HeaderMenuButton");
        guest.Watch(0.6);
        guest.Click("LogoutEntry");
        guest.Await(() => Current == WindowID.Login, "the login again");
        guest.Watch(0.5);

        LogIn(guest, "", "Wrong1");
        guest.See("The name or the password isn’t right. Please try again.");
        guest.Picture("wrong-password");
        guest.Press("Escape");
        Assert.False(WindowManager.Instance.HasPopup);
        LogIn(guest, "Harkaly", "Bluebell7");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby at last");
    }, 1024, 768);

    [Fact]
    public void An_account_is_opened_with_the_form() => Evening.Play(guest =>
    {
        guest.Await(() => Current == WindowID.Login, "the login");
        guest.Watch(0.3);
        guest.Click("Új fiók nyitása");
        guest.Await(() => Current == WindowID.Register, "the form");
        guest.Watch(0.3);
        foreach (var (field, text) in new[] { ("UsernameField", "Juniper"), ("PasswordField", "Bluebell7"), ("PasswordConfirmField", "Bluebell7"), ("EmailField", "juniper@larkspur.hu") })
        {
            guest.Click(field + "/Input");
            guest.Type(text);
        }
        guest.Click("AcceptTerms");
        guest.Watch(0.3);
        guest.Picture("register-hu");
        guest.Click("RegisterButton");
        guest.Await(() => Current == WindowID.GameChooser, "the lobby");
        Assert.Empty(guest.Errors);
    }, 1280, 800, "hu_HU");

    // An empty name leaves the one that the window remembers.
    private static void LogIn(Guest guest, string name, string password)
    {
        if (name != "")
        {
            guest.Click("UsernameField");
            guest.Press("ctrl+a");
            guest.Type(name);
        }
        guest.Click("PasswordField/Input");
        guest.Press("ctrl+a");
        guest.Type(password);
        guest.Press("Return");
    }
}
