using client.games.buyin;
using client.games.multitable;
using client.ui.popups;
using core.models.players;
using core.models.poker;
using core.state;

namespace tests.client.games.poker;

/// <summary>The dialog that asks for an amount of chips.</summary>
public sealed class BuyInTests : IDisposable
{
    private readonly HeadlessGame client = new();
    private readonly List<string> answers = [];

    public BuyInTests()
    {
        client.Start();
        Player.self.balance = 1e9;
    }

    private static BuyInWindow Dialog => (BuyInWindow)WindowManager.Instance.GetWindow(WindowID.BuyIn)!;

    public void Dispose() => client.Dispose();

    [Fact]
    public void What_is_shown_is_what_is_sent()
    {
        foreach (var (min, max, step, typed, shown, sent) in new (double, double, double, string, string, double)[]
            {
                (400, 2000, 20, "1234", "1,220", 1220),
                (400, 2000, 20, "100", "400", 400),
                (400, 2000, 20, "5,000", "2,000", 2000),
                (400, 2000, 20, "chips", "800", 800),
                // The smallest amount is no multiple of the step, and nothing below it is ever taken.
                (450, 2000, 100, "470", "450", 450),
                (7, 12_345_678, 1.4, "12345677", "12,000,000", 12_000_000),
                (7, 123_456_789, 2, "123456787", "123,456,786", 123_456_786),
                // Nor is the largest, which is what "At most" promises.
                (100, 535, 10, "535", "535", 535),
                (7, 123_456_789, 2, "200000000", "123,456,789", 123_456_789),
                (0, 20, 0, "0", "1", 1),
            })
        {
            Ask("a", min, max, 800, step);
            Dialog.ValueInput.Text = typed;
            Assert.Contains($" {shown} ", Dialog.SendButton.Text!.Text);
            Dialog.InputEdited(typed);
            Assert.Equal(shown, Dialog.ValueInput.Text);
            Dialog.BuyIn();
            client.Until(() => answers.Count > 0);
            Assert.Equal(["a " + sent.ToString(System.Globalization.CultureInfo.InvariantCulture)], answers);
            answers.Clear();
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void What_is_typed_takes_the_place_of_the_proposed_amount(int clicks)
    {
        Ask("a", 100, 10_000, 6000, 10);
        client.Eyes.Wait(1);
        for (; clicks > 0; clicks--) client.Eyes.Click(Dialog.ValueInput);
        client.Eyes.Type("300").Press(Key.Enter);
        client.Until(() => answers.Count > 0);
        Assert.Equal(["a 300"], answers);
    }

    [Fact]
    public void A_table_with_half_chips_promises_whole_ones()
    {
        var table = new TexasHoldem { iname = "sps-1", name = "Azalea", bblind = 5, eff_buyin_min = 100, eff_buyin_max = 232.5 };
        MultiTable.Instance.Poker.Chips.Ask(table, _ => { }, () => { });
        Assert.Contains("232\n", Dialog.TermsText.Text);
        Assert.Equal(232, Dialog.AmountSlider.Max);
    }

    [Theory]
    [InlineData(900, 0, WindowID.BuyChips, "")]
    [InlineData(0, 600, WindowID.BuyChips, "")]
    [InlineData(5000, 991, WindowID.BuyIn, "9")]
    [InlineData(5000, 1000, WindowID.Login, "")]
    public void A_poker_table_asks_only_for_chips_that_it_would_take(int balance, int seated, WindowID opens, string offered)
    {
        Player.self.balance = balance;
        var table = new TexasHoldem { iname = "sps-1", name = "Azalea", bblind = 10, buyin_max = 5000, eff_buyin_min = 1000, eff_buyin_max = 1000 };
        table.self = new Player { chair = 0, chips = seated };
        Assert.Equal(opens != WindowID.Login, table.sitout_rebuy_enabled);
        MultiTable.Instance.Poker.Chips.Ask(table, _ => { }, () => { });
        Assert.Equal(opens, WindowManager.Instance.CurrentWindow?.ID);
        if (offered != "") Assert.Equal(offered, Dialog.ValueInput.Text);
    }

    [Theory]
    [InlineData(400, 2000)]
    // As many as were taken away from there.
    [InlineData(3000, 3000)]
    public void Whoever_was_out_of_chips_and_has_new_ones_can_bring_what_the_table_takes(int least, int most)
    {
        Player.self.balance = 5000;
        var table = new TexasHoldem { iname = "sps-1", name = "Azalea", bblind = 10, buyin_min = 400, buyin_max = 2000, eff_buyin_min = least, eff_buyin_max = 182 };
        table.self = new Player { chair = 0 };
        MultiTable.Instance.Poker.Chips.Ask(table, _ => { }, () => { });
        Assert.Equal((least, most), (Dialog.AmountSlider.Min, Dialog.AmountSlider.Max));
    }

    [Fact]
    public void However_it_closes_the_one_who_asked_hears_of_it_once()
    {
        Ask("first", 400, 2000, 800, 20);
        Dialog.OnActivated();
        Assert.Empty(answers);
        Ask("second", 400, 2000, 800, 20);
        Assert.Equal(["first -"], answers);
        GameManager.addGame(new TexasHoldem { iname = "sps-1" });
        GameManager.deleteGameByIname("sps-1");
        client.Pass(0.1);
        Assert.Equal(["first -", "second -"], answers);

        Ask("late", 400, 2000, 800, 20, time: 5);
        client.Pass(4.9);
        Assert.Equal(2, answers.Count);
        client.Pass(0.2);
        client.Pass(0.1);
        Assert.Equal("late -", answers[^1]);

        Ask("covered", 400, 2000, 800, 20);
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        client.Pass(0.1);
        client.Pass(0.1);
        WindowManager.Instance.Back();
        Assert.Equal(WindowID.Login, WindowManager.Instance.CurrentWindow!.ID);
        Assert.Equal(["first -", "second -", "late -", "covered -"], answers);
    }

    [Fact]
    public void A_press_in_the_last_moment_counts()
    {
        Ask("late", 400, 2000, 800, 20, time: 5);
        client.Pass(4.9);
        Dialog.BuyIn();
        client.Pass(0.2);
        client.Pass(0.1);
        Assert.Equal(["late 800"], answers);
    }

    [Fact]
    public void Only_the_end_of_its_own_game_withdraws_it()
    {
        var (own, other) = (new TexasHoldem { iname = "sps-1" }, new TexasHoldem { iname = "sps-2" });
        GameManager.addGame(own);
        GameManager.addGame(other);
        BuyInWindow.ShowWindow(400, 2000, 800, 20, 0, "", _ => answers.Add("sent"), () => answers.Add("withdrawn"), own);
        GameManager.deleteGameByIname("sps-2");
        client.Pass(0.1);
        Assert.Empty(answers);
        GameManager.deleteGameByIname("sps-1");
        client.Pass(0.1);
        Assert.Equal(["withdrawn"], answers);
    }

    [Fact]
    public void Too_few_chips_are_said_and_the_chip_shop_opens()
    {
        Player.self.balance = 399;
        Ask("poor", 400, 2000, 800, 20);
        Assert.Equal(["poor -"], answers);
        Assert.Equal(WindowID.BuyChips, WindowManager.Instance.CurrentWindow!.ID);
        Assert.True(client.Sees("alert", "CHOOSE_GAME_REJ_BALANCE"));
        Assert.Throws<ArgumentOutOfRangeException>(() => Ask("wrong", 10, 5, 5, 1));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(5000, false)]
    public void Who_has_used_up_the_free_chips_reads_when_the_next_ones_come(double atTables, bool isTold)
    {
        var self = Player.self;
        (self.balance, self.game_balance, self.refill_max) = (399, atTables, 5000);
        (self.refill_period_mins, self.last_refill_date) = (60, CoreClock.Local.AddMinutes(-18));
        Ask("poor", 400, 2000, 800, 20);
        var told = Scenes.All<MessageText>().Single(text => text.Text != "").Text;
        Assert.Equal(isTold, told.EndsWith(" " + Localized.Get("alert", "NEXT_REFILL", new LParams { ["time"] = "42:00" })));
    }

    private void Ask(string who, double min, double max, double value, double step, double time = 0) =>
        BuyInWindow.ShowWindow(min, max, value, step, time, "",
        amount => answers.Add(who + " " + Values.Text(amount)), () => answers.Add(who + " -"));
}
