using client.games.casino.roulette;
using client.games.casino.roulette.board;
using client.ui.notices;
using core.models.casino;
using core.state;
using static tests.client.games.casino.roulette.RoulettePlayer;

namespace tests.client.games.casino.roulette;

public sealed class ClothTests : IDisposable
{
    private readonly RoulettePlayer player = new();

    [Theory]
    [InlineData("roulette", 1366, 161)]
    [InlineData("roulette00", 1024, 167)]
    public void Every_place_is_hit_where_its_numbers_are_printed_also_zoomed(string manager, int width, int places)
    {
        ((DisplayChecked)App.Current.Display).Size = new Vector2(width, 768);
        player.Sit(manager);
        Assert.Equal(width, Screen.Width);
        var variant = Table.variant;
        var spots = ClothLayout.Shared.Concat(ClothLayout.Own(variant)).ToList();
        Assert.Equal(places, spots.Select(spot => spot.Position).Distinct().Count());

        // An inside bet stands on or beside each of its numbers; but for the rows,
        // which are bet from their outer edge.
        foreach (var spot in spots.Where(spot => spot.Position[0] == 'z'))
            foreach (var outline in RouletteNumbers.Of(variant)[spot.Position].Select(number => ClothLayout.Outline(variant, number)))
            {
                var beside = Vector2.Abs(spot.Chips - Vector2.Clamp(spot.Chips, outline.Aggregate(Vector2.Min), outline.Aggregate(Vector2.Max)));
                Assert.True(beside.X < 0.001f && (beside.Y < 0.001f || spot.Position.EndsWith("_1")), spot.Position);
            }

        foreach (var button in new[] { "zoomout", "zoomin", "zoomin", "zoomin", "zoomin" })
        {
            foreach (var spot in spots)
                foreach (var point in new[] { spot.Chips, Vector2.Lerp(spot.From, spot.To, 0.05f), Vector2.Lerp(spot.From, spot.To, 0.95f) })
                    Assert.Equal(spot.Position, RouletteBet.PositionOf(Board.PlaceAt(Board.PixelOf(point))!));
            player.Click(button);
            player.Game.Pass(0.25);
        }
        Assert.Equal(1.5f, View.zoom);
        player.Tap("z12_4");
        Assert.Equal("z12_4=10", player.Bets);
    }

    [Theory]
    [InlineData("en_US")]
    [InlineData("hu_HU")]
    public void The_ring_around_a_chosen_chip_is_seen_whole_on_a_narrow_screen(string language)
    {
        const float ring = 3;
        ((DisplayChecked)App.Current.Display).Size = new Vector2(1024, 768);
        Localization.changeLanguage(language);
        player.Sit();
        var (left, right) = (Board.BalanceText.Node.Parent!.Parent!.Rect.Pixels, View.NavButtons[0].Node.Parent!.Rect.Pixels);
        var (first, last) = (Board.BetButtons[0].Rect.Pixels, Board.BetButtons[^1].Rect.Pixels);
        Assert.InRange(first.X - ring, left.X + left.Width, right.X);
        Assert.InRange(last.X + last.Width + ring, left.X, right.X);
    }

    [Fact]
    public void Bets_are_laid_stacked_refused_erased_cleared_and_repeated()
    {
        player.Sit("roulette00");
        player.Tap("Ered", "Ered", "z1_4", "seria_2");
        player.Click("Chip1");
        player.Tap("Ered");
        player.Click("Chip2");
        player.Tap("Ered", "z2_2");
        Assert.Equal("Ered=170 seria_2=60 z1_4=10 z2_2=100", player.Bets);
        Assert.Equal([0.005f, 0.018f, 0.031f, 0.044f], ChipsOn("Ered").Select(chip => MathF.Round(chip.Position.Y, 3)));
        Assert.Equal((660, 340), (Board.balance, Board.totalBet));

        player.Tap("z2_2");
        Assert.True(player.Game.Sees("roulette", "MAX_BET_EXCEEDED"));

        // Both together are more than the player has.
        player.Click("Chip3");
        player.Tap("Eeven", "Eodd");
        Assert.Equal((1, 0, false), (ChipsOn("Eeven").Length, ChipsOn("Eodd").Length, Board.betLocked));
        Assert.True(player.Game.Sees("roulette", "LOW_BALANCE"));

        player.Click("Eraser");
        player.Tap("z2_2", "z1_4", "Eeven");
        Assert.Equal(("Ered=170 seria_2=60", 0), (player.Bets, ChipsOn("z1_4").Length));
        player.Spin(5);
        player.AwaitBets();
        Assert.Equal((1000 - 230 + 340 + 360, 0), (Board.balance, ChipsOn("Ered").Length));
        player.Click("Rebet");
        Assert.Equal(("Ered=170 seria_2=60", 4), (player.Bets, ChipsOn("Ered").Length));
        player.Click("ClearBets");
        Assert.Equal(("", 0, 0), (player.Bets, ChipsOn("Ered").Length, Board.totalBet));
    }

