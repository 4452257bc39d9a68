/*
 * Checks the corners that Renderer.Prepare makes from the scene, without a look at a screen. Tests
 * hang graphics on a shared canvas with Hang, change them and call Draw, whose answer tells
 * whether anything had to be made again. AssertDrawn then has everything drawn anew and compares,
 * so the kept corners are held against fresh ones. Seen and Surface measure the corners where a
 * comparison is not enough.
 */
namespace tests.engine.draw;

public sealed class RendererTests : SceneTest
{
    private readonly Canvas canvas;

    public RendererTests() => canvas = Put(new Canvas());

    private Renderer Renderer => App.Part<Renderer>();

    [Fact]
    public void An_unchanged_picture_is_not_made_again_and_takes_no_memory()
    {
        for (var i = 0; i < 50; i++) Hang(new Image(), i * 10, 0, 8, 8);
        Hang(new Label("Pot: 1,250 ♠"), 0, 100, 300, 40);
        Draw();
        Assert.False(Draw());

        // The counter covers this thread alone, and it must not move by a single byte in 100
        // calls.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Renderer.Prepare();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void What_changes_takes_its_neighbours_along_unharmed()
    {
        var images = Enumerable.Range(0, 20).Select(i => Hang(new Image(), i * 10, 0, 8, 8)).ToArray();
        Draw();

        // First and sixteenth go and come back, so in the next draw pieces are put in while others
        // between them grow, vanish or move.
        images[0].Node.Active = images[15].Node.Active = false;
        Draw();

        images[0].Node.Active = images[15].Node.Active = true;
        images[3].Corners = 4; // many more pieces
        images[7].Color = Color.Clear; // none
        images[9].Node.Active = false;
        images[11].Node.Position += new Vector3(0, 50, 0);
        Draw();
        // A copy is needed, since the next Draw writes new corners.
        var changed = Renderer.Corners.ToArray();

        foreach (var image in images) image.Redraw();
        Draw();
        Assert.Equal(Renderer.Corners.ToArray(), changed);
    }

    [Fact]
    public void What_moves_looks_as_if_it_were_drawn_anew()
    {
        // Corners from 0 to 3 give the images different numbers of pieces.
        var images = Enumerable.Range(0, 4).Select(i => Hang(new Image("icons/chips") { Corners = i }, i * 10, 0, 8, 8)).ToArray();
        var tilted = images[1].Node;
        tilted.Rotation = Pose.FromEuler(20, 30, 40);
        var label = Hang(new Label("Pot: 1,250"), 0, 100, 300, 40);
        Draw();
        Draw();

        // On the way, together with a text, and where the shape changes, too.
        foreach (var changing in new Action[] { () => { }, () => label.Text += "!", () =>
            images[2].Rect.Pivot = Vector2.Zero, () => tilted.Scale *= 2 })
        {
            // All move by parts of a pixel and in depth, each time together with one other change.
            foreach (var graphic in images.Append<Graphic>(label))
                graphic.Node.Position += new Vector3(1.3f, 0.7f, 2);
            changing();
            Assert.True(Draw());
            AssertDrawn(0.001f);
        }

        // At rest it is exact, and needs no more drawing.
        images[3].Node.Position += new Vector3(1.3f, 0.7f, 0);
        Draw();
        // The image no longer moves, yet one more draw has work to do: it replaces the moved
        // corners by exact ones, hence the error of 0 below.
        Assert.True(Draw());
        AssertDrawn(0);
        Assert.False(Draw());
    }

    [Fact]
    public void What_moves_for_long_follows_its_object_whatever_else_happens()
    {
        var parent = Hang(new Image(), 0, 0, 300, 300).Node;
        var images = Enumerable.Range(0, 3).Select(i => new Image("icons/chips").Size(8, 8).At(Edge.BottomLeft, i * 10, 0)).ToArray();
        foreach (var image in images) image.Node.SetParent(parent);
        var first = images[0].Node;
        // Has no parent yet. One of the happenings hangs it under an image that is already on the
        // move.
        var late = new Image().Size(4, 4).Node;
        Draw();
        Draw();

        foreach (var happening in new Action[]
        {
            () => { },
            () => Assert.Equal(first.Rect.AnchoredPosition.X + first.Parent!.WorldPosition.X, first.WorldPosition.X, 0.01f),
            () => parent.Position += new Vector3(5, 5, 0),
            () => first.Rect.SizeDelta *= 2,
            () =>
            {
                // Its place in the world must be right at once, before the next draw, although the
                // new parent has just moved.
                late.SetParent(first);
                Assert.Equal(first.WorldPosition.Y, late.WorldPosition.Y - late.Position.Y, 0.01f);
            },
            () => images[1].Color = Color.Black,
            () => images[2].Node.Active = false,
            () => parent.Scale *= 2,
        })
        {
            // The happening should meet images that have been moving for several draws, not ones
            // that have just started.
            for (var i = 0; i < 5; i++) Move();
            Move(happening);
            Move();
            AssertDrawn(0.001f);
        }

        // One comes to rest before the others.
        for (var i = 0; i < 5; i++) Move();
        // Only this image moves on while the other two stop, so resting and moving ones meet in
        // one draw.
        images[1].Rect.AnchoredPosition += Vector2.One;
        Draw();
        AssertDrawn(0.001f);
        Draw();
        Assert.False(Draw());

        void Move(Action? happening = null)
        {
            foreach (var image in images) image.Rect.AnchoredPosition += new Vector2(1.3f, 0.7f);
            happening?.Invoke();
            // Moves once more after the happening, so that a position which was read or set there
            // cannot be kept as the last one.
            first.Rect.AnchoredPosition += Vector2.One;
            if (late.Parent == first)
                Assert.Equal(Vector3.Transform(late.Position, first.World), late.WorldPosition);
            Assert.True(Draw());
        }
    }

    [Fact]
    public void A_mask_cuts_flat_and_tilted_pieces_where_they_are_seen()
    {
        // A clear image gives no corners of its own, so all that is measured belongs to the image
        // inside.
        var frame = Hang(new Image { Color = Color.Clear }, 100, 100, 100, 100);
        frame.Node.Add(new Mask());
        var inside = new Image().Size(600, 30);
        inside.Node.SetParent(frame);
        Draw();
        Assert.Equal((100, 200), Seen());

        // Turned about the upright axis, the image has depth. The cut must fit where the eye sees
        // the edges, not the plain x of the corners.
        inside.Node.Rotation = Pose.FromEuler(0, 30, 0);
        Draw();
        var (left, right) = Seen();
        Assert.Equal(100, left, 0.01f);
        Assert.Equal(200, right, 0.01f);

        inside.Node.Rotation = Quaternion.Identity;
        // Shifted by 700, an image 600 wide lies wholly outside the frame, so nothing is left of
        // it.
        inside.Node.Position = new Vector3(700, 0, 0);
        Draw();
        Assert.True(Renderer.Corners.IsEmpty);
    }

    [Fact]
    public void Groups_fade_together_and_a_fade_runs_in_real_time()
    {
        var outer = Hang(new Image(), 0, 0, 10, 10);
        outer.Node.Add(new Group { Alpha = 0.5f });
        var inner = new Image().Size(10, 10);
        inner.Node.SetParent(outer);
        inner.Node.Add(new Group { Alpha = 0.5f });
        Draw();
        // Alpha is the highest byte of the colour: 0.5 of 255 gives 128, and within both groups
        // 0.25 gives 64.
        Assert.Equal([128, 64], Renderer.Corners.ToArray().Select(corner => (int)(corner.Color >> 24)).Distinct());

        // The clock of the game stands still, but the fade has to go on.
        Clock.Scale = 0;
        inner.Node.Active = false;
        outer.Fade(0, 1);
        Step(5);
        Draw();
        // Half way through the fade, 0.5 of the group times 0.5 of the fade is 0.25, so 64 again.
        // The image's own colour stays untouched.
        Assert.Equal(64u, Renderer.Corners[0].Color >> 24);
        Assert.Equal(Color.White, outer.Color);
        Step(6);
        Draw();
        Assert.True(Renderer.Corners.IsEmpty);
    }

    [Theory]
    [InlineData(FillFrom.Left, 0.25f)]
    [InlineData(FillFrom.Right, 0.6f)]
    [InlineData(FillFrom.Bottom, 0.25f)]
    [InlineData(FillFrom.Top, 0.9f)]
    [InlineData(FillFrom.Round, 0.2f)]
    [InlineData(FillFrom.Round, 0.5f)]
    [InlineData(FillFrom.Round, 0.8f)]
    public void A_fill_amount_shows_just_that_part(FillFrom from, float part)
    {
        // For a turn about the middle the part of the surface is only that of the turn on a disc.
        Hang(new Image { Fill = part, FillFrom = from, Corners = from == FillFrom.Round ? 50 : 0 }, 0, 0, 100, 100);
        Draw();

        // Corners of 50 turn the square of 100 into a disc with radius 50, whose surface is about
        // 7854 instead of 10000.
        var whole = from == FillFrom.Round ? MathF.PI * 2500 : 10000;
        Assert.Equal(part, Surface() / whole, 0.02f);
    }

    [Fact]
    public void A_graphic_that_fails_is_told_once_and_the_others_are_drawn()
    {
        Hang(new Broken(), 0, 0, 10, 10);
        Hang(new Image(), 0, 0, 10, 10);
        for (var i = 0; i < 3; i++)
        {
            Draw();
            // Asks the failing graphic to draw again in each round, so a message for each failure
            // would give three lines.
            canvas.Node.Children[0].Get<Graphic>()!.Redraw();
        }

        // Four corners are the one piece of the plain image; the failing graphic adds none.
        Assert.Equal(4, Renderer.Corners.Length);
        Assert.Single(Logged, line => line.Contains("Broken"));
    }

    private T Hang<T>(T graphic, float x, float y, float width, float height) where T : Graphic
    {
        graphic.Size(width, height).At(Edge.BottomLeft, x, y);
        graphic.Node.SetParent(canvas);
        return graphic;
    }

    /// <summary>
    /// True if something was made anew, false if the kept picture could stay.
    /// </summary>
    private bool Draw() => Renderer.Prepare();

    /// <summary>The picture is as it would be with everything drawn anew.</summary>
    private void AssertDrawn(float error)
    {
        var before = Renderer.Corners.ToArray();
        // Afterwards everything is freshly drawn, so a Draw that follows starts from exact
        // corners. Places may differ by the given error, texture places and colours not at all.
        foreach (var graphic in Scenes.All<Graphic>()) graphic.Redraw();
        Draw();
        Assert.Equal(before.Length, Renderer.Corners.Length);
        for (var i = 0; i < before.Length; i++)
        {
            Assert.True(Vector3.Distance(before[i].At, Renderer.Corners[i].At) <= error);
            Assert.Equal((before[i].Uv, before[i].Color), (Renderer.Corners[i].Uv, Renderer.Corners[i].Color));
        }
    }

    /// <summary>Leftmost and rightmost point on the screen.</summary>
    private (float, float) Seen()
    {
        // Follows the line from the eye through the corner to the plane at depth 0. A corner half
        // way to the eye appears twice as far from the middle: 1 / (1 - 0.5) = 2. Clear corners
        // are left out, and with none left Min throws.
        var eye = Screen.Eye;
        var xs = Renderer.Corners.ToArray().Where(corner => corner.Color != 0)
            .Select(corner => eye.X + (corner.At.X - eye.X) / (1 - corner.At.Z / eye.Z)).ToArray();
        return (xs.Min(), xs.Max());
    }

    private float Surface()
    {
        // Adds up the signed surface of each piece of four corners, where the remainder by 4 joins
        // the last corner to the first. The sign is dropped only at the end, so all pieces must
        // turn the same way or they would cancel each other. A square of 100 gives 10000.
        var sum = 0f;
        for (var i = 0; i < Renderer.Corners.Length; i += 4)
        {
            var piece = Renderer.Corners.Slice(i, 4);
            for (var j = 0; j < 4; j++)
                sum += (piece[j].At.X * piece[(j + 1) % 4].At.Y - piece[(j + 1) % 4].At.X * piece[j].At.Y) / 2;
        }
        return MathF.Abs(sum);
    }

    private sealed class Broken : Graphic
    {
        public override void Draw(Painter painter) => throw new InvalidOperationException("no paint");
    }
}
