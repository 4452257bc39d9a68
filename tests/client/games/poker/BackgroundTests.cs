using client.games.poker;
using core.models.poker;
using tests.client.shell;

namespace tests.client.games.poker;

/// <summary>The room that a table stands in.</summary>
public sealed class BackgroundTests
{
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
            PokerGameWindow.game = new TexasHoldem { iname = "/a/b/tpoker_holdem_nl_tour/1/2", table_bg_img_url_str = picture == "" ? null : service.Address + picture };
            window.ApplyBackgroundImage();
        }
    }
}
