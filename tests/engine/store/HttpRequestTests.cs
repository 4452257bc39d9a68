/*
 * Checks HttpRequest against a small server on the local machine and against files in the cache.
 * Answer takes one connection, sends a prepared reply and returns what was asked; it has to be
 * started before the test waits for the request. WaitFor lets the request finish, then has a
 * Waiter routine yield it, which also shows that routines resume after a finished request. The
 * constructor opens the data and cache folders inside a temporary one and starts the server, and
 * Dispose removes them all.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace tests.engine.store;

public class HttpRequestTests : SceneTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("http").FullName;
    /// <summary>
    /// Port 0 lets the system choose a free port, so Address can be read only after Start.
    /// </summary>
    private readonly TcpListener server = new(IPAddress.Loopback, 0);
    private readonly Waiter waiter = new();
    private TcpClient? client;

    public HttpRequestTests()
    {
        Files.Open(Path.Combine(folder, "data"), Path.Combine(folder, "cache"));
        server.Start();
        Put(waiter);
    }

    private string Address => $"http://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/";

    [Fact]
    public async Task A_form_goes_out_in_its_order_and_the_answer_comes_back()
    {
        // The length is 4 because ő takes two bytes in UTF-8.
        var asked = Answer("HTTP/1.1 200 OK\r\nX-Name: Anna\r\nContent-Length: 4\r\n\r\nőz!");
        var request = HttpRequest.Post(Address + "login", [new("b", "1 2&é"), new("a", "")], ("Cookie", "id=7"));
        WaitFor(request);

        Assert.Equal(("", 200, "őz!", 1f), (request.Error, request.Status, request.Text, request.Progress));
        // Header names are found whatever their case.
        Assert.Equal("Anna", request.Headers["x-name"]);
        var text = await asked;
        Assert.StartsWith("POST /login HTTP/1.1\r\n", text);
        Assert.Contains("\r\nCookie: id=7\r\n", text);
        // The fields keep their order, a space becomes +, & and é are escaped as UTF-8 bytes, and
        // an empty value keeps its equals sign.
        Assert.EndsWith("\r\n\r\nb=1+2%26%C3%A9&a=", text);
    }

    [Fact]
    public void A_picture_is_unpacked_and_anything_else_is_an_error()
    {
        Files.Cache.Write("face.png", new Texture(3, 2).ToPng());
        Files.Cache.WriteText("face.txt", "not found");
        var (picture, text) = (HttpRequest.Get("file://" + Files.Cache.PathOf("face.png")),
            HttpRequest.Get("file://" + Files.Cache.PathOf("face.txt")));
        WaitFor(picture);
        WaitFor(text);
        Assert.Equal((3, 2), (picture.Picture!.Width, picture.Picture.Height));
        // The order matters: the request itself succeeded, and only asking for Picture finds that
        // the bytes are no picture and sets Error.
        Assert.Equal("", text.Error);
        Assert.Null(text.Picture);
        Assert.NotEqual("", text.Error);
    }

    [Fact]
    public void An_error_status_is_an_error_with_its_answer()
    {
        _ = Answer("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone");
        var request = HttpRequest.Get(Address);
        WaitFor(request);
        // The server did answer, so this is no network error, and the text of the answer stays
        // readable.
        Assert.Equal(("404 Not Found", 404, "gone", false), (request.Error, request.Status, request.Text, request.IsNetworkError));
    }

    [Fact]
    public void A_small_answer_that_unpacks_without_end_is_given_up()
    {
        // 100 MB of zeros pack into a small body. The limit of 64 MB must therefore count the
        // unpacked bytes, and nothing of them is kept.
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            for (var megabytes = 0; megabytes < 100; megabytes++) gzip.Write(new byte[1024 * 1024]);
        _ = Answer($"HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: {packed.Length}\r\n\r\n", packed.ToArray());
        var request = HttpRequest.Get(Address);
        WaitFor(request);
        Assert.Equal(("The answer is larger than 64 MB.", false, 0), (request.Error, request.IsNetworkError, request.Bytes.Length));
    }

    [Fact]
    public void An_answer_that_cannot_be_unpacked_is_an_error()
    {
        _ = Answer("HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 20\r\n\r\nthis was never packed");
        var request = HttpRequest.Get(Address);
        WaitFor(request);
        Assert.NotEqual("", request.Error);
        // The bytes did arrive, so a failure to unpack is not a network error.
        Assert.Equal((false, 0), (request.IsNetworkError, request.Bytes.Length));
    }

    [Fact]
    public void No_answer_is_a_network_error()
    {
        server.Stop();
        var request = HttpRequest.Get("http://127.0.0.1:1/");
        WaitFor(request);
        Assert.True(request.IsNetworkError);
        Assert.NotEqual("", request.Error);
        Assert.Empty(request.Bytes);
    }

    [Fact]
    public void A_request_ends_with_the_routine_that_waits_for_it()
    {
        _ = Answer("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\n1"); // the rest never comes
        var request = HttpRequest.Get(Address);
        waiter.Run(waiter.Await(request));
        // The routine has to be waiting for the request before its node is destroyed, as its end
        // is what stops the request.
        Step();
        waiter.Node.Destroy();
        // The end may come from another thread, so the test waits up to five seconds; if it
        // doesn't come, the next line fails.
        SpinWait.SpinUntil(() => request.IsDone, 5000);
        Assert.Equal("The request was stopped.", request.Error);
    }

    [Fact]
    public void Only_the_games_own_files_can_be_read()
    {
        Files.Cache.WriteText("faces/a b.txt", "face");
        // The address writes the space as %20, which must be turned back to find the file.
        var own = HttpRequest.Get(new Uri(Files.Cache.PathOf("faces/a b.txt")).AbsoluteUri);
        WaitFor(own);
        Assert.Equal(("", "face"), (own.Error, own.Text));

        var outside = Path.Combine(folder, "secret.txt");
        File.WriteAllText(outside, "secret");
        // A path outside, a path that starts in the cache but climbs out, a scheme that isn't
        // supported, and no address at all. Each must be refused at once, without a Step or a
        // wait.
        foreach (var address in new[] { "file://" + outside, "file://" + folder + "/cache/../secret.txt", "ftp://x/y", "nothing" })
        {
            var request = HttpRequest.Get(address);
            Assert.True(request.IsDone);
            Assert.NotEqual("", request.Error);
            Assert.Empty(request.Bytes);
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        client?.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private void WaitFor(HttpRequest request)
    {
        // Waits for the request in real time, so that a single Step is enough for the routine to
        // go on.
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 10_000));
        waiter.Run(waiter.Await(request));
        Step();
        Assert.True(waiter.Done);
    }

    /// <summary>Answers one request, and gives what was asked.</summary>
    private async Task<string> Answer(string answer, byte[]? body = null)
    {
        // Kept in a field so that the connection stays open until Dispose. The test with the
        // unfinished answer relies on that.
        client = await server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        var part = new byte[4096];
        var asked = "";
        // A request may arrive in several pieces. The headers end with an empty line; a POST is
        // complete only when its last field, a, has come too.
        do
            asked += Encoding.UTF8.GetString(part, 0, await stream.ReadAsync(part));
        while (!asked.Contains("\r\n\r\n") || asked.Contains("POST") && !asked.Contains("&a="));
        await stream.WriteAsync(Encoding.UTF8.GetBytes(answer));
        // Without a body this writes nothing, as a null array converts to empty memory.
        await stream.WriteAsync(body);
        return asked;
    }

    private sealed class Waiter : Component
    {
        public bool Done;

        public Steps Await(HttpRequest request)
        {
            yield return request;
            // Reached only when the routine resumes after the request, so Done proves that
            // yielding it works.
            Done = true;
        }
    }
}
