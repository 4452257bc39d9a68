using System.Net;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Text.RegularExpressions;

namespace client.diagnostics.tracker;

/// <summary>
/// Talks to the issue tracker: logs in, and files a ticket one request after the other. All of it happens on
/// other threads, so the game goes on; the outcome is told on the main thread.
/// </summary>
/// <param name="trusts">Decides about the tracker's certificate, for these requests and no others.</param>
public sealed partial class TrackerClient(string baseAddress, RemoteCertificateValidationCallback trusts)
{
    private const string LoginAccepted = "<login>ok</login>";
    private const int LargestReply = 1024 * 1024;

    /// <summary>An upload that the tracker doesn't take leaves a warning in the log.</summary>
    public bool WarnsOfRefusedUploads { get; init; }

    // Without TLS there would be no certificate to decide about.
    private Uri Root => Uri.TryCreate(baseAddress, UriKind.Absolute, out var root) && root.Scheme == Uri.UriSchemeHttps
        ? root
        : throw new InvalidOperationException("The tracker's address must begin with https://");

    /// <summary>Whether a certificate holds this public key, given as upper-case hexadecimal text.</summary>
    public static bool HasKey(X509Certificate? certificate, string key) =>
        certificate?.GetPublicKeyString() == key;

    /// <summary>The status with which the tracker answered; null when it didn't.</summary>
    public static HttpStatusCode? StatusOf(Exception? error) => (error as HttpRequestException)?.StatusCode;

    /// <summary>The tracker can't write anything down. Its disk may be full, which for the practice house is the player's own.</summary>
    public static bool HasNoRoom(Exception error) => StatusOf(error) == HttpStatusCode.InsufficientStorage;

    /// <param name="done">Gets the login cookie, or the failed transfer's error, or
    /// neither when the tracker said something else.</param>
    public void LogIn(string username, string password, Action<string?, Exception?> done) => InBackground(done, async http =>
    {
        using var reply = await Send(http, HttpMethod.Post, Root + "rest/user/login", null, Form(("login", username), ("password", password)));
        if (Encoding.ASCII.GetString(await reply.Content.ReadAsByteArrayAsync()) != LoginAccepted)
            return null;
        return reply.Headers.NonValidated.TryGetValues("Set-Cookie", out var cookies)
            ? string.Join(',', cookies)
            : "";
    });

    /// <summary>
    /// Creates the issue, runs its commands and attaches its files. Only the first of these can make it fail.
    /// </summary>
    /// <param name="done">Gets the reason when there is no issue.</param>
    public void Submit(string cookie, Ticket ticket, Action<Exception?> done) => InBackground((_, error) => done(error), async http =>
    {
        var issue = await CreateIssue(http, cookie, ticket);
        foreach (var command in ticket.Commands) await Execute(http, cookie, issue, command);
        foreach (var attachment in ticket.Attachments) await Attach(http, cookie, issue, attachment);
        return issue;
    });

    [GeneratedRegex(@"[0-9]+\z")]
    private static partial Regex IssueId();

    private static FormUrlEncodedContent Form(params IEnumerable<(string Name, string Value)> fields) =>
        new(fields.Select(field => KeyValuePair.Create(field.Name, field.Value)));

    private static async Task<HttpResponseMessage> Send(HttpClient http, HttpMethod method, string address,
        string? cookie, HttpContent body)
    {
        using var request = new HttpRequestMessage(method, address) { Content = body };
        if (cookie != null) request.Headers.TryAddWithoutValidation("Cookie", cookie);
        return (await http.SendAsync(request)).EnsureSuccessStatusCode();
    }

    private static async Task Execute(HttpClient http, string cookie, string issue, string command)
    {
        try
        {
            using var reply = await Send(http, HttpMethod.Post, issue + "/execute", cookie, Form(("command", command)));
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException)
        {
            Log.Error(error.ToString());
        }
    }

    private static bool IsUnreached(Exception error) => error is HttpRequestException
    {
        HttpRequestError: HttpRequestError.NameResolutionError or HttpRequestError.ConnectionError or HttpRequestError.SecureConnectionError,
    };

    private void InBackground(Action<string?, Exception?> done, Func<HttpClient, Task<string?>> work)
    {
        var windows = WindowManager.Instance;
        Workers.Run(async () =>
        {
            try
            {
                // The cookie goes back as it came, and follows no redirection to somewhere else.
                var handler = new SocketsHttpHandler { UseCookies = false, AllowAutoRedirect = false };
                handler.SslOptions.RemoteCertificateValidationCallback = trusts;
                using var http = new HttpClient(handler) { MaxResponseContentBufferSize = LargestReply };
                var result = await work(http);
                windows.ThreadSafeCall(() => done(result, null));
            }
            catch (Exception error)
            {
                windows.ThreadSafeCall(() => done(null, error));
            }
        });
    }

    private async Task<string> CreateIssue(HttpClient http, string cookie, Ticket ticket)
    {
        using var reply = await Send(http, HttpMethod.Put, Root + "rest/issue", cookie, Form(ticket.Fields));
        var issue = new Uri(Root, reply.Headers.Location ?? throw new InvalidDataException("The tracker did not name the new issue."));
        // The cookie and the logs are for the tracker alone.
        if (issue.GetLeftPart(UriPartial.Authority) != Root.GetLeftPart(UriPartial.Authority))
            throw new InvalidDataException("The tracker named an issue on another server.");
        return issue.AbsoluteUri;
    }

    private async Task Attach(HttpClient http, string cookie, string issue, Attachment file)
    {
        try
        {
            var name = IssueId().Match(issue).Value + file.Suffix;
            await HttpUploadData(http, cookie, issue + "/attachment", file.Data, name, "files", file.ContentType, []);
        }
        catch (Exception error)
        {
            Log.Error($"Error while uploading {file.What}: {error.Message}" + (file.TellsSize ? $". Log size: {file.Data.Length}" : ""));
        }
    }

    private async Task HttpUploadData(HttpClient http, string cookie, string url, byte[] data,
        string filename, string paramName, string contentType, IEnumerable<(string Name, string Value)> nvc)
    {
        var body = Multipart.Of(data, filename, paramName, contentType, nvc);
        try
        {
            using var reply = await Send(http, HttpMethod.Post, url, cookie, body);
        }
        catch (Exception error) when (!IsUnreached(error))
        {
            if (WarnsOfRefusedUploads) Log.Warning("Error uploading file: " + error);
        }
    }
}
