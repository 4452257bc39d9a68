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

    private static void Follow(bool asWithCard) => DisplayThread.Run(() =>
    {
        using var app = new App(new DisplaySdl("test", 800, 600, asWithCard));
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

        Assert.Equal((green, red, blue, Color.Black), Look());
        material.Color = blue;
        Assert.Equal((green, blue, blue, Color.Black), Look());
        material.Color = red;
        wall.Node.Position = new Vector3(-20, 0, 5);
        Assert.Equal((green, blue, blue, Color.Black), Look());
        camera.Enabled = false;
        Assert.Equal((green, Color.Black, Color.Black, Color.Black), Look());
        return 0;

        // The middle, beside it, farther out and above.
        (Color, Color, Color, Color) Look()
        {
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
