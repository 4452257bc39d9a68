/*
 * Buys VIP days and chips, orders a prize and opens the promotions, as one stage of the walk that
 * starts and ends in the lobby. BuyAPackage serves both purchases with whichever shop is open, and
 * OrderAPrize takes over in the bonus shop and leads back to the lobby. Looking at a window marks
 * it as visited, which Everywhere checks at the end.
 */
using client.shop.ads;
using client.shop.points;
using client.shop.purchases;
using client.ui.windows;
using core.models.players;
using static tests.play.doors.Walker;

namespace tests.play.doors;

// VIP days, chips, a prize and the promotions.
internal sealed partial class Walk
{
    private void Shops()
    {
        me.Click("HeaderMenuButton");
        me.Pause(0.3);
        me.Look("side-menu");
        Entry(Text("menu", "HISTORY"));
        me.Arrive(WindowID.VIPRequestWindow, "vip-gate");
        me.Open("VIPShopButton", WindowID.BuyVIP);
        BuyAPackage("vip");
        // The entry clicked before the gate is followed up once VIP is bought, so no second click
        // is needed.
        me.Arrive(WindowID.History);
        me.Escape(WindowID.GameChooser);

        me.Open(Text("gamechooser", "BTN_CHIP_SHOP"), WindowID.BuyChips);
        var before = Player.self.balance;
        BuyAPackage("chips");
        Assert.True(Player.self.balance > before);
        me.Escape(WindowID.GameChooser);

        Menu("DELIVERIES", WindowID.DeliveryItems, "prizes-none");
        me.Open(Text("gamechooser", "BTN_BONUS_SHOP"), WindowID.BonusShop, "bonus-shop");
        OrderAPrize();

        ClickInHeader(Header.AdButtonPanel, "AdButtonPanel");
        // OpenAnAccount set this to 3 so that the promotions' turn comes soon; that turn has now
        // been used.
        Header.RefillDuration = 60;
        me.Until(() => AdWindow.Instance is { IsLive: true, Headline.Text: not "" }, "a promotion");
        me.Look("promotion");
        // It lies over the lobby, which stays the current window.
        me.Visited.Add(WindowID.Ad);
        me.Click("CloseAd");
        me.Click("AdShowerButton");
        me.Pause(1);
        me.Look("clip");
        me.Click("SkipClip");
    }

    /// <summary>
    /// Returns right after the last click, so the caller has to wait for or check what the purchase
    /// brought.
    /// </summary>
    private void BuyAPackage(string name)
    {
        me.Until(() => Scenes.All<PackageCard>().Any(), "the packages");
        me.Pause(1.5);
        me.Look(name + "-shop");
        me.Click(Scenes.All<PackageCard>().First().BuyButton);
        me.See("PracticeBuy");
        me.Look(name + "-store");
        me.Click("PracticeBuy");
        me.See("CloseSuccess");
        me.Pause(0.7);
        me.Look(name + "-bought");
        me.Click("CloseSuccess");
    }

    private void OrderAPrize()
    {
        me.Click(me.See("Item2").Below<Button>()!);
        me.Look("bonus-cart");
        me.Click(((BonusShopWindow)WindowManager.Instance.CurrentWindow!).BuyButton);
        me.Arrive(WindowID.DeliveryItems, "prizes");
        me.Open(Text("shipping", "BTN_FILL_IN"), WindowID.DeliveryForm);
        me.Fill("NameField", "Juniper");
        // Fill leaves the caret in the name field, and each Tab moves one field on. The empty text
        // only skips its field: seven Tabs, six texts typed.
        foreach (var text in (string[])["j@example.com", "j@example.com", "-", "", "Eger", "3300", "Kert 1"])
        {
            game.Press("Tab");
            if (text != "") game.Type(text);
        }
        me.Look("address");
        me.Open("DispatchButton", WindowID.DeliveryItems);
        me.Read("prizes-sent");
        me.Back(WindowID.GameChooser);
    }
}
