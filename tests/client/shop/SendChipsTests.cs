using client.shop.gifts;
using core.models.players;

namespace tests.client.shop;

public sealed class SendChipsTests : IDisposable
{
    private readonly Shopper shopper = new();

    [Fact]
    public void The_field_always_shows_what_will_be_sent()
    {
        (double Balance, string? Typed, string Shown)[] cases =
        [
            (10_000, null, "10,000"), (25_000, null, "10,000"), (100_000, null, "50,000"), (100_000, "12345", "10,000"), (100_000, "3000", "10,000"),
            (100_000, "75,000", "75,000"), (100_000, "75 000", "75,000"), (102_000, "999999", "100,000"), (100_000, "many", "50,000"),
            (100_000, "NaN", "50,000"), (5e9, "9000000000", "2,147,480,000"),
        ];
        foreach (var (balance, typed, shown) in cases)
        {
            Player.self.balance = balance;
            var window = Open(new string('a', 32));
            if (typed != null) window.InputEdited(typed);
            Assert.Equal(shown, window.ValueInput.Text);
            window.Send();
            Assert.EndsWith("|" + shown.Replace(",", ""), shopper.Sent[^1].Replace(".00", ""));
            WindowManager.Instance.Back();
        }
    }

    [Fact]
    public void Chips_reach_a_friend_and_every_other_end_is_told()
    {
        var friend = shopper.InHouse((casino, _) => casino.Regulars.All.First().Id);
        shopper.Click(Open(friend).SendButton);
        WindowManager.Instance.ClosePopup();
        shopper.Reads("users", "SEND_CHIPS_FAIL");

        shopper.InHouse((casino, player) =>
        {
            casino.People.Friendships.Ask(casino.Accounts.ById(friend)!, player);
            casino.People.Friendships.Accept(player, casino.Accounts.ById(friend)!);
            return true;
        });
        var window = Open(friend);
        shopper.Click("More");
        shopper.Click(window.SendButton);
        shopper.Reads("users", "SEND_CHIPS_SUCCESS");
        Assert.Equal((45_000, WindowID.GameChooser), (Player.self.balance, Shopper.Current));

        shopper.Unheard(() => shopper.Click(Open(friend).SendButton), 11);
        shopper.Reads("users", "SEND_CHIPS_UNANSWERED");
        Assert.False(WindowManager.Instance.LoadingPanel.Active);

        Player.self.balance = 9_999;
        SendChipsWindow.SendChipsTo(friend, "Wren");
        shopper.Reads("users", "SEND_CHIPS_NOT_ENOUGH", new LParams { ["money"] = "10,000" });
        Assert.Equal(WindowID.GameChooser, Shopper.Current);
    }

    public void Dispose() => shopper.Dispose();

    private static SendChipsWindow Open(string friend)
    {
        SendChipsWindow.SendChipsTo(friend, "Wren");
        return Shopper.Window<SendChipsWindow>();
    }
}
