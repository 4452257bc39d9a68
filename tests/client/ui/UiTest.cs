using core.state;

namespace tests.client.ui;

/// <summary>The windows' frame without a picture and without a house, with every text of the built-in brand.</summary>
public abstract class UiTest : IDisposable
{
    private readonly string home = Directory.CreateTempSubdirectory("ui").FullName;
    private readonly App app = new(new DisplayChecked());

    protected UiTest()
    {
        CoreState.Reset();
        Log.Output = Lines.Add;
        Files.Open(Path.Combine(home, "kept"), Path.Combine(AppContext.BaseDirectory, "cache"));
        var brand = Path.Combine(AppContext.BaseDirectory, "brand");
        Assets.AddFolder(brand);
        ClientConfig.clientData = BrandFile.Read(Path.Combine(brand, "brand.json")).Client;
        Localization.setLocales(File.ReadAllText(Path.Combine(brand, "locales.json")));
        Localization.changeLanguage("en_US");
        Robot = new Robot(app);
        global::client.ui.UiScene.Register();
        Scenes.Add(new Persistent());
        Scenes.Add(new WindowManager());
    }

    protected Robot Robot { get; }

    /// <summary>What was logged.</summary>
    protected List<string> Lines { get; } = [];

    protected static WindowManager Windows => WindowManager.Instance;

    public void Dispose()
    {
        app.Dispose();
        CoreState.Reset();
        Log.Output = Console.Error.WriteLine;
        Directory.Delete(home, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Brings windows into the scene and lets them register.</summary>
    protected void Open(params Window[] windows)
    {
        foreach (var window in windows) Scenes.Add(window);
        Robot.Step(2);
    }
}
