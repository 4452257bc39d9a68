using client.ui.account;
using client.ui.kit;
using core.models.players;

namespace tests.client.shell;

public sealed class SwitchTests
{
    [Fact]
    public void Every_switch_of_the_settings_counts_at_once_and_at_the_next_login()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn("Finch", "Player1");
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        var settings = (SettingsWindow)WindowManager.Instance.CurrentWindow!;
        var card = new PlayingCard { Card = 0x12 };
        Scenes.Add(Canvas(card));
        var chosen = Switch.All.ToDictionary(one => one, one => !one.IsOn);
        Assert.All(chosen, choice => Assert.Equal(!choice.Value, settings.Switches[choice.Key].IsOn));

        foreach (var (option, on) in chosen) settings.Switches[option].IsOn = on;
        AssertChosen();
        Assert.Equal("cards/four-colour/12", card.SpriteName);

        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        client.LogIn("Wagtail", "Player1");
        Assert.Equal((true, false), (Player.self.auto_post_blind, Player.self.auto_muck));
        Assert.True(Switch.AutoShowGifts.IsOn);

        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        client.Open("Robin", "Player1");
        // Chosen in a game that keeps its settings elsewhere.
        client.House.Ask(casino => casino.Accounts.Find("Robin")!.ShowsGifts = false);
        client.LogIn("Robin", "Player1");
        client.Until(() => !Switch.AutoShowGifts.IsOn, 5);

        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        client.LogIn("Finch", "Player1");
        AssertChosen();

        void AssertChosen()
        {
            Assert.All(chosen, choice => Assert.Equal(choice.Value, choice.Key.IsOn));
            Assert.Equal((false, true, false), (Player.self.auto_post_blind, Player.self.auto_muck, Player.self.gift_auto_show));
        }
    }
}
