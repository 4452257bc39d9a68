using client.lobby.chooser;

namespace tests.client.lobby;

public sealed class BonusPlaceTests
{
    [Fact]
    [Trait("Casino", "ours")]
    public void The_bonus_of_a_newcomer_stays_on_the_chip_shops_button_beside_or_below_its_name()
    {
        using var client = new HeadlessGame();
        client.Start();
        client.LogIn("Clementine", "Bluebell7");
        var lobby = (GameChooserWindow)WindowManager.Instance.GetWindow(WindowID.GameChooser)!;
        client.Until(() => lobby.BuyChipsBonus.Text != "");
        foreach (var language in (string[])["en_US", "hu_HU"])
        {
            SettingsApplier.Instance.SetLanguage(language);
            foreach (var size in (Vector2[])[new(1024, 768), new(1280, 1024), new(1366, 768), new(1920, 1080)])
            {
                ((DisplayNone)App.Current.Display).Size = size;
                client.Eyes.Wait(1.2f);
                var badge = lobby.BuyChipsBonus.Node.Parent!;
                var (button, name) = (badge.Above<Button>()!.Node, client.Eyes.Find(Localized.Get("gamechooser", "BTN_CHIP_SHOP")));
                // A text is drawn whole, also where its rectangle is too narrow.
                Assert.True(Contains(button, badge) && lobby.BuyChipsBonus.Wish.X <= lobby.BuyChipsBonus.Rect.Width + 0.5f,
                    $"It runs out at {size} in {language}");
                Assert.False(Meets(badge, name), $"It covers the name at {size} in {language}");
            }
        }
    }

    private static bool Contains(Node outer, Node inner)
    {
        var (o, i) = (outer.Rect.Pixels, inner.Rect.Pixels);
        return i.X >= o.X && i.Y >= o.Y && i.X + i.Width <= o.X + o.Width && i.Y + i.Height <= o.Y + o.Height;
    }

    private static bool Meets(Node one, Node other)
    {
        var (a, b) = (one.Rect.Pixels, other.Rect.Pixels);
        return a.X < b.X + b.Width && b.X < a.X + a.Width && a.Y < b.Y + b.Height && b.Y < a.Y + a.Height;
    }
}
