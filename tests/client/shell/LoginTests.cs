using core.api;
using core.models.players;
using core.state;

namespace tests.client.shell;

public class LoginTests : IDisposable
{
    private readonly Evening evening = new();
    private readonly List<string> secrets = ["Player1", "Wrong1"];

    public LoginTests() => evening.Start();

    public void Dispose()
    {
        // Neither passwords nor tokens nor sessions are ever written down.
        Assert.DoesNotContain(evening.Lines, line => secrets.Any(secret => line.Contains(secret)));
        evening.Dispose();
    }

    [Fact]
    public void Who_logs_out_leaves_nothing_to_who_comes_next()
    {
        evening.LogIn("Finch", "Player1");
        secrets.Add(Player.self.session!);
        Settings.SetGlobal(Settings.Keys.AutoMuck, true);
        Assert.Equal("Finch", new SavedCredentials().Username);
        LoginController.Instance.Logout();
        evening.Until(() => !LoginController.IsLoggedIn && evening.Eyes.TryFind("LoginWindow") != null);
        Assert.False(new SavedCredentials().IsValid);
        Assert.Equal("", Player.self.session);

        evening.LogIn("Wagtail", "Player1");
        Assert.Equal("Wagtail", Player.self.name);
        Assert.False(Player.self.auto_muck);

        // The first one's choice is still there, and no local value hides it.
        LoginController.Instance.Logout();
        evening.Until(() => !LoginController.IsLoggedIn);
        evening.LogIn("Finch", "Player1");
        Assert.True(Player.self.auto_muck);
    }

    [Fact]
    public void A_wrong_password_and_a_closed_account_are_told_in_plain_words()
    {
        evening.LogIn("Finch", "Player1");
        LoginController.Instance.Logout();
        evening.Until(() => !LoginController.IsLoggedIn);
        Fails("Finch", "Wrong1", "ERROR_USERNAME_PASSWORD");

        evening.LogIn("Finch", "Player1");
        evening.House.Do("ban");
        evening.Until(() => !LoginController.IsLoggedIn);
        // That the account was closed, and that the connection is gone.
        WindowManager.Instance.ClosePopup();
        WindowManager.Instance.ClosePopup();
        Fails("Finch", "Player1", "ERROR_BANNED");
    }

    [Fact]
    public void A_game_server_that_is_down_or_refuses_is_told_once_and_at_once()
    {
        evening.Line.Dispose();
        Fails("Finch", "Player1", "ERROR_GENERIC");
        Assert.False(evening.Sees("errors", "SERVER_DISCONNECT"));

        Global.gs_data!.ports = [.. evening.House.GamePorts];
        evening.House.Do("shutdown 600");
        LoginController.Instance.Login("Finch", "Player1");
        evening.Until(() => !LoginController.Instance.IsLoggingIn, 5);
        Assert.False(LoginController.IsLoggedIn);
        Assert.NotNull(evening.Eyes.TryFind("LoginWindow"));
    }

    [Fact]
    public void A_dead_web_service_is_told_within_seconds()
    {
        TarvokAPI.Instance.SetBaseURL("http://127.0.0.1:1");
        Fails("Finch", "Player1", "ERROR_GENERIC");
    }

    [Fact]
    public void A_line_that_goes_dead_or_garbles_is_noticed_and_taken_up_again()
    {
        evening.LogIn("Finch", "Player1");
        evening.House.Do("garble");
        evening.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting, 1);
        evening.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle, 10);
        for (var i = 0; i < 2; i++)
        {
            evening.Line.IsDead = true;
            evening.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Reconnecting, 125, 1);
            evening.Line.IsDead = false;
            evening.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle, 10);
            Assert.True(LoginController.IsLoggedIn);
        }
    }

    private void Fails(string name, string password, string key)
    {
        LoginController.Instance.Login(name, password);
        evening.Until(() => evening.Sees("login", key), 5);
        Assert.False(LoginController.IsLoggedIn);
        Assert.False(new SavedCredentials().IsValid);
        Assert.NotNull(evening.Eyes.TryFind("LoginWindow"));
        WindowManager.Instance.ClosePopup();
    }
}
