using System.IO.Compression;
using System.Text;
using client.ui.kit;

namespace tests.client.shell;

/// <summary>Whatever the web service sends, the game starts, or says that it can't and offers to try again.</summary>
public class StartTests : IDisposable
{
    private const string Settings = "/client_settings/", Archive = "/texts-2.zip";

    private readonly FakeWebService service = new();
    private HeadlessGame? client;

    public void Dispose()
    {
        client?.Dispose();
        service.Dispose();
    }

    [Fact]
    public void A_broken_answer_stops_the_start_and_the_next_attempt_works()
    {
        Open([]);
        foreach (var answer in (string[])
            [
                "", "<html>", "{}", """{"success":false,"code":17}""", """{"success":true}""", """{"success":true,"result":{"config":"?"}}""",
                """{"success":true,"result":{"config":"eJyrrgUAAXUA+Q=="}}""",
            ])
        {
            client!.Until(() => LoadingScreen.instance?.ErrorText.Active == true, 10);
            Assert.False(AssetManager.Instance.AssetsReady);
            service.Answers[Settings] = Encoding.UTF8.GetBytes(answer);
            client!.Eyes.Wait(0.5f).Press(Key.Enter);
            Assert.False(LoadingScreen.Instance.ErrorText.Active);
        }
        client!.Until(() => LoadingScreen.Instance.ErrorText.Active, 10);

        service.Answers[Settings] = Good("house-1.zip");
        LoadingScreen.Instance.Retry();
        client.Until(() => LoadingScreen.Instance.isFinished, 10);
    }

    [Fact]
    public void A_tool_can_ask_for_the_archive_and_fetch_its_texts_without_frames()
    {
        Open(Good("texts-2.zip"));
        service.Answers[Archive] = Zip("the texts");
        var brand = new ClientData { APIURL = service.Address };
        var file = Files.Persistent.PathOf("texts.json");
        Directory.CreateDirectory(Files.Persistent.Root);

        Assert.True(ZipAssetHandler.GetLatestAvailableZIPName(brand, out var name, out _));
        ZipAssetHandler.DownloadLocalization(service.Address, name, file);
        Assert.Equal("the texts", File.ReadAllText(file));

        service.Answers[Settings] = [];
        Assert.False(ZipAssetHandler.GetLatestAvailableZIPName(brand, out _, out var message));
        Assert.StartsWith("Config file responded with failure!", message);
    }

    [Fact]
    public void The_brand_is_there_from_the_first_picture_on_and_the_header_comes_with_the_first_window()
    {
        ClientConfig.clientData = null;
        Open(Good("house-1.zip"));
        client!.Until(() => LoadingScreen.instance != null, 10);
        Assert.NotNull(client.Eyes.TryFind(ClientConfig.Current.AppName));
        client.Until(() => WindowManager.instance != null, 10);
        while (WindowManager.Instance.CurrentWindow == null)
        {
            Assert.False(WindowManager.Instance.Header.Node.Active);
            if (!AssetManager.Instance.AssetsReady) client.Pass(0.1);
            client.Eyes.Wait(0);
        }
        // The login window has lamps of its own.
        Assert.Single(Scenes.All<WallLamps>(), lamps => lamps.IsLive && lamps.Node.Get<Group>() is not { Alpha: 0 });
    }

    [Fact]
    public void A_service_that_never_answers_is_given_up()
    {
        service.Hesitates = true;
        Open([]);
        client!.Proxy.IsDead = true;
        client.Until(() => LoadingScreen.instance?.ErrorText.Active == true, 30, 1);
        service.Hesitates = false;
    }

    [Fact]
    public void The_driven_clock_waits_for_real_downloads_and_a_start_that_fails_leaves_no_game_behind()
    {
        service.Slowness = TimeSpan.FromSeconds(1);
        service.Answers[Archive] = Zip("""{"cols":["CODE","NAME","KEYWORD","VALUE"],"rows":[]}""");
        Open(Good("texts-2.zip"));
        client!.Start();

        client.Dispose();
        service.Slowness = TimeSpan.Zero;
        Open([]);
        Assert.ThrowsAny<Exception>(client.Start);
        Assert.Null(App.Running);
    }