    [Fact]
    public void Why_nothing_was_laid_is_read_above_the_longest_notice()
    {
        player.Sit();
        var notices = NotificationManager.Instance;
        notices.AddNotification("Wren: " + string.Concat(Enumerable.Repeat("Where were you last night? ", 20)));
        player.Game.Until(() => notices.NotificationObject is { Node.Active: true, fader.Alpha: 1 });
        player.Click("SpinButton");
        Assert.True(player.Game.Sees("roulette", "BET_FIRST"));
        var (told, notice) = (Board.maxBetText.Node.Parent!.Rect.Pixels, notices.NotificationObject.notificationPanel.Rect.Pixels);
        Assert.True(told.Y >= notice.Y + notice.Height, $"{told} {notice}");
    }

    [Fact]
    public void A_press_on_the_wheel_that_ends_on_the_cloth_lays_no_chip()
    {
        player.Sit();
        player.Tap("Ered");
        player.Spin(0);
        App.Current.Input.Move(683, 384);
        App.Current.Input.Press();
        player.AwaitBets();
        player.Game.Pass(1);
        App.Current.Input.Release();
        player.Hear();
        Assert.Equal("", player.Bets);
    }

    [Fact]
    public void An_announced_bet_tells_its_price_before_it_is_laid()
    {
        player.Sit();
        var light = Scenes.All<HoverLight>().Single();
        foreach (var (chip, position, price) in new[] { (0, "s0_2_3", 90), (1, "s0_2_3", 450), (1, "Ered", 0), (1, "stier", 300) })
        {
            player.Click($"Chip{chip}");
            var pixel = View.cam.ToScreen(Board.PlaceOf(position)!.WorldPosition);
            App.Current.Input.Move(pixel.X, pixel.Y);
            player.Hear();
            Assert.Equal((price > 0, price), (light.Price.IsLive, price > 0 ? light.PriceAmount.Value : 0));
        }
        player.Tap("stier");
        Assert.Equal("stier=300", player.Bets);
    }

    [Fact]
    public void A_drag_pans_or_circles_within_bounds_and_lays_no_chip()
    {
        player.Sit();
        var middle = new Vector2(683, 384);
        var before = View.Node.WorldPosition;
        player.Drag(middle, middle + new Vector2(-100, 0));
        Assert.Equal("", player.Bets);
        Assert.Equal(before.X + 3.5f * 100 / 1366, View.Node.WorldPosition.X, 0.001);
        App.Current.Input.Wheel(0, -20);
        player.Game.Pass(0.1);
        player.Game.Pass(0.25);
        Assert.Equal(-1, View.zoom);
        Assert.Equal(1.9243, View.Node.WorldPosition.X, 0.001);

        App.Current.Input.Touch(InputKind.TouchDown, 1, 600, 400);
        App.Current.Input.Touch(InputKind.TouchDown, 2, 700, 400);
        player.Hear();
        App.Current.Input.Touch(InputKind.TouchMove, 2, 850, 400);
        player.Hear();
        Assert.Equal(0.5f, View.zoom);
        App.Current.Input.Touch(InputKind.TouchUp, 1, 600, 400);
        App.Current.Input.Touch(InputKind.TouchUp, 2, 850, 400);
        player.Hear();
        Assert.Equal("", player.Bets);

        player.Tap("Ered");
        player.Spin(1);
        player.Game.Until(() => !View.inAnimation);
        var eye = View.cam.Node.WorldPosition;
        Assert.Equal(0, Vector3.Distance(View.Rig.WheelCamera.WorldPosition, eye), 0.001);
        player.Drag(middle, middle);
        Assert.Equal(0, Vector3.Distance(View.cam.Node.WorldPosition, eye), 0.001);
        player.Drag(middle, new Vector2(1360, 760));
        Assert.Equal(0, Vector3.Distance(new Vector3(45, 180, 0), View.Node.Euler), 0.01);
        Assert.Equal("Ered=10", player.Bets);
        player.AwaitBets();
        Assert.Equal(0, Vector3.Distance(before, View.cam.Node.WorldPosition), 0.001);
    }

    [Fact]
    public void Nothing_is_bet_by_a_press_from_before_the_cloth_lies_still()
    {
        player.Sit();
        player.Tap("Ered");
        var pixel = View.cam.ToScreen(Board.PlaceOf("z12_4")!.WorldPosition);
        player.Spin(1);
        var (input, clicks) = (App.Current.Input, 0);
        input.Move(pixel.X, pixel.Y);
        player.Game.Until(() => View.state == CameraController.GameState.Bet, step: 0.05);
        for (; View.inAnimation; clicks++)
        {
            input.Press();
            player.Game.Pass(0.05);
            input.Release();
            player.Game.Pass(0.05);
            if (View.inAnimation) input.Press();
            player.Game.Pass(0.05);
            if (!View.inAnimation) player.Game.Pass(1);
            input.Release();
            player.Game.Pass(0.05);
        }
        player.Hear();
        Assert.Equal((true, ""), (clicks > 1, player.Bets));

        player.Game.Pass(0.5);
        input.Press();
        input.Release();
        player.Hear();
        Assert.Equal("z12_4=10", player.Bets);
    }

    public void Dispose() => player.Dispose();
}
