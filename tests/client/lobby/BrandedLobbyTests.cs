using client.lobby.ambience;
using client.lobby.chooser;
using client.lobby.rewards;
using core.state;
using core.state.catalogue;

namespace tests.client.lobby;

/// <summary>What only some brands ask for.</summary>
public sealed class BrandedLobbyTests : IDisposable
{
    private readonly HeadlessGame client = new(brand =>
    {
        brand.UseParallaxBackground = true;
        brand.LobbyParallaxBackground1 = "slots/night-garden/background";
        brand.LobbyParallaxForeground2 = ["", "lamp"];
        brand.DemoPopupURL = "https://example.org/";
    });

    public void Dispose() => client.Dispose();

    [Fact]
    public void A_trial_says_so_the_layers_follow_the_pointer_and_news_of_a_bonus_waits_for_the_lobby()
    {
        client.Start();
        client.LogIn();
        client.Until(() => client.Sees("alert", "DEMO_TEXT"));
        client.Eyes.Wait(0.3f).Click("Close").Step();
        // Another casino's greeting waits behind it.
        WindowManager.Instance.HideMessages();

        var layers = client.Eyes.Find<BackgroundParallax>().Layers;
        Assert.Equal([1, 0, 0, 1], layers.Select(layer => layer.Children.Count));
        client.Eyes.Point(WindowManager.Instance.Header.HeaderMenuButton).Wait(1);
        Assert.True(layers[3].Rect.AnchoredPosition.X > 10);

        WindowManager.Instance.ShowWindow(WindowID.Help);
        GameChooserWindow.ShowBonusPopup();
        Assert.False(client.Sees("buychips", "BONUS_TOKEN_POPUP_TEXT"));
        WindowManager.Instance.Back();
        Assert.True(client.Sees("buychips", "BONUS_TOKEN_POPUP_TEXT"));
        client.Eyes.Step().Click("Close");
        Assert.False(BonusPopup.Instance.Panel!.Active);
        Assert.DoesNotContain(client.Lines, line => line.StartsWith("Error"));
    }

    [Fact]
    public void An_edition_of_a_slot_machine_has_the_machines_tile()
    {
        client.Start();
        client.LogIn();
        var machine = SlotSkin.All[^2].Manager;
        GameManager.getAvailableGames().Single(game => game.manager_iname == machine).manager_iname = machine + "_gold";

        // The catalogue is laid out a second time, now with the edition.
        var lobby = (GameChooserWindow)WindowManager.Instance.GetWindow(WindowID.GameChooser)!;
        lobby.InitChooser();

        Assert.Equal(2, lobby.Node.AllBelow<SubGameTile>().Count(tile => tile.Icon.Sprite?.Name == "tiles/" + machine));
    }
}
