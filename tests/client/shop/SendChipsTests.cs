/*
 * Plays giving chips to a friend from the lobby: the tests open the window, type or click in it,
 * and compare the field, the requests and the messages with what the house has booked. Befriend
 * and Give change the house directly, while Open brings up the window. Balance and windows live in
 * shared statics, so the tests that loop over cases set the balance before opening and clear away
 * what a case leaves behind.
 */
using client.shop.gifts;
using core.models.players;
using house.accounts;
using house.games;

namespace tests.client.shop;

public sealed class SendChipsTests : IDisposable
{
    private readonly Shopper shopper = new();

    /// <summary>
    /// The cases pin down the rule for amounts: at least 10,000, rounded down to a step of 5,000,
    /// and no more than the balance. Untouched, the field starts at half the balance, so 25,000
    /// gives 12,500 and shows 10,000. With 5e9 chips the int range is the cap: 2,147,483,647 rounds
    /// down to 2,147,480,000.
    /// </summary>
    [Fact]
    public void The_field_always_shows_what_will_be_sent()
    {
        (double Balance, string? Typed, string Shown)[] cases =
        [
            (10_000, null, "10,000"), (25_000, null, "10,000"), (100_000, null, "50,000"), (100_000, "12345", "10,000"), (100_000, "3000", "10,000"),
            (100_000, "75,000", "75,000"), (100_000, "75 000", "75,000"), (102_000, "999999", "100,000"), (100_000, "many", "50,000"),
            (100_000, "NaN", "50,000"), (5e9, "9000000000", "2,147,480,000"),
        ];
        foreach (var (n, (balance, typed, shown)) in cases.Index())
        {
            Player.self.balance = balance;
            // A fresh id for each case, all a's and then all b's, because an unanswered gift is
            // found again when the window opens for the same friend.
            var window = Open(new string((char)('a' + n), 32));
            if (typed != null) window.InputEdited(typed);
            Assert.Equal(shown, window.ValueInput.Text);
            window.Send();
            Assert.EndsWith("|" + shown.Replace(",", ""), shopper.Sent[^1].Replace(".00", ""));
            WindowManager.Instance.Back();
        }
    }

    /// <summary>
    /// A typed amount that needs no change goes out on the first click. One that had to be
    /// corrected, such as 500 to 10,000, is shown first and needs a second click.
    /// </summary>
    [Fact]
    public void One_click_sends_what_was_typed_and_only_shows_what_it_had_to_correct()
    {
        (string Typed, string Shown, bool Sends)[] cases =
        [
            ("15000", "15,000", true), ("75 000", "75,000", true),
            ("500", "10,000", false), ("3000000", "100,000", false), ("many", "50,000", false),
        ];
        foreach (var (typed, shown, sends) in cases)
        {
            Player.self.balance = 100_000;
            var window = Open(new string('a', 32));
            shopper.Wait(1);
            shopper.Click(window.ValueInput);
            shopper.Client.Eyes.Press(Key.LeftControl, Key.A).Type(typed);
            shopper.Sent.Clear();
            shopper.Click(window.SendButton);
            Assert.Equal((shown, sends ? 1 : 0), (window.ValueInput.Text, Given().Length));
            shopper.Wait(1);
            if (!sends) shopper.Click(window.SendButton);
            // By now both kinds of case have sent exactly one gift, of the amount shown.
            Assert.EndsWith("|" + shown.Replace(",", ""), Assert.Single(Given()).Replace(".00", ""));
            shopper.Wait(1);
            for (; WindowManager.Instance.HasPopup; shopper.Client.Pass(0)) WindowManager.Instance.ClosePopup();
        }

        string[] Given() => [.. shopper.Sent.Where(request => request.StartsWith("GIVE_FRIEND_MONEY"))];
    }

    [Fact]
    public void What_is_being_typed_outlasts_a_lost_connection_and_the_loss_of_chips()
    {
        var window = Open(new string('a', 32));
        shopper.Wait(1);
        shopper.Click(window.ValueInput);
        shopper.Client.Eyes.Press(Key.LeftControl, Key.A).Type("many");
        Player.self.balance = 20_000;
        window.OnActivated();
        Assert.Equal("many", window.ValueInput.Text);
        shopper.Click(window.SendButton);
        // Text that can't be read falls back to the last good amount, 50,000 here, cut to the
        // 20,000 chips left. Half the new balance would have been 10,000.
        Assert.Equal("20,000", window.ValueInput.Text);
    }

