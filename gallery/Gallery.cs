using gallery.pages;

namespace gallery;

/// <summary>Opens the window with all pages, or takes their pictures.</summary>
public static class Gallery
{
    private const float FrameTime = 1 / 30f;
    private const int FramesBeforeShot = 45;

    public static readonly (string Name, Func<Component> Make)[] Pages =
    [
        ("Text", () => new TextPage()),
        ("Pictures", () => new PicturesPage()),
        ("Layout", () => new LayoutPage()),
        ("Widgets", () => new WidgetsPage()),
        ("Typing", () => new TypingPage()),
        ("Lists", () => new ListsPage()),
        ("Motion", () => new MotionPage()),
        ("Cards", () => new CardsPage()),
        ("Sound", () => new SoundPage()),
        ("3D", () => new SpacePage()),
        ("Errors", () => new ErrorsPage()),
    ];

    /// <summary>Returns the program's exit code.</summary>
    public static int Show(Options options)
    {
        try
        {
            using var app = new App(new DisplaySdl("Gallery", options.Width, options.Height));
            var hall = new Hall();
            Scenes.Add(hall);
            hall.Open(options.Page);
            if (options.Shots != null) TakeShots(app, hall, options.Shots);
            else
            {
                Mixer.Main.Use(new SoundSdl());
                MainLoop.Run(app);
            }
            return 0;
        }
        catch (DisplayException error)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    private static void TakeShots(App app, Hall hall, string folder)
    {
        Directory.CreateDirectory(folder);
        for (var i = 0; i < Pages.Length; i++)
        {
            hall.Open(Pages[i].Name);
            app.Step(FrameTime);

            // What only opens when it is used is shown open.
            hall.Page.Node.Below<Dropdown>()?.Open();
            for (var frame = 0; frame < FramesBeforeShot; frame++) app.Step(FrameTime);
            var file = Path.Combine(folder, $"{i + 1:00}-{Pages[i].Name.ToLowerInvariant()}.png");
            File.WriteAllBytes(file, Screen.Capture().ToPng());
            Console.WriteLine($"{file} ({(app.Display as DisplaySdl)?.DrawCalls} draw calls)");
        }
    }
}
