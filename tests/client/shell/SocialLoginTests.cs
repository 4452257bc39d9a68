using client.shell.login.social;
using client.ui.account;
using core.models.players;

namespace tests.client.shell;

/// <summary>Coming in with the account of another service, against the house.</summary>
public sealed class SocialLoginTests : IDisposable
{
    private readonly HeadlessGame client = new(brand => brand.FacebookAppID = "1");

    public SocialLoginTests() => client.Start();

    public void Dispose()
    {
        Assert.DoesNotContain(client.Lines, line => line.Contains("house-") && !line.Contains(".zip"));
        LoginController.Facebook = new NoSocialSignIn();
        LoginController.Google = new NoSocialSignIn();
        client.Dispose();
    }

    [Fact]
    public void A_stale_token_is_renewed_and_a_new_player_chooses_a_free_name()
    {
        LoginController.Facebook = new SocialStandIn("stale", "house-1");
        LoginController.Instance.LoginWithFacebook();
        Choose("Redstart", "player");
        client.Until(() => client.Sees("login", "ERROR_USERNAME_TAKEN"), 5);
        WindowManager.Instance.ClosePopup();
        Choose("player", "Whinchat");
        client.Until(() => HeadlessGame.HasEverything, 10);
        Assert.Equal("Whinchat", Player.self.name);
        Assert.Equal("red@start.info", PlayerEmailHelper.GetEmail());
        Assert.Equal((SavedCredentials.CredentialType.Facebook, "house-1"), (new SavedCredentials().Type, new SavedCredentials().Token));
    }

    [Fact]
    public void A_sign_in_that_fails_at_once_leaves_the_buttons_alive()
    {
        var window = (LoginWindow)WindowManager.Instance.GetWindow(WindowID.Login)!;
        foreach (var signIn in new Action[] { window.LoginWithFacebook, window.LoginWithGoogle })
        {
            signIn();
            client.Until(() => WindowManager.Instance.HasPopup, 5);
            WindowManager.Instance.ClosePopup();
            Assert.True(window.UsernameButton.Interactable && window.GoogleButton.Interactable);
        }
    }

    [Fact]
    public void Tokens_that_stay_stale_are_given_up()
    {
        LoginController.Facebook = new SocialStandIn("stale", "stale", "stale");
        LoginController.Instance.LoginWithFacebook();
        client.Until(() => client.Sees("login", "ERROR_FACEBOOK"), 5);
        Assert.False(LoginController.Instance.IsLoggingIn);
        Assert.Equal(WindowID.Login, WindowManager.Instance.CurrentWindow?.ID);
    }

    [Fact]
    public void A_code_is_fetched_where_none_is_at_hand()
    {
        LoginController.Google = new SocialStandIn("house-2");
        LoginController.Instance.LoginWithGoogle();
        Choose("Redstart", "Redstart");
        client.Until(() => HeadlessGame.HasEverything, 10);
        Assert.Equal("Redstart", Player.self.name);
        Assert.True(new SavedCredentials().IsValid);
    }

    private void Choose(string proposed, string name)
    {
        var window = (RegisterSocialUsernameWindow)WindowManager.Instance.GetWindow(WindowID.RegisterSocialUsername)!;
        client.Until(() => WindowManager.Instance.CurrentWindow == window && window.OkButton.Interactable, 5);
        Assert.Equal(proposed, window.UsernameField.Text);
        window.UsernameField.Text = name;
        window.SelectUsername();
    }
}
