using client.social;
using core.models.players;
using tests.client.shell;

namespace tests.client.social;

public sealed class ProfileHeaderTests : IDisposable
{
    private readonly Evening evening = new();

    [Fact]
    public void Free_chips_are_offered_while_there_are_few_and_counted_into_the_balance()
    {
        var header = LogIn();
        Assert.False(header.RefillButton.Node.Active);
        evening.House.Do("balance 1200");
        evening.Until(() => header.RefillButton.Node.Active);
        Assert.Equal("+8,800", header.RefillAmountLabel.Text);

        evening.Eyes.Click(header.RefillButton);
        evening.Until(() => Player.self.balance == 10_000);
        evening.Until(() => header.BalanceLabel.Text == "10,000", 5);
        Assert.False(header.RefillButton.Node.Active);

        // The next ones come after a while.
        evening.House.Do("balance 300");
        evening.Until(() => header.RefillButton.Node.Active);
        evening.Pass(0.1);
        Assert.Equal((false, true), (header.RefillButton.Interactable, header.RefillTimerLabel.Node.Active));
    }

    [Fact]
    public void Nothing_lies_over_the_balance_while_it_counts_or_while_a_reward_is_on_its_way()
    {
        LogIn();
        evening.Until(() => ProfileHeader.CanDisplayNotifications);
        evening.House.Do("balance 50000");
        evening.Until(() => !ProfileHeader.CanDisplayNotifications, 5);
        evening.Until(() => ProfileHeader.CanDisplayNotifications, 5);

        ProfileHeader.AdWatchStarted();
        evening.Pass(20);
        Assert.False(ProfileHeader.CanDisplayNotifications);
        ProfileHeader.AdWatchEnded();
        evening.Pass(4);
        Assert.False(ProfileHeader.CanDisplayNotifications);
        evening.Pass(2);
        Assert.True(ProfileHeader.CanDisplayNotifications);
    }

    public void Dispose() => evening.Dispose();

    private ProfileHeader LogIn()
    {
        evening.Start();
        evening.LogIn();
        evening.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.GameChooser);
        return evening.Eyes.Find<ProfileHeader>();
    }
}
