using client.games.multitable;
using client.lobby.chooser;
using core.state;

namespace tests.client.lobby;

public sealed class CarouselTests : IDisposable
{
    private readonly App app = new(new DisplayChecked());
    private readonly Robot robot;
    private readonly GameChooserComponent carousel = new();
    private readonly List<string> told = [];
    private readonly Node frame;

    public CarouselTests()
    {
        CoreState.Reset();
        robot = new Robot(app) { Frame = 0.02f };
        Scenes.Add(new WindowManager());
        var tables = new MultiTable();
        Scenes.Add(tables);
        Scenes.Add(Canvas(frame = Box(carousel.Stretch(0, 140, 0, 92))));
        Add("POKER", 8);
        Add("SLOT", 2);
        Add("EMPTY", 0);
        robot.Step(3);
        Assert.False(Category("POKER").Button.Interactable);
        foreach (var kind in new[] { tables.Poker, tables.Slot, tables.VideoPoker, tables.Roulette })
            kind.Tile = static () => new Node();
        robot.Step(3);
    }

    [Fact]
    public void Games_unfold_one_after_the_other_and_the_open_category_closes_first()
    {
        robot.Click(Category("POKER").Button);
        robot.Wait(0.25f);
        Assert.Equal([true, true, true, false], Games("POKER").Take(4).Select(game => game.Openness > 0));
        robot.Click(Category("SLOT").Button);
        robot.Wait(1);
        Assert.Equal(["opened POKER"], told);
        Assert.All(Games("POKER"), game => Assert.Equal(1, game.Openness));

        carousel.OpenCategory("SLOT");
        robot.Wait(1.5f);
        Assert.Equal(["opened POKER", "closed POKER", "opened SLOT"], told);
        Assert.All(Games("POKER"), game => Assert.Equal(0, game.Openness));
        Assert.All(Games("SLOT"), game => Assert.Equal(1, game.Openness));

        robot.Click(Games("SLOT")[1].Button);
        Assert.Equal("played SLOT1", told[^1]);
    }

    [Theory]
    [InlineData("POKER", 0.55f)]
    [InlineData("MACHINES", 1.2f)]
    public void While_the_row_moves_a_press_opens_only_what_is_there_and_stays_there(string category, float known)
    {
        Add("MACHINES", 25);
        robot.Step(3);
        carousel.OpenCategory(category);
        robot.Wait(2);
        for (var i = 0; i < 7; i++)
        {
            var (left, _, width, _) = Games(category)[i].Body.Rect.Pixels;
            if (left + width > Screen.Width) break;
            foreach (var x in (float[])[left + 5, left + width - 5])
                for (var after = 0.25f; after < 1.2f; after += 0.15f)
                {
                    var (seen, opened) = OpenAndPress(category, x, after);
                    if (opened != null) Assert.Equal((i, $"played {category}{i}"), (seen, opened));
                }
        }
        // Whoever knows the place needn't wait for the whole row.
        Assert.Equal($"played {category}1", OpenAndPress(category, Games(category)[1].Body.Rect.Pixels.X + 80, known).Opened);
    }

