using System.Text;
using house.bots;
using house.games.poker;
using house.shop;

namespace tests.house.shop;

/// <summary>What the house checks, whatever a client sends.</summary>
public sealed class ShopTests : IDisposable
{
    private readonly Room room = new();
    private readonly Room.Person ann, bob;

    public ShopTests()
    {
        ann = room.Enter("Ann");
        bob = room.Enter("Bob");
    }

    private Shop Shop => room.Casino.Shop;

    [Fact]
    public void A_receipt_is_good_once_for_anybody_and_only_as_it_was_signed()
    {
        var receipt = Shop.Orders.Sign(Package.Find("chip_20k")!);
        foreach (var forged in (string[])[receipt.Replace("chip_20k", "chip_2m"), receipt[..^1], receipt.Insert(10, "X"), "chip_20k", ".."])
            Assert.Equal("INVALID", Redeem(ann, forged));
        // Whoever sends it again has missed the answer, and hears it without a second credit.
        for (var i = 0; i < 2; i++) Assert.Null(Redeem(ann, receipt));
        Assert.Equal("ALREADY", Redeem(bob, receipt));
        // The newcomer's bonus is good for one purchase.
        Assert.Null(Redeem(ann, Shop.Orders.Sign(Package.Find("chip_20k")!)));
        Assert.Equal((10_000 + 30_000 + 20_000, 10_000), (ann.Account.Balance, bob.Account.Balance));
    }

    [Fact]
    public void Whoever_is_deciding_in_the_store_gets_the_bonus_that_it_named_though_that_has_ended_meanwhile()
    {
        var (small, large) = (Package.Find("chip_20k")!, Package.Find("chip_125k")!);
        var monday = new DateTimeOffset(2026, 3, 2, 0, 0, 0, TimeSpan.Zero);
        // One of the two weeks is the better one.
        for (var week = 0; week < 2; week++, monday += TimeSpan.FromDays(7))
        {
            var promised = At(-5, large, Shop.Bonuses.On);
            Assert.Equal(Math.Max(promised, At(300, large, Shop.Bonuses.On)), At(300, large, Shop.Bonuses.Use));
            Assert.Equal(At(900, large, Shop.Bonuses.On), At(900, large, Shop.Bonuses.Use));
        }
        var tokens = ann.Account.Belongings.Tokens;
        tokens[0] = tokens[0] with { Until = monday };
        Assert.Equal((10_000, 0), (At(-5, small, Shop.Bonuses.On), At(300, small, Shop.Bonuses.On)));
        Assert.Equal((10_000, 0), (At(300, small, Shop.Bonuses.Use), At(300, small, Shop.Bonuses.Use)));

        int At(double seconds, Package package, Func<Account, Package, int> ask)
        {
            room.Casino.Scheduler.SetDate(monday.AddSeconds(seconds), room.Casino.Uptime);
            return ask(ann.Account, package);
        }
    }

    [Fact]
    public void The_bonus_shop_minds_points_and_stock_and_a_prize_takes_only_its_owners_address()
    {
        Assert.Contains("_REJ", ann.Ask("xp_gifts", "BUY_XP_GIFT|chip-case"));
        Assert.Contains("_REJ", ann.Ask("xp_gifts", "BUY_XP_GIFT|trophy"));
        room.Casino.Ledger.GivePoints(ann.Account, 60_000, Reason.Operator);
        for (var i = 0; i < 4; i++) ann.Ask("xp_gifts", "BUY_XP_GIFT|chip-case");
        Assert.Equal((3, 61_500 - 36_000), (ann.Account.Belongings.Prizes.Count, ann.Account.Points));

        var prize = ann.Account.Belongings.Prizes[0];
        Assert.Contains("_REJ", bob.Ask("player", Address("Bob")));
        ann.Ask("player", Address("Ann"));
        room.Until(() => !Shop.Prizes.IsPending(prize));
        ann.Ask("player", Address("Too late"));
        Assert.Equal("Ann", prize.Address[0]);

        string Address(string name) =>
            $"SET_TXN_CONTACT_DATA|{prize.Id}|{name}|HU|Vác|2600|Main 1|a@example.com|";
    }

