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
        using var evening = new Evening();
        using var service = new Service { Hesitates = true };
        evening.Start();
        service.Answers["/night.png"] = service.Answers["/day.png"] = new Texture(4, 4).ToPng();
        var window = (PokerGameWindow)WindowManager.Instance.GetWindow(WindowID.PokerGame)!;
        Show("night.png");
        Show("");
        var own = window.ScaleableBackground.Sprite;
        Assert.Equal("table", own?.Name);

        service.Hesitates = false;
        evening.Until(() => service.Asked.Contains("/night.png"));
        for (var i = 0; i < 20; i++) evening.Pass(0.1);
        Assert.Same(own, window.ScaleableBackground.Sprite);

        Show("day.png");
        evening.Until(() => window.ScaleableBackground.Sprite != own);

        // A tournament brings its own room.
        void Show(string picture)
        {
            PokerGameWindow.game = new TexasHoldem { iname = "/a/b/tpoker_holdem_nl_tour/1/2", table_bg_img_url_str = picture == "" ? null : service.Address + picture };
            window.ApplyBackgroundImage();
        }
    }
}
