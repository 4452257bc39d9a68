using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace house.web;

/// <summary>A web server that only programs on this machine can reach.</summary>
internal sealed class LoopbackServer : IDisposable
{
    // Three games that all show new pictures.
    private const int MostConnections = 100;

    // Silent ones would keep everybody else out.
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    // The oldest is the first.
    private readonly List<ConnectionContext> connections = [];
    private readonly WebApplication app;

    /// <summary>Begins to listen.</summary>
    /// <param name="answer">Gets each request, and its method followed by the steps of its path.</param>
    /// <param name="certificate">With one it speaks TLS.</param>
    /// <param name="door">Bound already, it is listened on in place of the port.</param>
    public LoopbackServer(int port, long largestBody, Func<HttpRequest, string[], Task<IResult>> answer,
        X509Certificate2? certificate = null, Socket? door = null)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            server.Limits.MaxRequestBodySize = largestBody;
            server.Limits.KeepAliveTimeout = server.Limits.RequestHeadersTimeout = Patience;
            server.Listen(IPAddress.Loopback, port, endpoint =>
            {
                endpoint.Use(next => connection => Serve(connection, next));
                // Handed over only when somebody comes: it takes a while to prepare, and mostly nobody does.
                if (certificate != null)
                    endpoint.UseHttps(new HttpsConnectionAdapterOptions { ServerCertificateSelector = (_, _) => certificate });
            });
        });
        builder.Services.AddSingleton<IMemoryPoolFactory<byte>, Unpooled>();
        if (door != null) builder.Services.Configure<SocketTransportOptions>(sockets => sockets.CreateBoundListenSocket = _ => door);
        app = builder.Build();
        app.Use(KeepForeignPagesOut);

        // The framework's routing would compile code for each address, which takes as
        // long as all the rest of the house's start.
        app.Run(async context =>
        {
            var request = context.Request;
            var path = (request.Path.Value ?? "").Split('/', StringSplitOptions.RemoveEmptyEntries);
            var result = await answer(request, [request.Method, .. path]);
            await result.ExecuteAsync(context);
        });
        app.StartAsync().GetAwaiter().GetResult();
    }

    /// <summary>Ends in "/".</summary>
    public string Address => app.Urls.First() + "/";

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

    public void Dispose()
    {
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        app.StopAsync(patience.Token).GetAwaiter().GetResult();
        ((IDisposable)app).Dispose();
    }

    // Whoever comes is let in, and the oldest connection makes room. A hundred slow ones would keep everybody else out.
    private async Task Serve(ConnectionContext connection, ConnectionDelegate next)
    {
        ConnectionContext? oldest = null;
        lock (connections)
        {
            connections.Add(connection);
            if (connections.Count > MostConnections) connections.Remove(oldest = connections[0]);
        }
        oldest?.Abort();
        try
        {
            await next(connection);
        }
        finally
        {
            lock (connections) connections.Remove(connection);
        }
    }

    // A page from elsewhere must not reach the house: neither through a name that
    // leads to this machine, nor by posting a form to it.
    private static Task KeepForeignPagesOut(HttpContext context, RequestDelegate next)
    {
        var request = context.Request;
        var own = $"{request.Scheme}://{request.Host}";
        if (request.Host.Host is not ("127.0.0.1" or "localhost"))
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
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
