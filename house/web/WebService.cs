/*
 * Serves the game client over HTTP: GET hands out settings, texts, pictures and pages, while POST
 * runs one method from a table, chosen by the single step of the path. LoopbackServer calls Answer
 * for each request, possibly for several at once. Lookups of accounts, settings and screenshots go
 * through HouseThread; the methods for forms are called outside it, a limited number at a time.
 * The constructor fills the table before it starts the server, because a request may come at once.
 */
using System.IO.Compression;
using System.Net.Sockets;
using Microsoft.AspNetCore.Http;

namespace house.web;

/// <summary>
/// The web service beside the game server: settings, logins, texts and pictures. It listens on loopback only.
/// </summary>
public sealed class WebService : IDisposable
{
    /// <summary>
    /// Applied twice: by the server while it reads a body, and by Answer to the length that a
    /// request declares.
    /// </summary>
    private const int LargestBody = 64 * 1024;

    /// <summary>
    /// Packed at the first request for it and then kept; Lazy lets only one thread do the work.
    /// </summary>
    private static readonly Lazy<byte[]> Texts = new(() =>
    {
        var archive = new MemoryStream();
        // The zip's directory is written when it is disposed, so the bytes may be taken only after
        // this block. Without the resource, the entry stays empty.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = zip.CreateEntry("locales.json").Open())
        using (var texts = typeof(WebService).Assembly.GetManifestResourceStream("locales.json")) texts?.CopyTo(entry);
        return archive.ToArray();
    });

    private readonly HouseThread thread;
    private readonly ClientSettings settings;
    private readonly Casino casino;
    private readonly LoopbackServer server;

    // Hashing a password keeps a processor busy, and those who play need some, too.
    private readonly SemaphoreSlim room = new(Math.Max(1, Environment.ProcessorCount / 2));

    // Each takes the fields of a form, and answers with one JSON object, whatever happened.
    private readonly Dictionary<string, Func<Func<string, string>, Record>> methods;

    public WebService(int port, Socket? door, HouseThread thread, Casino casino, ClientSettings settings, Logins logins,
        PracticeStore store)
    {
        (this.thread, this.casino, this.settings) = (thread, casino, settings);
        methods = new()
        {
            ["login"] = logins.LogIn,
            ["register"] = logins.Register,
            ["forgot_password"] = logins.ForgotPassword,
            ["social_login"] = logins.SocialLogIn,
            ["fb_invite"] = _ => new Record { ["success"] = true },
            ["store"] = store.Sign,
            ["ad_done"] = store.EndVideo,
        };
        server = new LoopbackServer(port, LargestBody, Answer, door: door);
    }

    public string Address => server.Address;

    public void Dispose() => server.Dispose();

    private static IResult Json(Record answer) => Results.Text(answer.ToJson(), "application/json");

    private static IResult File(byte[]? content, string kind) =>
        content == null ? Results.NotFound() : Results.Bytes(content, kind);

    /// <summary>
    /// The name before the ending, or null. For .png, 7.png gives 7, while .png alone and 7.PNG
    /// give null.
    /// </summary>
    private static string? Stem(string file, string ending) =>
        file.Length > ending.Length && file.EndsWith(ending, StringComparison.Ordinal) ? file[..^ending.Length] : null;

    private async Task<IResult> Answer(HttpRequest request, string[] call)
    {
        if (call is ["GET", .. var path]) return Get(path, request.HttpContext.Response);
        if (call is not ["POST", var name] || !methods.TryGetValue(name, out var method))
            return Results.NotFound();
        // 65,536 bytes pass and 65,537 don't. A request that declares no length passes too; if its
        // body proves too long, reading it fails and ReadForm gives an empty form.
        if (request.ContentLength > LargestBody)
            return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);
        var form = await LoopbackServer.ReadForm(request);
        Record result;
        // With eight processors, four methods run at once. This stands outside the try: a wait
        // cancelled because the client has left took no place, so none may be given back.
        await room.WaitAsync(request.HttpContext.RequestAborted);
        try
        {
            result = method(field => form[field].ToString());
        }
        finally
        {
            room.Release();
        }
        // The answer waits for the flush, but the place in the room is already free for the next
        // one.
        await thread.Ask(casino.Flush);
        return Json(result);
    }

    /// <summary>
    /// Order matters for shot: a step ending in .jpg is the picture, any other the page, whose img
    /// asks for the .jpg beside it. An archive must be asked for by its current name; otherwise the
    /// answer is 404 and the texts aren't packed.
    /// </summary>
    private IResult Get(string[] path, HttpResponse response) => path switch
    {
        ["client_settings"] => Json(thread.Ask(settings.Answer)),
        ["assets", var name] =>
            File(name == thread.Ask(() => settings.Archive) ? Texts.Value : null, "application/zip"),
        ["pic", var file] when Stem(file, ".png") is { } name => File(Faces.Draw(name), "image/png"),
        ["art", var folder, var file] when Stem(file, ".png") is { } name =>
            File(Drawings.Find(folder, name), "image/png"),
        ["portrait", var file] when Stem(file, ".jpg") is { } id =>
            File(thread.Ask(() => casino.Accounts.ById(id)?.Portrait)?.Jpeg, "image/jpeg"),
        ["shot", var file] when Stem(file, ".jpg") is { } id =>
            File(thread.Ask(() => casino.Screenshots.Find(id))?.Jpeg, "image/jpeg"),
        ["shot", var id] => ShotPage(id, response),
        ["terms", var language] => Page(TermsPage.Of(language, casino.Accounts.Folder), response),
        _ => Results.NotFound(),
    };

    private IResult ShotPage(string id, HttpResponse response) =>
        thread.Ask(() => casino.Screenshots.Find(id)) is { } shot ? Page(ScreenshotPage.Of(shot), response) : Results.NotFound();

    /// <summary>
    /// Screenshots and terms both pass through here, so each page carries the policy, which lets no
    /// script run.
    /// </summary>
    private static IResult Page(string html, HttpResponse response)
    {
        response.Headers.ContentSecurityPolicy = WebPage.Policy;
        return Results.Text(html, "text/html; charset=utf-8");
    }
}
