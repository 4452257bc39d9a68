/*
 * Follows a newcomer through both shops: chips are bought first, then a promotion leads to the
 * points shop, where a prize is ordered and sent to an address. The texts that the story looks for
 * are Hungarian, so they must match that language's wording letter by letter. Look takes a picture
 * at the main stops and checks that the texts there can be read.
 */
using client.shell.login;
using client.shop.ads;
using client.shop.points;
using client.ui.windows;
using core.models.players;

namespace tests.play;

/// <summary>A newcomer goes shopping with the pointer, in the smallest window and the longer language.</summary>
public class ShopTests
{
    private static Window Current => WindowManager.Instance.CurrentWindow!;

    [Fact]
    public void A_newcomer_buys_chips_follows_a_promotion_and_orders_a_prize() => WindowedGame.Play(game =>
    {
        game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        game.LogIn("Juniper", "Garden7");
        // Besides the window, the wait asks for experience above 0, so that the player's own
        // figures are in before the shopping starts.
        game.Await(() => LoginController.IsLoggedIn && Current.ID == WindowID.GameChooser && Player.self.xp > 0, "the lobby");

        game.Click("Zsetonbolt");
        game.See("chip_300k");
        game.Watch(1.5);
        Look("shop-chips");
        game.Click(game.See("chip_300k").Below<Button>()!);
        game.Click("PracticeBuy");
        game.See("CloseSuccess");
        Assert.True(Player.self.balance > 320_000);
        game.Click("CloseSuccess");
        WindowManager.Instance.Back();

        AdWindow.ForceShow();
        var promotions = AdWindow.Instance!;
        game.Await(() => promotions.Headline.Text != "", "a promotion");
        // Only this headline ends the loop. The old headline is kept before each click, so that
        // the change can be noticed, and the slide must come to rest at 0 before the next click.
        while (promotions.Headline.Text != "Mire jók a bónuszpontjaid?")
        {
            var shown = promotions.Headline.Text;
            game.Click(promotions.rightArrow);
            game.Await(() => promotions.Headline.Text != shown, "the next promotion");
            game.Await(() => promotions.targetRt.Rect.AnchoredPosition.X == 0, "the end of its slide");
        }
        game.Click(promotions.targetImage);
        game.Click(game.See("Item2").Below<Button>()!);
        Look("shop-points");
        // The cast also checks the way here: it throws if the promotion led to any other window.
        game.Click(((BonusShopWindow)Current).BuyButton);
        game.Click("Hová küldjük?");
        game.Click(game.See("NameField").Below<TextInput>()!);
        // These go into the fields in their tab order, starting from the name. An empty text types
        // nothing but still presses Tab, so that field is passed over and the rest stay in step.
        foreach (var text in (string[])["Juniper", "j@example.com", "j@example.com", "-", "", "Eger", "3300", "Kert 1"])
        {
            if (text != "") game.Type(text);
            game.Press("Tab");
        }
        Look("shop-address");
        game.Click("DispatchButton");
        game.Await(() => Current.ID == WindowID.DeliveryItems, "the list of prizes");
        Assert.Empty(game.Errors);

        void Look(string picture)
        {
            // The picture comes before the check, so there is one to look at when the check fails.
            game.Picture(picture);
            Assert.Empty(Neatness.Faults());
        }
    }, 1024, 768, "hu_HU");
}
