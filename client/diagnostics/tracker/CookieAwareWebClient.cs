using System.Net;

namespace client.diagnostics.tracker;

/// <summary>
/// A web client that keeps cookies as a browser does. The reporters don't use it:
/// they hand their cookie back verbatim.
/// </summary>
[Given]
public sealed class CookieAwareWebClient : HttpClient
{
    private readonly Handler handler;

    public CookieAwareWebClient() : this(new Handler()) { }

    private CookieAwareWebClient(Handler handler) : base(handler) => this.handler = handler;

    /// <summary>Goes along with every request.</summary>
    public CookieContainer CookieContainer => handler.CookieContainer;

    /// <summary>Those that the last response has set.</summary>
    public CookieCollection ResponseCookies => handler.ResponseCookies;

    private sealed class Handler : HttpClientHandler
    {
        public CookieCollection ResponseCookies { get; private set; } = [];

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request,
            CancellationToken cancellationToken)
        {
            var response = await base.SendAsync(request, cancellationToken);
            var fresh = new CookieContainer();
            foreach (var header in response.Headers.TryGetValues("Set-Cookie", out var headers) ? headers : [])
                try
                {
                    fresh.SetCookies(request.RequestUri!, header);
                }
                catch (CookieException)
                {
                    // A browser ignores a malformed cookie, too.
                }
            ResponseCookies = fresh.GetAllCookies();
            return response;
        }
    }
}
