using System.Net;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace house.web;

/// <summary>A web server that only programs on this machine can reach.</summary>
internal sealed class LoopbackServer : IDisposable
{
    /// <param name="certificate">With one it speaks TLS.</param>
    public LoopbackServer(int port, long largestBody, X509Certificate2? certificate = null)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddRoutingCore().AddSingleton<IHostLifetime, EmbeddedLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            server.Limits.MaxRequestBodySize = largestBody;
            server.Listen(IPAddress.Loopback, port, endpoint =>
            {
                // Handed over only when somebody comes: it takes a while to prepare, and mostly nobody does.
                if (certificate != null) endpoint.UseHttps(new HttpsConnectionAdapterOptions { ServerCertificateSelector = (_, _) => certificate });
            });
        });
        builder.Services.AddSingleton<IMemoryPoolFactory<byte>, Unpooled>();
        Routes = builder.Build();
        Routes.Use(KeepForeignPagesOut);
    }

    public WebApplication Routes { get; }

    /// <summary>A form that can't be read is an empty one, which every method refuses in its own way.</summary>
    public static async Task<IFormCollection> ReadForm(HttpRequest request)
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

    /// <summary>Begins to listen, and tells its address, which ends in "/".</summary>
    public string Start()
    {
        Routes.StartAsync().GetAwaiter().GetResult();
        return Routes.Urls.First() + "/";
    }

    public void Dispose()
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        Routes.StopAsync(patience.Token).GetAwaiter().GetResult();
        ((IDisposable)Routes).Dispose();
    }

    // A page from elsewhere must not reach the house: neither through a name that leads to this machine, nor by posting a form to it.
    private static Task KeepForeignPagesOut(HttpContext context, RequestDelegate next)
    {
        var request = context.Request;
        var own = $"{request.Scheme}://{request.Host}";
        if (request.Host.Host is not ("127.0.0.1" or "localhost")) context.Response.StatusCode = StatusCodes.Status400BadRequest;
        else if (request.Headers.Origin.Any(origin => origin != own)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else return next(context);
        return Task.CompletedTask;
    }

    // A web host takes Ctrl+C for itself unless it is told that the process is somebody else's.
    private sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
