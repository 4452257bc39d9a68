using System.IO.Compression;
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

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

    private readonly WebApplication app;

    public WebService(int port, HouseThread thread, ClientSettings settings, Logins logins, PracticeStore store,
        ScreenshotStore screenshots, AccountBook accounts)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.ClearProviders();
        builder.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>();
        builder.WebHost.ConfigureKestrel(server =>
        {
            server.Listen(IPAddress.Loopback, port);
            server.Limits.MaxRequestBodySize = LargestBody;
        });
        app = builder.Build();
        app.Use(KeepForeignPagesOut);
        OpenMethods(thread, settings, logins);
        Method("store", store.Sign);
        Method("ad_done", store.EndVideo);
        OpenFiles(thread, settings, screenshots);
        app.MapGet("portrait/{id}.jpg", (string id) =>
            thread.Ask(() => accounts.ById(id)?.Portrait) is { } portrait ? Results.Bytes(portrait.Jpeg, "image/jpeg") : Results.NotFound());
        app.StartAsync().GetAwaiter().GetResult();
        Address = app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First() + "/";
    }

    public string Address { get; }

    public void Dispose()
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        app.StopAsync(patience.Token).GetAwaiter().GetResult();
        ((IDisposable)app).Dispose();
    }

    // A page from elsewhere must not reach the house: neither through a name that leads to this machine, nor by posting a form to it.
    private static Task KeepForeignPagesOut(HttpContext context, RequestDelegate next)
    {
        var request = context.Request;
        if (request.Host.Host is not ("127.0.0.1" or "localhost")) context.Response.StatusCode = StatusCodes.Status400BadRequest;
        else if (request.Headers.Origin.Any(origin => origin != $"http://{request.Host}")) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else return next(context);
        return Task.CompletedTask;
    }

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
        app.MapGet("assets/{name}", (string name) => name == thread.Ask(() => settings.Archive) ? Results.Bytes(Texts.Value, "application/zip") : Results.NotFound());
        app.MapGet("pic/{name}.png", (string name) => Results.Bytes(Faces.Draw(name), "image/png"));
        app.MapGet("art/{folder}/{name}.png", (string folder, string name) =>
            Drawings.Find(folder, name) is { } picture ? Results.Bytes(picture, "image/png") : Results.NotFound());
        app.MapGet("shot/{id}.jpg", (string id) => thread.Ask(() => screenshots.Find(id)) is { } shot ? Results.Bytes(shot.Jpeg, "image/jpeg") : Results.NotFound());
        app.MapGet("shot/{id}", (string id, HttpResponse response) =>
        {
            response.Headers.ContentSecurityPolicy = ScreenshotPage.Policy;
            return thread.Ask(() => screenshots.Find(id)) is { } shot ? Results.Text(ScreenshotPage.Of(shot), "text/html; charset=utf-8") : Results.NotFound();
        });
    }

    private void Method(string name, Func<Func<string, string>, Record> method) => app.MapPost(name, async (HttpContext context) =>
    {
        if (context.Request.ContentLength > LargestBody) return Results.StatusCode(StatusCodes.Status413PayloadTooLarge);
        var form = await ReadForm(context.Request);
        return Answer(method(field => form[field].ToString()));
    });

    // A form that can't be read is an empty one, which every method refuses in its own way.
    private static async Task<IFormCollection> ReadForm(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync() : FormCollection.Empty;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException)
        {
            return FormCollection.Empty;
        }
    }

    private static IResult Answer(Record answer) => Results.Text(answer.ToJson(), "application/json");

    // A web host takes Ctrl+C for itself unless it is told that the process is somebody else's.
    private sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
