/*
 * Buys, shows, hides and throws away gifts at a poker table, with the house running behind the
 * game. The constructor seats the player first, and the tests then click through the gift window
 * and compare table, player and house. Gifts looks the window up anew at each use and fails if
 * another one is current. Lose repeats an action over a broken connection, to show that it takes
 * effect once.
 */
using System.Globalization;
using client.shop.gifts;
using core.api;
using core.models.players;
using core.state;
using house.shop;
using tests.client.games.poker;
using static tests.client.games.poker.SeatedPlayer;

namespace tests.client.shop;

public sealed class TableGiftTests : IDisposable
{
    private readonly SeatedPlayer player = new();

    public TableGiftTests()
    {
        player.Sit();
        player.Wait(1);
    }

    private static SendGiftWindow Gifts => Shopper.Window<SendGiftWindow>();

    [Fact]
    public void A_round_is_bought_and_the_own_gift_is_put_away_shown_and_thrown_away()
    {
        Click("GiftIcon");
        Click("Gift-rose");
        Click(Gifts.SendButton);
        Assert.False(Gifts.UserSendButton.Interactable);
        Click(Gifts.SelectAllButton);
        var price = 100 * Table.players.Count;
        // One chip short must keep the button off, and the exact price must free it. With five
        // players seated a round costs 500, so 499 is refused.
        player.Client.House.Do($"balance {price - 1}");
        player.Client.Pass(0);
        Assert.False(Gifts.UserSendButton.Interactable);
        player.Client.House.Do($"balance {price}");
        player.Client.Pass(0);
        Click(Gifts.UserSendButton);
        Assert.False(SeatedPlayer.Window.Player5Me.GiftImage.Node.Active, "It is still in the air");
        player.Wait(2);
        Assert.Equal(0, Player.self.balance);
        Assert.All(Table.players, seat => Assert.Equal("rose", seat.gift?.name));
        Assert.Equal("gifts/rose", SeatedPlayer.Window.Player5Me.GiftImage.SpriteName);

        // The player is two hours east of the server.
        player.Client.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(2), null, null);
        // 7200 s are the same two hours as in the zone above; the two have to agree.
        Global.client_utc_diff_s = 7200;
        Click(SeatedPlayer.Window.Player5Me.GiftImage);
        Assert.Contains("player", Gifts.DetailText.Text);
        var bought = DateTime.Parse(Player.self.gifts.Single().when!, CultureInfo.InvariantCulture);
        // The purchase is recorded in the server's time and shown in the player's, so one made at
        // 23:30 is dated 01:30 on the next day.
        Assert.Contains(bought.AddHours(2).ToString("d MMM yyyy HH:mm", CultureInfo.InvariantCulture), Gifts.DetailText.Text);
        Assert.False(Gifts.ActivateButton.Interactable);
        Click(Gifts.HideButton);
        // Hiding takes the gift off the table but leaves it with the player, so it can be
        // activated again.
        Assert.Null(Table.self_gift);
        Click(Gifts.ActivateButton);
        Assert.True(IsAtTable && SeatedPlayer.Window.Player5Me.GiftImage.Node.Active);

        Click(SeatedPlayer.Window.Player5Me.GiftImage);
        Click(Gifts.RemoveButton);
        Assert.Empty(Player.self.gifts);
        // Opened on the own gifts, it has its catalogue all the same.
        Assert.NotNull(player.Client.Eyes.TryFind("Gift-tulips"));
        Assert.Empty(player.Complaints);
    }

    [Fact]
    public void Every_gift_has_a_drawing_one_category_will_do_and_the_window_goes_with_the_seat()
    {
        Assert.All(GameManager.gifts.Values.SelectMany(gifts => gifts), gift => Assert.Equal("gifts/" + gift.name, GiftTile.PictureOf(gift.name)));
        // Has to happen before the window opens, so that it meets a catalogue with a single
        // category.
        GameManager.gifts = new() { ["drinks"] = GameManager.gifts["drinks"] };
        Click("GiftIcon");
        Click("Gift-coffee");
        Assert.True(Gifts.SendButton.Interactable);
        // The player gets up by a direct call that bypasses the window, which then has to give way
        // to the table unasked.
        player.Client.Api.callM(MethodName.LeaveChair, [], Table.iname);
        player.Until(() => IsAtTable);
    }

    [Fact]
    public void A_lost_answer_gives_a_gift_once_and_what_was_done_with_the_own_one_is_seen()
    {
        var price = 100 * Table.players.Count;
        var balance = Player.self.balance;
        // Lose runs this twice, so it opens the window itself and moves the table chips by 14 in
        // all. The price is still paid once, as the balance below shows.
        Lose("BUY_GIFT_REJ_UNDONE", () =>
        {
            // The chips at the table have moved since the house last told them.
            Player.self.game_balance += 7;
            Open(myGifts: false);
            Click("Gift-rose");
            Click(Gifts.SendButton);
            Click(Gifts.SelectAllButton);
            Click(Gifts.UserSendButton);
        }, me => me.Gifts.Count > 0);
        Assert.Equal((balance - price, "rose"), (Player.self.balance, Table.self_gift?.name));

        Open(myGifts: true);
        // After a lost answer to hiding, the game says it is uncertain, hence isShown is false;
        // the buttons must show the gift as hidden all the same.
        Lose("UNDONE", () => Click(Gifts.HideButton), me => me.ShownGift == 0, isShown: false);
        Assert.Equal((true, false), (Gifts.ActivateButton.Interactable, Gifts.HideButton.Interactable));
        Lose("UNDONE", () => Click(Gifts.RemoveButton), me => me.Gifts.Count == 0);
        Assert.Empty(Gifts.GiftsContent.Children);
    }

    public void Dispose() => player.Dispose();

    private void Open(bool myGifts)
    {
        SendGiftWindow.Show(Table, myGifts);
        player.Client.Pass(0.1);
    }

    // First the house never hears of it, then only its answer is lost.
    private void Lose(string undone, Action act, Func<Belongings, bool> isDone, bool isShown = true)
    {
        // The first run changes nothing and ends with the given message, so the same act can be
        // repeated. The second is carried out in the house, which isDone confirms; then either no
        // popup comes or, with isShown false, the UNCERTAIN one.
        player.Client.Interrupted(act);
        Assert.True(player.Client.Sees("errors", undone), player.Client.Tail());
        WindowManager.Instance.ClosePopup();
        player.Client.Pass(0.1);
        player.Client.Interrupted(act, (_, me) => isDone(me.Belongings));
        Assert.Equal(!isShown, player.Client.Sees("errors", "UNCERTAIN"));
        Assert.Equal(!isShown, WindowManager.Instance.HasPopup);
        WindowManager.Instance.ClosePopup();
        player.Client.Pass(0.1);
    }

    private void Click(string what) => Click(player.Client.Eyes.Find(what));

    private void Click(IHasNode it)
    {
        player.Client.Eyes.Click(it);
        player.Client.Pass(0);
    }
}
