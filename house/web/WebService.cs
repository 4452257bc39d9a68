using System.IO.Compression;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace house.web;

/// <summary>The web service beside the game server: settings, logins, texts and pictures. It listens on loopback only.</summary>
public sealed class WebService : IDisposable
{
    private const int LargestBody = 64 * 1024;

    private static readonly Lazy<byte[]> Texts = new(() =>
    {
        var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = zip.CreateEntry("locales.json").Open())
        using (var texts = typeof(WebService).Assembly.GetManifestResourceStream("locales.json")) texts?.CopyTo(entry);
        return archive.ToArray();
    });

    private readonly LoopbackServer server;
    private readonly WebApplication app;

    public WebService(int port, HouseThread thread, ClientSettings settings, Logins logins, PracticeStore store,
        ScreenshotStore screenshots, AccountBook accounts)
    {
        server = new LoopbackServer(port, LargestBody);
        app = server.Routes;
        OpenMethods(thread, settings, logins);
        Method("store", store.Sign);
        Method("ad_done", store.EndVideo);
        OpenFiles(thread, settings, screenshots);
        app.MapGet("portrait/{id}.jpg", (string id) =>
            thread.Ask(() => accounts.ById(id)?.Portrait) is { } portrait ? Results.Bytes(portrait.Jpeg, "image/jpeg") : Results.NotFound());
        Address = server.Start();
    }

    public string Address { get; }

    public void Dispose() => server.Dispose();

    // Each method answers with one JSON object, whatever happened.
    private void OpenMethods(HouseThread thread, ClientSettings settings, Logins logins)
    {
        app.MapGet("client_settings", () => Answer(thread.Ask(settings.Answer)));
        Method("login", logins.LogIn);
        Method("register", logins.Register);
        Method("forgot_password", logins.ForgotPassword);
        Method("social_login", logins.SocialLogIn);
        Method("fb_invite", _ => new Record { ["success"] = true });
    }

    private void OpenFiles(HouseThread thread, ClientSettings settings, ScreenshotStore screenshots)
    {
        app.MapGet("assets/{name}", (string name) =>
            name == thread.Ask(() => settings.Archive) ? Results.Bytes(Texts.Value, "application/zip") : Results.NotFound());
        app.MapGet("pic/{name}.png", (string name) => Results.Bytes(Faces.Draw(name), "image/png"));
        app.MapGet("art/{folder}/{name}.png", (string folder, string name) =>
            Drawings.Find(folder, name) is { } picture ? Results.Bytes(picture, "image/png") : Results.NotFound());
        app.MapGet("shot/{id}.jpg", (string id) =>
            thread.Ask(() => screenshots.Find(id)) is { } shot ? Results.Bytes(shot.Jpeg, "image/jpeg") : Results.NotFound());
        app.MapGet("shot/{id}", (string id, HttpResponse response) =>
        {
            response.Headers.ContentSecurityPolicy = ScreenshotPage.Policy;
            return thread.Ask(() => screenshots.Find(id)) is { } shot
                ? Results.Text(ScreenshotPage.Of(shot), "text/html; charset=utf-8")
                : Results.NotFound();
        });
    }

    private void Method(string name, Func<Func<string, string>, Record> method) => app.MapPost(name, async (HttpContext context) =>
    {
        if (context.Request.ContentLength > LargestBody) return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);
        var form = await LoopbackServer.ReadForm(context.Request);
        return Answer(method(field => form[field].ToString()));
    });

    private static IResult Answer(Record answer) => Results.Text(answer.ToJson(), "application/json");
}
