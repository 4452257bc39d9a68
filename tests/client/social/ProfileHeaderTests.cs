/*
 * Drives a headless client against its house to test the header's balance, its free chips and the
 * panels that take turns in it. LogIn starts the client, waits for the game chooser and returns
 * the header found on screen. The tests then change balances by commands to the house and let time
 * run with Until and Pass, so an assertion speaks of the moment that the wait before it has
 * reached. xUnit makes a new instance for each test, which gives each one its own client, and
 * Dispose ends it.
 */
using client.social;
using core.models.players;

namespace tests.client.social;

public sealed class ProfileHeaderTests : IDisposable
{
    private readonly HeadlessGame client = new();

    [Fact]
    public void Free_chips_are_offered_while_there_are_few_and_counted_into_the_balance()
    {
        var header = LogIn();
        Assert.False(header.RefillButton.Node.Active);
        client.House.Do("balance 1200");
        client.Until(() => header.RefillButton.Node.Active);
        // The offer fills the balance up to 5,000: 1,200 + 3,800.
        Assert.Equal("+3,800", header.RefillAmountLabel.Text);

        // It slides in over the balance. The click itself sends for the chips: whoever is in a game a moment later doesn't miss them.
        client.Until(() => header.BalanceLabel.Color.A == 0);
        client.Eyes.Click(header.RefillButton);
        client.Pass(0.1);
        Assert.Equal(5000, Player.self.balance);
        // The player's balance is complete already; the label still has to count up to it.
        client.Until(() => header.BalanceLabel.Text == "5,000", 5);
        Assert.False(header.RefillButton.Node.Active);
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void The_next_free_chips_come_after_a_while_also_for_whoever_comes_back_with_many_and_loses_them()
    {
        var header = LogIn();
        AssertOffer(isPossible: true);
        client.Until(() => header.BalanceLabel.Color.A == 0);
        client.Eyes.Click(header.RefillButton);
        client.Until(() => !header.RefillButton.Node.Active);
        AssertOffer(isPossible: false);
        // Having 9,000 before leaving must not end the wait: somebody gets an offer, but player
        // comes back to the timer.
        client.House.Do("balance 9000");
        ChangeTo("somebody");
        AssertOffer(isPossible: true);
        ChangeTo("player");
        AssertOffer(isPossible: false);

        // Ends with the button hidden, so that the wait in AssertOffer cannot be met by an offer
        // left over from before.
        void ChangeTo(string name)
        {
            ConnectionManager.Instance.Disconnect();
            client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.Login);
            client.LogIn(name);
            client.Until(() => !header.RefillButton.Node.Active);
        }

        // A low balance brings the button in either case. What differs is whether it can be
        // clicked or the timer shows, and exactly one of the two must hold.
        void AssertOffer(bool isPossible)
        {
            client.House.Do("balance 300");
            client.Until(() => header.RefillButton.Node.Active);
            client.Pass(0.1);
            Assert.Equal((isPossible, !isPossible), (header.RefillButton.Interactable, header.RefillTimerLabel.Node.Active));
        }
    }

    [Fact]
    public void What_waits_for_the_button_of_free_chips_to_slide_out_runs_once()
    {
        var header = LogIn();
        client.House.Do("balance 1200");
        client.Until(() => header.RefillButton.Node.Active);
        client.Until(() => header.BalanceLabel.Color.A == 0);
        var slidOut = 0;
        header.Rotation.RefillSlideOut(() => slidOut++);
        client.Until(() => header.BalanceLabel.Color.A == 1, 1.5);
        // A second call gets time to show up in the count.
        client.Pass(0.1);
        Assert.Equal(1, slidOut);
    }

    [Fact]
    public void Each_player_finds_the_whole_balance_at_once()
    {
        var header = LogIn();
        ComesWith("100,000");
        LoginController.Instance.Logout();
        client.Until(() => !LoginController.IsLoggedIn);
        client.LogIn("Wagtail", "Player1");
        ComesWith("20,000");

        // Takes the first text that is not empty, so a balance that counted up would be caught at
        // a lower number.
        void ComesWith(string balance)
        {
            client.Until(() => header.BalanceLabel.Text != "");
            Assert.Equal(balance, header.BalanceLabel.Text);
        }
    }

