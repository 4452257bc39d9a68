using tests.core;

namespace tests.client.shell;

/// <summary>
/// Pictures by address: each transferred once, kept in memory and on disk, never outside of their folder.
/// </summary>
public class FileCacheTests : IDisposable
{
    private static readonly byte[] Blue = Picture(new Color(0, 0, 1)), Red = Picture(new Color(1, 0, 0));

    private readonly string home = Directory.CreateTempSubdirectory("pictures").FullName;
    private readonly FakeWebService service = new();
    private readonly DrivenClock clock = new();
    private readonly List<string> heard = [];
    private App app = null!;

    public FileCacheTests()
    {
        CoreClock.Provider = clock;
        Log.Output = _ => { };
        Begin();
    }

    public void Dispose()
    {
        app.Dispose();
        service.Dispose();
        CoreClock.Provider = TimeProvider.System;
        HeadlessGame.Empty(home);
    }

    [Fact]
    public void Who_asks_while_a_picture_is_on_its_way_joins_and_who_asks_later_gets_it_at_once()
    {
        service.Answers["/a.png"] = Blue;
        Get("a.png?ts=17");
        Get("a.png?ts=17");
        Get("a.png?ts=16");
        Wait(3);
        Get("a.png?ts=17");
        Assert.Equal(["blue", "blue", "blue", "blue"], heard);
        Assert.Equal(["/a.png?ts=17"], service.Asked);

        service.Answers["/a.png"] = Red;
        Get("a.png?ts=18");
        Wait(5);
        Assert.Equal("red", heard[^1]);
    }

