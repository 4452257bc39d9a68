using client.ui.account;
using core.models.players;
using house.accounts;

namespace tests.client.social;

public sealed class ChatChoiceTests
{
    [Fact]
    public void The_house_learns_the_language_and_a_restricted_chat_from_the_settings()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        var settings = (SettingsWindow)WindowManager.Instance.CurrentWindow!;
        Assert.True(settings.Switches[Switch.PrivateChat].IsOn);
        settings.Switches[Switch.RestrictChat].IsOn = true;
        settings.SetLanguage(0);

        var id = Player.self.id!;
        client.Until(() => client.House.Ask(casino => casino.Accounts.Known(id).Choices) == new ClientChoices("hu_HU", RestrictsChat: true));
    }

    [Fact]
    public void A_login_tells_the_house_the_language_only_of_an_account_that_has_none()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.Open("Finch", "Player1");
        client.House.Ask(casino => casino.Accounts.Find("Finch")!.ClientConfig = ZipUtils.ZipBase64("""{"":{"language":"hu_HU"}}"""));
        foreach (var (name, language) in new[] { ("Finch", "hu_HU"), ("Wagtail", "en_US") })
        {
            client.LogIn(name, "Player1");
            client.Pass(1);
            Assert.Equal(language, client.House.Ask(casino => casino.Accounts.Find(name)!.Choices.Language));
            LoginController.Instance.Logout();
            client.Until(() => !LoginController.IsLoggedIn);
        }
    }

    [Fact]
    public void Choices_that_were_lost_with_the_connection_reach_the_house_on_the_next()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        foreach (var command in (string[])["SET_CLIENT_CONFIG", "PRIVATE_CHAT_ENABLE"]) client.House.Do($"ignore {command}");
        Switch.RestrictChat.Turn(true);
        Switch.PrivateChat.Turn(false);
        client.Pass(0.1);
        client.Proxy.Cut();
        client.ComeBack();

        var id = Player.self.id!;
        client.Until(() => client.House.Ask(casino => casino.Accounts.Known(id)) is { Choices.RestrictsChat: true, TakesPrivateChat: false }, 5);
    }

    [Fact]
    public void Choices_that_were_lost_are_not_made_for_whoever_logs_in_next()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        client.House.Do("ignore SET_CLIENT_CONFIG");
        Switch.RestrictChat.Turn(true);
        client.Pass(0.1);
        client.Proxy.Cut();
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);

        client.LogIn("guest", "Guest1");
        client.Pass(1);
        var id = Player.self.id!;
        // Made on another computer meanwhile.
        client.House.Ask(casino => casino.Accounts.Known(id).ClientConfig = "elsewhere");
        client.Proxy.Cut();
        client.ComeBack();
        client.Pass(2);
        Assert.Equal("elsewhere", client.House.Ask(casino => casino.Accounts.Known(id).ClientConfig));
    }
}
