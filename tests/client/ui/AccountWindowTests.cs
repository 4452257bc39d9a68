/*
 * Checks the login and registration windows without a house, by setting what the service offers,
 * driving the windows with the robot and reading their state. The constructor puts both windows
 * and the two singletons they are tested with into the scene. Login tests call Offer before
 * showing the window, so that it comes up with the wanted providers. The registration test fills
 * its fields directly and reads the remark under each.
 */
using client.ui.account;
using client.ui.kit;

namespace tests.client.ui;

public sealed class AccountWindowTests : UiTest
{
    private readonly LoginWindow login = new();
    private readonly RegisterWindow register = new();

    public AccountWindowTests()
    {
        // The tests reach both of these through Instance, and Offer writes into the AssetManager,
        // so they have to be in place before a test begins.
        Scenes.Add(new LoginController());
        Scenes.Add(new AssetManager());
        Open(login, register);
    }

    /// <summary>
    /// The form opens at once where an e-mail provider is offered without facebook or google; with
    /// "custom" and those two, the player has to choose first. When both korro providers are there,
    /// the hint asks for the user name. An empty hint means that it isn't checked.
    /// </summary>
    [Theory]
    [InlineData("", false, false, false, false, "")]
    [InlineData("korro_email", true, false, false, true, "Your e-mail address")]
    [InlineData("korro_loginname,korro_email", true, false, false, true, "Your user name")]
    [InlineData("custom,facebook,google", true, true, true, false, "Your user name")]
    [InlineData("google", false, false, true, false, "")]
    public void The_login_offers_what_the_service_does(string providers, bool name, bool facebook, bool google, bool formAtOnce, string hint)
    {
        Offer(providers);
        Windows.ShowWindow(WindowID.Login);
        Robot.Step();
        Assert.Equal((name, facebook, google), (login.UsernameButton.Node.Active, login.FacebookButton.Node.Active, login.GoogleButton.Node.Active));
        Assert.Equal(formAtOnce, login.CredentialsPanel.Active);
        if (hint != "") Assert.Equal(hint, login.UsernameInput.Placeholder!.Text);
    }

    [Fact]
    public void An_empty_login_is_told_and_goes_nowhere()
    {
        Offer("custom");
        Windows.ShowWindow(WindowID.Login);
        // The first Enter sends an empty form. The name typed after it must still land in its
        // field, and Enter with the password missing must not start a login either.
        Robot.Step().Press(Key.Enter).Step().Type("Juniper").Press(Key.Enter).Press(Key.Enter);
        Assert.Equal("Juniper", login.UsernameInput.Text);
        Assert.NotNull(Robot.TryFind("Please enter your name and your password."));
        Assert.False(LoginController.Instance.IsLoggingIn);
    }

    /// <summary>
    /// The name comes first when both are missing. The last two columns tell where "Typed" has
    /// landed: with "Juniper" given and no password, it goes into the password.
    /// </summary>
    [Theory]
    [InlineData("", "", "Typed", "")]
    [InlineData("", "Bluebell7", "Typed", "Bluebell7")]
    [InlineData("Juniper", "", "Juniper", "Typed")]
    public void After_an_incomplete_login_the_keyboard_is_where_something_is_missing(string name, string password, string thenName, string thenPassword)
    {
        Offer("custom");
        Windows.ShowWindow(WindowID.Login);
        (login.UsernameInput.Text, login.PasswordInput.Text) = (name, password);
        // Nothing is clicked between the Enter and the typing, so the text goes wherever the
        // window itself has put the keyboard.
        Robot.Wait(0.3f).Click(login.LoginButton).Wait(0.5f).Press(Key.Enter).Wait(0.5f).Type("Typed");
        Assert.Equal((thenName, thenPassword), (login.UsernameInput.Text, login.PasswordInput.Text));
    }

    [Fact]
    public void The_registration_judges_each_field_and_wakes_the_button_up()
    {
        Windows.ShowWindow(WindowID.Register);
        Fill(register.UsernameField, "jüni", "Only letters from A to Z, and digits");
        Fill(register.UsernameField, "j", "At least 3 characters");
        Fill(register.UsernameField, "Juniper", "Fine, if it’s still free");
        Fill(register.EmailField, "juniper@", "This isn’t a full e-mail address");
        Fill(register.EmailField, "juniper@larkspur.example", "This address is fine");
        // The confirmation is filled while the password is still empty, hence the difference. Its
        // remark must change later, when the password alone is edited.
        Fill(register.PasswordConfirmField, "Bluebell7", "The two are different");
        Fill(register.PasswordField, "bluebell", "Add a capital letter (A to Z) and a digit");
        Fill(register.PasswordField, "Bluebell", "Add a digit");
        // Á is a capital and the 1 is a digit, but only A to Z counts, so the remark names the
        // accent instead of asking for just any capital.
        Fill(register.PasswordField, "Árvíz1", "Add a capital letter without an accent (A to Z)");
        Fill(register.PasswordField, "Bluebell7", "This password is fine");
        Assert.Equal("Both are the same", register.PasswordConfirmField.RemarkText.Text);
        // All fields are fine by now; what still holds the button back is the terms. The two
        // clicks below tick and untick them.
        Assert.False(register.RegisterButton.Interactable);
        Robot.Wait(0.3f).Click("I accept the terms");
        Assert.True(register.RegisterButton.Interactable);
        Robot.Click(register.AcceptTerms);
        Assert.False(register.RegisterButton.Interactable);
    }

    /// <summary>
    /// The remark is read right after the text is set, with no step of the robot between, so a
    /// field has to judge itself at once.
    /// </summary>
    private static void Fill(Field field, string text, string remark)
    {
        field.Text = text;
        Assert.Equal(remark, field.RemarkText.Text);
    }

    /// <summary>
    /// Replaces the whole GlobalConfig with one that holds nothing but the providers, each name
    /// leading to an empty record. An empty string gives no providers at all. The property is set
    /// by reflection, by its name.
    /// </summary>
    private static void Offer(string providers)
    {
        var offered = new Record();
        foreach (var provider in providers.Split(',', StringSplitOptions.RemoveEmptyEntries))
            offered[provider] = new Record();
        typeof(AssetManager).GetProperty(nameof(AssetManager.GlobalConfig))!.SetValue(AssetManager.Instance, new Record { ["providers"] = offered });
    }
}