    [Fact]
    public void A_category_without_games_locks_nothing()
    {
        carousel.OpenCategory("EMPTY");
        robot.Wait(0.2f);
        carousel.OpenCategory("SLOT");
        robot.Wait(1);
        Assert.Equal(["opened EMPTY", "closed EMPTY", "opened SLOT"], told);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.4f)]
    [InlineData(0.7f)]
    public void Leaving_in_the_middle_of_the_unfolding_leaves_every_tile_at_its_end(float after)
    {
        carousel.OpenCategory("SLOT");
        robot.Wait(1);
        robot.Click(Category("POKER").Button).Wait(after).Point(Games("POKER")[0].Body);
        frame.Active = false;
        robot.Wait(0.5f);
        // What comes in its place takes clicks.
        Assert.True(Pointer.IsSettled);
        frame.Active = true;
        robot.Step(2);
        Assert.All(Games("POKER"), game => Assert.Equal(1, game.Openness));
        Assert.All(Games("SLOT"), game => Assert.Equal(0, game.Openness));
        robot.Click(Category("POKER").Button);
        robot.Wait(0.5f);
        Assert.All(Games("POKER"), game => Assert.Equal(0, game.Openness));
    }

    [Fact]
    public void The_next_player_finds_every_category_closed()
    {
        carousel.OpenCategory("SLOT");
        robot.Wait(1);
        frame.Active = false;
        carousel.CloseCategories();
        frame.Active = true;
        robot.Step(2);
        Assert.False(Category("SLOT").IsOpen);
        Assert.All(Games("SLOT"), game => Assert.Equal(0, game.Openness));
        carousel.OpenCategory("SLOT");
        robot.Wait(1);
        Assert.All(Games("SLOT"), game => Assert.Equal(1, game.Openness));
    }

    [Fact]
    public void Few_tiles_stand_in_the_middle_and_many_scroll_to_the_open_one()
    {
        var (left, right) = (Category("POKER").Game.Rect.Pixels, Category("EMPTY").Game.Rect.Pixels);
        Assert.InRange(left.X - (Screen.Width - right.X - right.Width), -2, 2);

        carousel.OpenCategory("POKER");
        robot.Wait(2);
        Assert.InRange(Category("POKER").Game.Rect.Pixels.X, 18, 22);
        carousel.OpenCategory("POKER");
        Assert.False(carousel.scroller.Position.X > 0.02f);
    }

    [Fact]
    public void The_row_folds_in_view_around_the_category_that_was_clicked()
    {
        carousel.OpenCategory("POKER");
        robot.Wait(2);
        carousel.scroller.Position = Vector2.One;
        robot.Step(2);
        robot.Click(Category("SLOT").Button);
        var at = Category("SLOT").Game.Rect.Pixels.X;
        Assert.InRange(at, Screen.Width / 2, Screen.Width);
        for (var frame = 0; frame < 60; frame++)
        {
            var now = Category("SLOT").Game.Rect.Pixels.X;
            Assert.InRange(now, at - 40, at + 1);
            at = now;
            robot.Step();
        }
        Assert.True(Category("SLOT").IsOpen);
    }

    [Fact]
    public void The_row_is_never_empty_on_the_way_to_a_category_far_away()
    {
        Add("MACHINES", 60);
        Add("VIDEO_POKER", 3);
        robot.Step(3);
        carousel.OpenCategory("MACHINES");
        robot.Wait(2);
        carousel.OpenCategory("VIDEO_POKER");
        robot.Step();
        Assert.True(carousel.autoScroll);
        var target = carousel.scrollTarget;
        for (var frame = 0; frame < 100; frame++)
        {
            robot.Step();
            Assert.Contains(carousel.Tiles.AllBelow<Button>(), tile => tile.Rect.Pixels is var there && there.X < Screen.Width - 40 && there.X + there.Width > 40);
        }
        Assert.True(Category("VIDEO_POKER").IsOpen);
        Assert.False(carousel.autoScroll);
        Assert.Equal(target, carousel.scroller.Position.X, 0.01f);
    }

    [Fact]
    public void A_few_notches_of_the_wheel_lead_past_all_the_machines()
    {
        Add("MACHINES", 25);
        Add("VIDEO_POKER", 6);
        robot.Step(3);
        carousel.OpenCategory("MACHINES");
        robot.Wait(2).Point(frame);
        var notches = 0;
        for (; Category("VIDEO_POKER").Game.Rect.Pixels is var there && there.X + there.Width > Screen.Width; notches++)
        {
            var before = carousel.scroller.Offset.X;
            app.Input.Wheel(0, -1);
            robot.Step(2);
            // What was at the edge can still be seen.
            Assert.InRange(carousel.scroller.Offset.X - before, 1, Screen.Units.X / 2);
        }
        Assert.InRange(notches, 3, 15);
    }

    [Fact]
    public void Levels_show_from_one_on_and_follow_the_server()
    {
        Assert.False(Games("SLOT")[0].Lock.Node.Active);
        GameManager.setGameLevel("slot0", 0, 35);
        Assert.True(Games("SLOT")[0].Lock.Node.Active);
        Assert.Equal(("1", 0.35f), (Games("SLOT")[0].Lock.Text.Text, Games("SLOT")[0].Lock.Progress.Fill));
        Assert.False(Games("SLOT")[1].Lock.Node.Active);
    }

    public void Dispose()
    {
        app.Dispose();
        CoreState.Reset();
    }

    private void Add(string name, int games) =>
        carousel.AddGameWithSubs(name, null, () => told.Add("opened " + name), () => told.Add("closed " + name),
        [.. Enumerable.Range(0, games)
            .Select(i => new GameChooserComponent.SubGame(null, name + i, () => told.Add("played " + name + i), name.ToLowerInvariant() + i))]);

    // The game under the pointer that has gone there at once, and what a press opens so soon after the one on the category.
    private (int Seen, string? Opened) OpenAndPress(string category, float x, float after)
    {
        carousel.CloseCategories();
        told.Clear();
        robot.Wait(0.1f).Click(Category(category).Button);
        app.Input.Move(x, Screen.Height / 2f);
        robot.Wait(after);
        var seen = Games(category).FindIndex(static game => HitTest.Covers(game.Body, Pointer.Position));
        app.Input.Press();
        app.Input.Release();
        robot.Step();
        return (seen, told.Find(static word => word.StartsWith("played", StringComparison.Ordinal)));
    }

    private CategoryTile Category(string name) => carousel.Tiles.Child<CategoryTile>(name);

    private List<SubGameTile> Games(string name) => [.. Category(name).Node.AllBelow<SubGameTile>()];
}