    [Fact]
    public void New_texts_are_taken_over_and_broken_ones_are_not()
    {
        var texts = Zip("""{"cols":["CODE","NAME","KEYWORD","VALUE"],"rows":[["en_US","login","TITLE","Come in"]]}""");
        byte[][] broken = [[], [1, 2, 3], texts[..^30], Zip("nonsense"), Zip("""{"cols":[]}""")];
        service.Answers[Archive] = broken[0];
        Open(Good("texts-2.zip"));
        foreach (var archive in broken)
        {
            service.Answers[Archive] = archive;
            client!.Until(() => LoadingScreen.instance?.ErrorText.Active == true, 10);
            Assert.False(ZipAssetHandler.IsZIPUpToDate("texts-2.zip"));
            LoadingScreen.Instance.Retry();
        }
        service.BreaksOff = true;
        service.Answers[Archive] = texts;
        client!.Until(() => LoadingScreen.instance?.ErrorText.Active == true, 10);
        service.BreaksOff = false;

        LoadingScreen.Instance.Retry();
        client.Until(() => LoadingScreen.Instance.isFinished, 10);
        Assert.Equal("Come in", Localized.Get("login", "TITLE"));
        Assert.Equal("Good evening", Localized.Get("login", "WELCOME"));
        Assert.True(ZipAssetHandler.IsZIPUpToDate("TEXTS-2.zip"));

        // Somebody damages the file: the texts the game came with do, and the archive
        // is fetched again next time.
        Files.Persistent.WriteText("cache/locales.json", "{");
        ZipAssetHandler.LoadLocalization();
        Assert.Equal("Log in", Localized.Get("login", "TITLE"));
        Assert.False(ZipAssetHandler.IsZIPUpToDate("texts-2.zip"));
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("out of reach")]
    [InlineData("can't be written")]
    public void Texts_that_are_lost_are_fetched_anew_and_needn_t_be_kept(string trouble)
    {
        var disk = new Dictionary<string, byte[]> { ["preferences.json"] = Encoding.UTF8.GetBytes($$"""{"{{ZipAssetHandler.PREF_LASTZIP}}":"texts-2.zip"}""") };
        service.Answers[Archive] = Zip("""{"cols":["CODE","NAME","KEYWORD","VALUE"],"rows":[["en_US","login","TITLE","Come in"]]}""");
        Open(Good("texts-2.zip"), disk);
        var file = Files.Persistent.PathOf("cache/locales.json");
        if (trouble == "can't be written") Directory.CreateDirectory(file);
        else if (trouble == "out of reach")
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            // What lies at the beginning of a process's memory can't be read, not even by root.
            File.CreateSymbolicLink(file, "/proc/self/mem");
        }
        client!.Until(() => LoadingScreen.instance is { isFinished: true }, 10);
        Assert.Equal("Come in", Localized.Get("login", "TITLE"));
        Assert.Equal(trouble != "can't be written", File.Exists(file));
    }

    [Fact]
    public void An_archive_without_texts_is_fetched_once()
    {
        service.Answers[Archive] = Zip("no texts", "readme.txt");
        Open(Good("texts-2.zip"));
        client!.Until(() => LoadingScreen.instance is { isFinished: true }, 10);
        Assert.Equal("Log in", Localized.Get("login", "TITLE"));

        var upToDate = false;
        LoadingScreen.Instance.Run(ZipAssetHandler.UpdateZIP(() => upToDate = true, Assert.Fail, _ => { }));
        client.Until(() => upToDate, 10);
        Assert.Single(service.Asked, path => path == Archive);
    }

    [Theory]
    [InlineData(2, 4, true)]
    [InlineData(2, 2, false)]
    [InlineData(1, 4, false)]
    public void A_newer_build_is_offered_once_the_stores_show_it(int build, int hoursAgo, bool offered)
    {
        var published = new DateTimeOffset(2026, 3, 1, 12, 0, 0, TimeSpan.Zero).AddHours(-hoursAgo).ToUnixTimeSeconds();
        Open(Good("house-1.zip", new Record { ["build"] = build, ["timestamp"] = published }));
        client!.Until(() => LoadingScreen.instance is { isFinished: true } or { UpdatePrompt.Node.Active: true }, 10);
        Assert.Equal(offered, LoadingScreen.Instance.UpdatePrompt.Node.Active);
        Assert.Equal(!offered, AssetManager.Instance.AssetsReady);
    }

    private void Open(byte[] answer, IReadOnlyDictionary<string, byte[]>? disk = null)
    {
        service.Answers[Settings] = answer;
        client = new HeadlessGame(brand => brand.APIURL = brand.AssetURL = service.Address, disk: disk);
    }

    private static byte[] Good(string archive, Record? build = null)
    {
        var config = """{"game_categories":[],"game_managers":[],"achievements":[],"gifts":[],"payment_providers":[],"languages":{}}""";
        var result = new Record { ["config"] = ZipUtils.ZipBase64(config), ["zip"] = archive, ["build"] = build };
        return Encoding.UTF8.GetBytes(new Record { ["success"] = true, ["result"] = result }.ToJson());
    }

    private static byte[] Zip(string texts, string entry = "Locales.JSON")
    {
        var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        using (var file = new StreamWriter(zip.CreateEntry(entry).Open())) file.Write(texts);
        return archive.ToArray();
    }
}