    [Fact]
    public void Gifts_cost_their_price_belong_to_their_owner_and_wear_out()
    {
        var table = ann.Create();
        ann.Sit(table, 0);
        Assert.Contains("NOT_AVAILABLE", Buy(bob, "coffee|0"));
        bob.Sit(table, 1);
        var before = ann.Account.Balance;
        Assert.Contains("SUBSCRIPTION_EXPIRED", Buy(ann, "crown|1"));
        Assert.Contains("NOT_AVAILABLE", Buy(ann, "coffee|5"));
        room.Casino.Ledger.GiveVipDays(ann.Account, 1, Reason.Operator);
        Assert.Contains("NOT_ENOUGH_BALANCE", Buy(ann, "crown|0|1"));
        ann.Ask("gifts", "GIFT_AUTOSHOW_ENABLE|0");
        Buy(ann, "coffee|0|1|1|5");
        Assert.Equal(before - 40, ann.Account.Balance);
        Assert.Null(TableGifts.ShownBy(ann.Account));

        var coffee = TableGifts.ShownBy(bob.Account)!;
        Assert.Contains("_REJ", ann.Ask("gifts", $"DELETE_GIFT|{table.Instance}|{coffee.Id}"));
        Assert.Contains("_REJ", ann.Ask("gifts", $"SET_ACTIVE_GIFT|{table.Instance}|{coffee.Id}"));
        var latecomer = room.Enter("Cy").Join(table);
        Assert.Equal(1, latecomer.Heard.Single(message => message.command == "CA_MSG_SET_ACTIVE_GIFT_ACK").Json.Integer("chair"));

        room.Until(() => bob.Account.Belongings.Gifts.Count == 0);
        Assert.Equal(10, coffee.HandsShown);
        Assert.Contains(bob.Heard, message => message.command == "CA_MSG_DELETE_GIFT_ACK");
        // One that is put away keeps.
        Assert.Equal(0, Assert.Single(ann.Account.Belongings.Gifts).HandsShown);

        string Buy(Room.Person giver, string what) => giver.Ask("gifts", $"BUY_GIFT|{table.Instance}|{what}");
    }

