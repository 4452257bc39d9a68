using client.lobby.rewards;
using client.social.achievements;
using client.ui.notices;
using core.state;

namespace tests.client.lobby;

public sealed class NewsTests
{
    [Fact]
    [Trait("Casino", "ours")]
    public void What_happened_while_the_player_was_away_can_be_read_after_the_login()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn();
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        client.House.Ask(casino =>
        {
            var player = casino.Accounts.Find("player")!;
            casino.Jackpots.Pay(GameManager.JACKPOT_GROUP_SLOT, player, 5000);
            for (var place = 1; place <= 2; place++) casino.People.Achievements.Placed(player, place);
            return true;
        });
        client.Pass(10);

        client.LogIn();
        client.Pass(15);
        Assert.Equal((true, "5,000 chips"), (JackpotPanel.Instance.IsShowing, JackpotPanel.Instance.AmountLabel.Text));
        // There is room for one achievement at a time; the other is told in a notice. It stays until it is put away.
        Assert.True(AchievementPanel.Instance.IsShowing);
        Assert.Single(NotificationManager.Instance.GetAllNotifications(), notice => notice.Text == Localized.Get("achievements", "UNLOCKED_TITLE"));
        client.Eyes.Press(Key.Enter);
        client.Pass(3);
        Assert.False(JackpotPanel.Instance.IsExpected);
        client.Until(() => !NotificationManager.Instance.IsNotificationDisplayed, 15);
        Assert.True(AchievementPanel.Instance.IsShowing);
    }
}
