using client.lobby.ambience;
using client.lobby.chooser;
using client.lobby.rewards;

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
}