    [Fact]
    public void Chips_reach_a_friend_and_every_other_end_is_told()
    {
        var friend = shopper.InHouse((casino, _) => casino.Regulars.All.First().Id);
        shopper.Click(Open(friend).SendButton);
        Assert.True(shopper.Client.Sees("alert", "GIVE_FRIEND_MONEY_REJ_NOT_FRIENDS"));
        WindowManager.Instance.ClosePopup();
        shopper.Wait(0.5);
        Assert.False(WindowManager.Instance.HasPopup);

        shopper.InHouse((casino, player) =>
        {
            casino.People.Friendships.Ask(casino.Accounts.ById(friend)!, player);
            casino.People.Friendships.Accept(player, casino.Accounts.ById(friend)!);
            return true;
        });
        var window = Open(friend);
        shopper.Click("More");
        shopper.Click(window.SendButton);
        shopper.Reads("users", "SEND_CHIPS_SUCCESS", new LParams { ["money"] = "55,000", ["name"] = "Wren" });
        Assert.Equal((45_000, WindowID.GameChooser), (Player.self.balance, Shopper.Current));

        // What didn't get through can be sent again as it was.
        window = Open(friend);
        // Half of 45,000 is 22,500, shown as 20,000; one step less makes 15,000.
        shopper.Click("Less");
        // Without a condition the request is lost before the house hears it, so balance, window
        // and amount stay as they were.
        shopper.Interrupted(() => shopper.Click(window.SendButton));
        shopper.Reads("errors", "UNDONE");
        Assert.Equal((45_000, WindowID.SendChips, "15,000"), (Player.self.balance, Shopper.Current, window.ValueInput.Text));
        shopper.Click("More");
        // Here the house books the gift, 45,000 less 20,000, and its answer is lost. The game
        // still has to find out that it succeeded.
        shopper.Interrupted(() => shopper.Click(window.SendButton), (_, player) => player.Balance == 25_000);
        shopper.Reads("users", "SEND_CHIPS_SUCCESS", new LParams { ["money"] = "20,000", ["name"] = "Wren" });
        Assert.Equal((25_000, false), (Player.self.balance, WindowManager.Instance.LoadingPanel.Active));

        // One chip below the smallest gift opens no window, so this can't go through Open, which
        // insists on one.
        Player.self.balance = 9_999;
        SendChipsWindow.SendChipsTo(friend, "Wren");
        shopper.Reads("users", "SEND_CHIPS_NOT_ENOUGH", new LParams { ["money"] = "10,000" });
        Assert.Equal(WindowID.GameChooser, Shopper.Current);
    }

    [Fact]
    public void A_gift_under_way_is_found_again_and_a_friends_own_chips_dont_end_it()
    {
        var (wren, sage) = (Befriend(0), Befriend(1));
        shopper.Do("ignore GIVE_FRIEND_MONEY");
        shopper.Click(Open(wren).SendButton);
        WindowManager.Instance.Back();
        var window = Open(wren);
        Assert.True(WindowManager.Instance.LoadingPanel.Active);
        Assert.False(window.SendButton.IsUsable);
        // Chips from the same friend change the balance but don't answer the waiting gift, so no
        // message may appear.
        shopper.InHouse((casino, player) => Give(casino, wren, player, 500));
        shopper.Wait(1);
        Assert.False(WindowManager.Instance.HasPopup);

        // Another friend's gift tells of itself, and leaves the first one waiting.
        WindowManager.Instance.Back();
        window = Open(sage, "Sage");
        shopper.Click("More");
        shopper.Click(window.SendButton);
        shopper.Reads("users", "SEND_CHIPS_SUCCESS", new LParams { ["money"] = "55,000", ["name"] = "Sage" });
        shopper.Wait(10);
        shopper.Reads("users", "SEND_CHIPS_UNANSWERED");
        Assert.Equal(2, shopper.Sent.Count(request => request.StartsWith("GIVE_FRIEND_MONEY")));
    }

    [Fact]
    [Trait("Casino", "ours")]
    public void Chips_that_come_back_at_once_dont_make_the_own_gift_undone()
    {
        var friend = Befriend(0);
        // The condition runs in the house. Once the gift is booked and 50,000 are left, it gives
        // the same sum back, so the balance is 100,000 again and can't show by itself that the
        // gift went through.
        shopper.Interrupted(() => shopper.Click(Open(friend).SendButton), (casino, player) =>
            player.Balance == 50_000 && Give(casino, friend, player, 50_000));
        shopper.Reads("users", "SEND_CHIPS_SUCCESS", new LParams { ["money"] = "50,000", ["name"] = "Wren" });
        Assert.Equal(100_000, Player.self.balance);
    }

    public void Dispose() => shopper.Dispose();

    /// <summary>
    /// Asking must come before accepting. The friend gets 100,000 chips so that Give has something
    /// to draw on.
    /// </summary>
    private string Befriend(int regular) => shopper.InHouse((casino, player) =>
    {
        var friend = casino.Regulars.All.ElementAt(regular);
        casino.Ledger.Give(friend, 100_000, Reason.Operator);
        casino.People.Friendships.Ask(friend, player);
        casino.People.Friendships.Accept(player, friend);
        return friend.Id;
    });

    /// <summary>
    /// Returns true so that it can serve as a condition for Interrupted as well as a question for
    /// InHouse.
    /// </summary>
    private static bool Give(Casino casino, string friend, Account player, decimal chips)
    {
        casino.People.Friendships.GiveChips(casino.Accounts.ById(friend)!, player, chips);
        return true;
    }

    private static SendChipsWindow Open(string friend, string name = "Wren")
    {
        SendChipsWindow.SendChipsTo(friend, name);
        return Shopper.Window<SendChipsWindow>();
    }
}