    [Fact]
    public void A_transfer_that_hangs_is_begun_anew_for_all_who_wait()
    {
        service.Answers["/a.png"] = Blue;
        service.Hesitates = true;
        Get("a.png?ts=17");
        while (service.Asked.IsEmpty) Step();
        clock.Advance(300);
        Get("a.png?ts=17");
        for (var i = 0; i < 1000 && service.Asked.Count < 2; i++) Step();
        Assert.Equal(2, service.Asked.Count);
        service.Hesitates = false;
        Wait(2);
        Assert.Equal(["blue", "blue"], heard);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_older_picture_never_passes_for_the_new_one_that_is_late(bool hangs)
    {
        service.Answers["/a.png"] = Blue;
        Get("a.png?ts=16");
        Wait(1);
        Restart();
        if (!hangs) service.Answers.Clear();
        service.Hesitates = hangs;
        Get("a.png?ts=17");
        while (service.Asked.Count < 2) Step();
        if (!hangs) Wait(2);
        clock.Advance(300);
        service.Answers["/a.png"] = Red;
        Get("a.png?ts=16");
        service.Hesitates = false;
        Wait(3);
        Get("a.png?ts=17");
        Wait(4);
        Assert.Equal(hangs ? ["blue", "red", "red", "red"] : ["blue", "404 Not Found", "blue", "red"], heard);
    }

    [Fact]
    public void The_picture_that_was_not_asked_for_the_longest_leaves_the_memory_and_comes_back_from_the_disk()
    {
        service.Answers["/a.png"] = service.Answers["/b.png"] = Blue;
        Get("a.png");
        Wait(1);
        Get("b.png");
        Wait(2);
        Get("a.png");
        var made = Sprite.Packed(Red)!;
        for (var i = 1; i < FileCache.MostInMemory; i++)
            FileCache.Instance.SaveCachedSprite(made, $"{service.Address}{i}.png", Red);

        Get("a.png");
        Get("b.png");

        Assert.Equal(4, heard.Count);
        Wait(5);
        Assert.Equal(["/a.png", "/b.png"], service.Asked);
    }

    [Theory]
    [InlineData("a.png?x=1&ts=17")]
    [InlineData("a.png?ts=17&x=1")]
    public void The_version_goes_behind_an_address_that_has_a_query_of_its_own(string address)
    {
        service.Answers["/a.png?x=1&ts=17"] = Blue;
        Get(address);
        Wait(1);
        Assert.Equal(["blue"], heard);
    }

    [Fact]
    public void A_picture_is_kept_from_run_to_run_and_fetched_again_when_it_is_old_or_damaged()
    {
        service.Answers["/faces/a.png"] = Blue;
        Get("faces/a.png");
        Wait(1);
        Restart();
        Get("faces/a.png");
        Wait(2);
        Assert.Single(service.Asked);

        clock.Advance(7 * 3600);
        Restart();
        Get("faces/a.png");
        Wait(3);
        Assert.Equal(2, service.Asked.Count);

        // It was fetched under a clock that was a year ahead.
        clock.SetDate(TimeSpan.FromDays(-365));
        Restart();
        Get("faces/a.png");
        Wait(4);
        Assert.Equal(3, service.Asked.Count);

        File.WriteAllText(Directory.GetFiles(Path.Combine(home, "kept/cache/files")).Single(), "damaged");
        Restart();
        Get("faces/a.png");
        Wait(5);
        Assert.Equal(4, service.Asked.Count);

        File.WriteAllText(Path.Combine(home, "kept/cchidx2.xml"), "<CacheList><data>");
        Restart(false);
        Get("faces/a.png");
        Wait(6);
        Assert.All(heard, picture => Assert.Equal("blue", picture));
    }

    [Theory]
    [InlineData("../../../escaped.png")]
    [InlineData("..%2f..%2fescaped.png")]
    [InlineData("..")]
    [InlineData("?a=/../../escaped")]
    [InlineData("long")]
    public void No_address_leads_out_of_the_folder(string path)
    {
        if (path == "long") path = new string('a', 400) + ".png";
        var before = Directory.GetFiles(home, "*", SearchOption.AllDirectories);
        service.Answers[new Uri(service.Address + path).PathAndQuery] = Blue;
        Get(path);
        Wait(1);
        Assert.Equal(["blue"], heard);
        var file = Assert.Single(Directory.GetFiles(home, "*", SearchOption.AllDirectories).Except(before));
        Assert.Equal(Path.Combine(home, "kept/cache/files"), Path.GetDirectoryName(file));
    }

    [Fact]
    public void What_is_no_picture_is_an_error_for_everybody_and_a_full_disk_is_none()
    {
        service.Answers["/a.png"] = [1, 2, 3];
        service.Answers["/b.png"] = "not found"u8.ToArray();
        Get("a.png?ts=1");
        Get("b.png?ts=1");
        Get("c.png?ts=1");
        Wait(3);
        Get("a.png?ts=1");
        Assert.Equal(["404 Not Found", "Invalid texture file", "Invalid texture file", "not found"], heard.Order(StringComparer.Ordinal));

        // A file stands where the folder should be.
        Directory.CreateDirectory(Path.Combine(home, "kept"));
        File.WriteAllText(Path.Combine(home, "kept/cache"), "");
        service.Answers["/d.png"] = Blue;
        Get("d.png");
        Wait(5);
        Assert.Equal("blue", heard[^1]);
    }

    [Fact]
    public void An_own_picture_is_there_at_once_and_ends_the_transfer_of_the_old_one()
    {
        service.Answers["/me.png"] = Blue;
        service.Hesitates = true;
        Get("me.png?ts=1");
        FileCache.Instance.SaveCachedSprite(Texture.Read(Red).ToSprite(), service.Address + "me.png?ts=2", Red);
        Assert.Equal(["red"], heard);
        service.Hesitates = false;
        for (var i = 0; i < 20; i++) Step();
        Get("me.png?ts=2");
        Assert.Equal(["red", "red"], heard);
    }

    private static byte[] Picture(Color colour)
    {
        var pixels = new Pixels(2, 2);
        Array.Fill(pixels.Colors, colour);
        return pixels.ToTexture().ToPng();
    }

    private void Get(string address) => FileCache.Instance.DownloadCachedSprite(service.Address + address,
        sprite => heard.Add((sprite.Texture ?? Texture.Read(sprite.File)).GetPixels()[0].B > 0.5 ? "blue" : "red"),
        error => heard.Add(error.Split('\n')[0]));

    private void Wait(int answers)
    {
        for (var watch = System.Diagnostics.Stopwatch.StartNew(); heard.Count < answers; Step())
            Assert.True(watch.Elapsed.TotalSeconds < 10, "Heard only: " + string.Join(", ", heard));
    }

    private void Step()
    {
        app.Step(0.03f);
        Thread.Sleep(1);
    }

    private void Begin()
    {
        app = new App(new DisplayChecked());
        Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));
        Scenes.Add(new FileCache());
    }

    // Minimising the window writes the list of pictures, and so does the end.
    private void Restart(bool save = true)
    {
        var list = Path.Combine(home, "kept/cchidx2.xml");
        var damaged = save ? null : File.ReadAllBytes(list);
        app.Dispose();
        if (damaged != null) File.WriteAllBytes(list, damaged);
        Begin();
    }
}
