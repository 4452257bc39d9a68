using core.models.players;
using core.state;

namespace tests.client.shell;

public class MainRoadTests
{
    [Fact]
    public void A_start_and_a_login_bring_everything_the_lobby_needs()
    {
        using var client = new HeadlessGame();
        client.Start();
        Assert.Equal("en_US", Localization.current_lang);
        client.LogIn();
        client.Until(() => Settings.HasAccountSettings && Player.self.balance > 0 && Player.getProfile(Player.self.id!) != null);
        Assert.Equal("player", Player.self.name);
        Assert.NotEmpty(GameManager.getAvailableGames());
    }
}
