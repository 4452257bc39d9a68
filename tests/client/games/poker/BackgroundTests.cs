using client.games.poker;
using core.models.poker;

namespace tests.client.games.poker;

/// <summary>The room that a table stands in.</summary>
public sealed class BackgroundTests
{
    [Fact]
    public void The_chooser_offers_a_brands_pictures_up_to_the_first_gap_and_the_table_takes_the_choice()
    {
        using var player = new SeatedPlayer();
        foreach (var number in (string[])["00", "01", "02", "04"])
            Assets.Draw("PokerBackgrounds/partnerbg" + number, 16, 9, _ => { });
        BackgroundChooserWindow.Choose(SeatedPlayer.Table);
        player.Until(() => WindowManager.Instance.CurrentWindow is BackgroundChooserWindow);
        player.Wait(0.5);
        var chooser = (BackgroundChooserWindow)WindowManager.Instance.CurrentWindow!;
        Assert.Equal(["PokerBackgrounds/partnerbg02", "Empty"], chooser.ButtonContainer.Children.TakeLast(2).Select(cell => cell.Name));
        Assert.Equal((9, true), (chooser.ButtonContainer.Children.Count, chooser.Empty.Active));

        player.Client.Eyes.Click("table-navy");
        player.Until(() => SeatedPlayer.IsAtTable && SeatedPlayer.Window.ScaleableBackground.SpriteName == "table-navy", 2);
        Assert.Equal("table", BackgroundChooserWindow.GetSprite("")?.Name);
    }

    [Fact]
    public void A_brand_can_name_one_of_the_games_own_cloths()
    {
        using var client = new HeadlessGame();
        client.Start();
        ClientConfig.clientData!.PokerBackground = "table-wine";
        Assert.Equal("table-wine", BackgroundChooserWindow.GetSprite("")?.Name);
        ClientConfig.clientData.PokerBackground = "nothing";
        Assert.Equal("table", BackgroundChooserWindow.GetSprite("")?.Name);
    }

    [Fact]
    public void A_picture_that_comes_late_stays_away_from_the_next_table()
    {
        using var client = new HeadlessGame();
        using var service = new FakeWebService { Hesitates = true };
        client.Start();
        service.Answers["/seated.png"] = service.Answers["/day.png"] = new Texture(4, 4).ToPng();
        var window = (PokerGameWindow)WindowManager.Instance.GetWindow(WindowID.PokerGame)!;
        Show("seated.png");
        Show("");
        var own = window.ScaleableBackground.Sprite;
        Assert.Equal("table", own?.Name);

        service.Hesitates = false;
        client.Until(() => service.Asked.Contains("/seated.png"));
        for (var i = 0; i < 20; i++) client.Pass(0.1);
        Assert.Same(own, window.ScaleableBackground.Sprite);

        Show("day.png");
        client.Until(() => window.ScaleableBackground.Sprite != own);

        // A tournament brings its own room.
        void Show(string picture)
        {
            PokerGameWindow.game =
                new TexasHoldem { iname = "/a/b/tpoker_holdem_nl_tour/1/2", table_bg_img_url_str = picture == "" ? null : service.Address + picture };
            window.ApplyBackgroundImage();
        }
    }
}