    [Fact]
    public void Packages_of_chips_are_recommended_only_where_they_are_sold()
    {
        Assert.Contains("chips", Recommended());
        Shop.HasStore = false;
        Assert.DoesNotContain("chips", Recommended());

        IEnumerable<string?> Recommended()
        {
            ann.Ask("ads", "LIST_ADS");
            return ann.Heard[^1].Json.Records("ads").Select(promotion => promotion.Text("name"));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bonus_on_chips_is_given_only_where_they_are_sold(bool hasStore)
    {
        Shop.HasStore = hasStore;
        Shop.Presents.Begin();
        for (var tomorrow = room.Casino.UptimeIn(24 * 3600); room.Casino.Scheduler.Step(tomorrow);) { }
        Assert.Equal(hasStore, ann.Account.Belongings.Tokens.Exists(token => token.Type == "rnd_gift"));
    }

    [Fact]
    public void A_video_pays_once_and_five_are_allowed_a_day()
    {
        var (id, check) = Shop.Adverts.BeginVideo(ann.Account);
        room.Wait(7.5);
        // Whoever reports it again has missed the answer.
        Assert.Equal([false, true, true], new[] { $"{id}_X", $"{id}_{check}", $"{id}_{check}" }.Select(Shop.Adverts.EndVideo));
        for (var i = 0; i < 4; i++) Assert.Contains("_ACK", ann.Ask("ads", "PLINTH_AD_VIEW"));
        Assert.Contains("_REJ", ann.Ask("ads", "PLINTH_AD_VIEW"));
        Assert.Equal(10_500, ann.Account.Balance);
        for (var tomorrow = room.Casino.UptimeIn(24 * 3600); room.Casino.Scheduler.Step(tomorrow);) { }
        Assert.Equal(0, Shop.Adverts.VideosUsed(ann.Account));
    }

    [Fact]
    public void What_a_clock_that_was_ahead_has_used_up_is_back_a_day_after_it_was_set_right()
    {
        var (account, ahead) = (ann.Account, room.Casino.Now.AddYears(1));
        account.Shared.AddRange(Enumerable.Repeat(ahead, 5));
        account.Belongings.Videos.AddRange(Enumerable.Repeat(ahead, 5));
        account.LastRefill = ahead;
        room.Casino.Ledger.Take(account, 9000, Reason.Operator);
        (string, string)[] requests = [("player", "UPLOAD_SCREENSHOT_START|"), ("ads", "PLINTH_AD_VIEW"), ("cashier", "REFILL_BALANCE")];
        foreach (var (manager, request) in requests) Assert.Contains("_REJ", ann.Ask(manager, request));
        var prize = new Prize(1, "trophy", PrizeSource.BonusShop, ahead) { Leaves = ahead.AddMinutes(10) };
        Assert.False(Shop.Prizes.IsPending(prize));

        for (var tomorrow = room.Casino.UptimeIn(24 * 3600); room.Casino.Scheduler.Step(tomorrow);) { }

        foreach (var (manager, request) in requests) Assert.Contains("_ACK", ann.Ask(manager, request));
    }

    [Fact]
    public void The_house_gives_presents_and_the_regulars_give_gifts_now_and_then()
    {
        room.Casino.Start(70);
        Shop.Presents.Begin();
        GiftGiving.Begin(room.Casino);
        var table = room.Casino.Games.Values.OfType<PokerTable>().First(table => table is { Privacy: "public", Chairs: 6, Tournament: null });
        var gifts = 0;
        Shop.Gifts.Given += (_, _, _) => gifts++;
        ann.Sit(table);
        var end = room.Casino.Now.AddMinutes(30);
        room.Until(() => room.Casino.Now >= end);
        Assert.InRange(gifts, 1, 12);
        Assert.InRange(ann.Heard.Count(message => message.command == "CA_MSG_RANDOM_GIFT"), 2, 8);

        // Whoever hears of a special prize takes it for their own.
        bob.Heard.Clear();
        Shop.Presents.Give(ann.Account, "spec", 1);
        bob.Listen();
        Assert.Empty(bob.Heard);
    }

    [Fact]
    public void A_regular_leaves_the_gifts_on_the_last_table()
    {
        var regular = room.Casino.Accounts.Add(new Account { Id = "regular", Name = "Wren", IsBot = true });
        room.Casino.Ledger.Give(regular, 1000, Reason.Opening);
        var (first, last) = (ann.Create(), bob.Create());
        foreach (var table in (PokerTable[])[first, last]) table.TakeChair(regular, 1);
        ann.Sit(first, 0).Ask("gifts", $"BUY_GIFT|{first.Instance}|coffee|1");

        last.LeaveChair(regular);
        Assert.Equal("coffee", TableGifts.ShownBy(regular)?.Name);
        first.LeaveChair(regular);
        Assert.Empty(regular.Belongings.Gifts);
    }

    [Fact]
    public void Nobody_can_be_buried_under_gifts()
    {
        var table = ann.Create();
        ann.Sit(table, 0);
        bob.Sit(table, 1);
        room.Casino.Ledger.Give(ann.Account, 10_000, Reason.Operator);
        ann.Ask("gifts", $"BUY_GIFT|{table.Instance}|cactus|1");
        bob.Ask("gifts", "GIFT_AUTOSHOW_ENABLE|0");
        for (var i = 0; i < TableGifts.MostKept + 5; i++)
            ann.Ask("gifts", $"BUY_GIFT|{table.Instance}|coffee|1");
        Assert.Equal((TableGifts.MostKept, "cactus"), (bob.Account.Belongings.Gifts.Count, TableGifts.ShownBy(bob.Account)?.Name));
    }

    public void Dispose() => Assert.True(room.Casino.Ledger.AddsUp);

    private static string? Redeem(Room.Person buyer, string receipt)
    {
        buyer.Heard.Clear();
        buyer.Ask("cashier", "GOOGLE_IAP_RECEIPT_CHIP|" + Convert.ToBase64String(Encoding.UTF8.GetBytes(receipt)));
        return buyer.Heard[0].Json.Records("items").Single().Text("reason");
    }
}
