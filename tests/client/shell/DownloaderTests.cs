using System.Xml.Linq;

namespace tests.client.shell;

/// <summary>The older downloader, with its own list of files.</summary>
public sealed class DownloaderTests : IDisposable
{
    private readonly string home = Directory.CreateTempSubdirectory("downloads").FullName;
    private readonly FakeWebService service = new();
    private readonly List<string> heard = [];
    private App app = null!;

    public DownloaderTests() => Begin();

    public void Dispose()
    {
        app.Dispose();
        service.Dispose();
        HeadlessGame.Empty(home);
    }

    [Fact]
    public void A_kept_file_serves_for_exactly_its_version_also_in_the_next_run()
    {
        service.Answers["/a.txt"] = "first"u8.ToArray();
        Fetch("a.txt?ts=5");
        service.Answers["/a.txt"] = "second"u8.ToArray();
        app.Dispose();
        Begin();

        Fetch("a.txt?ts=5");
        Fetch("a.txt?ts=4");
        Fetch("missing.txt");

        Assert.Equal(["first", "first", "second", "404 Not Found"], heard, StringComparer.OrdinalIgnoreCase);
        var item = XElement.Parse(Files.Persistent.ReadText(Downloader.CACHE_FILENAME)).Descendants("Item").Single();
        Assert.Equal(["Timestamp=5", $"URL={service.Address}a.txt?", "CachePath=a.txt"], item.Elements().Select(part => $"{part.Name}={part.Value}"));
    }

    [Fact]
    public void A_picture_that_was_read_comes_at_once_and_what_is_none_is_an_error()
    {
        service.Answers["/a.png"] = new Texture(3, 2).ToPng();
        service.Answers["/b.png"] = "no picture"u8.ToArray();
        foreach (var name in new[] { "a.png", "b.png" })
            Await(() => Downloader.Instance.DownloadCachedSprite(service.Address + name, _ => heard.Add("error"), sprite =>
                heard.Add($"{sprite.Size.X}")));

        Downloader.Instance.DownloadCachedSprite(service.Address + "a.png", heard.Add, _ => heard.Add("at once"));
        Downloader.Instance.DownloadCachedSprite("", heard.Add, null);

        Assert.Equal(["3", "error", "at once", "Empty URL"], heard);
    }

    [Fact]
    public void A_transfer_into_a_file_happens_once_and_a_failed_archive_is_announced_too()
    {
        service.Answers["/note.txt"] = "hello"u8.ToArray();
        Notices.Observe("OnAssetDownloadReady", _ => heard.Add("ready"));
        Downloader.Pipe Load(string name)
        {
            var pipe = Downloader.Instance.Download(service.Address + name, name, false);
            Until(() => pipe.ready);
            return pipe;
        }

        Assert.Equal(("hello", "hello"), (Load("note.txt").outputText, Load("note.txt").outputText));
        Assert.Single(service.Asked);
        Assert.NotNull(Load("assets.zip").error);
        Assert.Equal(["ready"], heard);
    }

    private void Begin()
    {
        app = new App(new DisplayNone());
        Files.Open(Path.Combine(home, "kept"), Path.Combine(home, "cache"));
        Scenes.Add(new Downloader());
    }

    private void Fetch(string name) =>
        Await(() => Downloader.Instance.DownloadCached(service.Address + name, heard.Add, request => heard.Add(request.Text)));

    private void Await(Action ask)
    {
        var before = heard.Count;
        ask();
        Until(() => heard.Count > before);
    }

    private void Until(Func<bool> holds) => Assert.True(SpinWait.SpinUntil(() =>
    {
        app.Step(0.01f);
        return holds();
    }, 20_000));
}