    [Theory]
    [InlineData(1024)]
    [InlineData(1920)]
    public void A_long_name_and_its_key_leave_room_for_a_fortune_on_a_screen_that_is_or_becomes_narrow(int before)
    {
        ((DisplayNone)App.Current.Display).Size = new Vector2(before, 768);
        // The size is set before the start, so the first layout has that width. With 1024 the
        // later resize changes nothing; with 1920 it narrows a header that is already filled.
        client.Start();
        client.LogIn("SzentgyorgyvolgyiKleopatra1978", "Player1");
        client.House.Do("vip 30");
        client.House.Do("balance 123456789012");
        var header = client.Eyes.Find<ProfileHeader>();
        client.Until(() => header.BalanceLabel.Text == "123,456,789,012" && header.VIPIcon.Node.Active);
        ((DisplayNone)App.Current.Display).Size = new Vector2(1024, 768);
        client.Look(0.2);
        var (key, coin) = (header.VIPIcon.Rect.Pixels, header.BalanceIcon.Rect.Pixels);
        // The right edge of the key must end at least one pixel before the coin begins.
        Assert.InRange(key.X + key.Width, 1, coin.X - 1);
    }

    [Fact]
    public void Nothing_lies_over_the_balance_while_it_counts_or_while_a_reward_is_on_its_way()
    {
        LogIn();
        client.Until(() => ProfileHeader.CanDisplayNotifications);
        client.House.Do("balance 50000");
        client.Until(() => !ProfileHeader.CanDisplayNotifications, 5);
        client.Until(() => ProfileHeader.CanDisplayNotifications, 5);

        ProfileHeader.AdWatchStarted();
        client.Pass(20);
        Assert.False(ProfileHeader.CanDisplayNotifications);
        ProfileHeader.AdWatchEnded();
        // Still blocked at 4 after the end, free by 4 + 2 = 6.
        client.Pass(4);
        Assert.False(ProfileHeader.CanDisplayNotifications);
        client.Pass(2);
        Assert.True(ProfileHeader.CanDisplayNotifications);
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void A_chip_bonus_and_the_offers_take_turns_with_the_player_but_not_in_their_own_windows()
    {
        var turns = LogIn().Rotation;
        // 352 samples at steps of 0.25 cover 88 of game time. The balance must be fully visible in
        // each, while the player may be gone or faded in 1 to 35 of them, about a tenth at most.
        var hidden = Enumerable.Range(0, 352).Count(_ =>
        {
            client.Pass(0.25);
            Assert.True(turns.BalanceText is { IsLive: true, Color.A: 1 }, "The balance is hidden.");
            return turns.ProfilePanel is not { IsLive: true, Alpha: 1 };
        });
        Assert.InRange(hidden, 1, 35);

        turns.RefillDuration = 5;
        client.Until(() => turns.ChipsBonusPanel is { IsLive: true, Alpha: 1 });
        Assert.False(turns.ProfilePanel.IsLive);
        client.Eyes.Click(turns.BonusImage);
        Assert.Equal(WindowID.BuyChips, WindowManager.Instance.CurrentWindow!.ID);

        client.Until(() => turns.AdButtonPanel.IsLive);
        client.Until(() => !turns.AdButtonPanel.IsLive);
        // Ends on whichever panel comes next, so the assertion below fails if the bonus gets a
        // turn in its own window.
        client.Until(() => turns.AdButtonPanel is { IsLive: true, Alpha: 1 } || turns.ChipsBonusPanel.IsLive);
        Assert.False(turns.ChipsBonusPanel.IsLive);

        // A game hides the header in the middle of a turn; afterwards the player is there again.
        WindowManager.Instance.Header.Show(false).Show();
        Assert.Equal((true, 1, false), (turns.ProfilePanel.IsLive, turns.ProfilePanel.Alpha, turns.AdButtonPanel.IsLive));
    }

    public void Dispose() => client.Dispose();

    private ProfileHeader LogIn()
    {
        client.Start();
        client.LogIn();
        client.Until(() => WindowManager.Instance.CurrentWindow?.ID == WindowID.GameChooser);
        return client.Eyes.Find<ProfileHeader>();
    }
}
