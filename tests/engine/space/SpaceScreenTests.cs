/*
 * Compares pixels of real windows with what the scene should look like, with and without a
 * graphics card, and with slow drawing. Follow looks at four points after each change; Mend
 * compares the picture after a change with one drawn anew. Both run all their work inside
 * DisplayThread.Run and advance the app by hand, as nothing reaches the window without app.Step.
 */
using tests.engine.desktop;

namespace tests.engine.space;

/// <summary>Looks at what really appears in a window.</summary>
public sealed class SpaceScreenTests
{
    private static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    [DisplayFact]
    public void The_space_lies_below_the_canvases_and_follows_every_change()
    {
        Follow(asWithCard: false);
        Follow(asWithCard: true);
    }

    [DisplayFact]
    public void Where_one_thing_changes_the_desktop_shows_what_a_picture_drawn_whole_has()
    {
        Mend(isSlow: false);
        Mend(isSlow: true);
    }

    private static void Mend(bool isSlow) => DisplayThread.Run(() =>
    {
        var display = new DisplaySdl("test", 801, 603);
        using var app = new App(display);
        if (isSlow) display.Space.GiveUpSmoothMotion();
        MeshRenderer ball = new(MeshShapes.Box(new Vector3(0.5f)), new Material { Color = red }), wheel = new(MeshShapes.Box(new Vector3(2, 2, 0.2f)), new Material());
        var camera = new Camera();
        (ball.Node.Position, wheel.Node.Position) = (new Vector3(1, 1, 4), new Vector3(-1, 0, 5));
        var texture = new Texture(8, 8);
        foreach (var part in new Component[] { camera, ball, wheel }) Scenes.Add(part);
        Scenes.Add(Canvas(new Image { Color = green.WithAlpha(0.5f) }.Size(90, 40).At(Edge.Centre)));
        // Gives new meshes and the picture time to settle, so that the first comparison sees only
        // its own change.
        for (var i = 0; i < 30; i++) app.Step(0.1f);
        // The changes build on one another and run in this order: the texture must be on the wheel
        // before it is painted, and the ball is hidden before it is shown again. Moving the ball
        // to z = 0.1 brings it right up to the camera.
        Action[] changes =
        [
            () => ball.Node.Position = new Vector3(0.7f, 1.2f, 4), () => wheel.Node.Euler = new Vector3(20, 0, 30), () => ball.Material.Color = blue,
            () => wheel.Material.Texture = texture, () => texture.Paint(surface => surface.Clear(SkiaSharp.SKColors.Red)), () => wheel.Material.Shine = 1,
            () => ball.Enabled = false, () => ball.Enabled = true, () => ball.Node.Position = new Vector3(0, 0, 0.1f), () => ball.Node.Position = new Vector3(0, 0, 3),
            () => camera.Node.Euler = new Vector3(0, 3, 0),
        ];
        foreach (var change in changes)
        {
            change();
            app.Step(0.1f);
            // Taken after the ordinary step, which may redraw only what changed. Uncover then has
            // the window drawn again, and both pictures must match byte for byte.
            var mended = ServerPicture.Of(display.Window);
            display.Uncover();
            app.Step(0.1f);
            Assert.True(mended.SequenceEqual(ServerPicture.Of(display.Window)), $"After change {Array.IndexOf(changes, change)} they differ.");
        }
        return 0;
    });

    private static void Follow(bool asWithCard) => DisplayThread.Run(() =>
    {
        using var app = new App(new DisplaySdl("test", 800, 600, asWithCard));
        // Unlit, so that the colours reach the screen unchanged and can be compared exactly.
        var material = new Material { Color = red, Lit = false };
        var wall = new MeshRenderer(MeshShapes.Box(new Vector3(2, 2, 1)), material);
        wall.Node.Position = new Vector3(0, 0, 5);
        var behind = new MeshRenderer(MeshShapes.Box(new Vector3(9, 1, 1)), new Material { Color = blue, Lit = false });
        behind.Node.Position = new Vector3(0, 0, 8);
        var camera = new Camera();
        Scenes.Add(camera);
        Scenes.Add(wall);
        Scenes.Add(behind);
        Scenes.Add(Canvas(new Image { Color = green }.Size(40, 40).At(Edge.Centre)));
        for (var i = 0; i < 3; i++) app.Step(0.1f); // new meshes may take a frame each

        // The green square covers 380 to 420 across, so x = 440 shows the wall beside it and x =
        // 620 the longer blue box behind. At y = 580 there is nothing.
        Assert.Equal((green, red, blue, Color.Black), Look());
        material.Color = blue;
        Assert.Equal((green, blue, blue, Color.Black), Look());
        material.Color = red;
        wall.Node.Position = new Vector3(-20, 0, 5);
        // With the wall out of sight, the blue box shows through at x = 440.
        Assert.Equal((green, blue, blue, Color.Black), Look());
        camera.Enabled = false;
        // Canvases don't need the camera: the green square stays when the space goes black.
        Assert.Equal((green, Color.Black, Color.Black, Color.Black), Look());
        return 0;

        // The middle, beside it, farther out and above.
        (Color, Color, Color, Color) Look()
        {
            // One frame must be enough to show a change. Ten more must alter nothing, and the
            // space must then rest instead of drawing on.
            var moving = After(frames: 1);
            Assert.Equal(moving, After(frames: 10));
            Assert.True(((DisplaySdl)app.Display).Space.Rests);
            return moving;
        }

        (Color, Color, Color, Color) After(int frames)
        {
            for (var i = 0; i < frames; i++) app.Step(0.1f);
            var screen = Pixels.From(Screen.Capture());
            return (screen[400, 300], screen[440, 300], screen[620, 300], screen[440, 580]);
        }
    });
}
