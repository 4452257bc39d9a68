using System.Net;
using System.Text;

namespace engine.store;

/// <summary>
/// One request to a web address, or to a file of the game's folders. It runs beside the frames; a routine
/// waits for it with <c>yield return request</c>, and stops it by ending early.
/// </summary>
public sealed class HttpRequest : IAwaited
{
    // Unpacked. No text and no picture comes near it, and a small answer can unpack to gigabytes.
    private const int MostMegabytes = 64;

    // No time-out of its own: whoever waits decides how long.
    private static readonly HttpClient client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        MaxConnectionsPerServer = 32,
        // Some servers hang up after five idle seconds, and a form that is sent at that moment would be lost.
        PooledConnectionIdleTimeout = TimeSpan.FromSeconds(3),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        UseCookies = false,
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    private readonly CancellationTokenSource abort = new();
    private volatile bool done;
    private volatile float progress;
    private string? text;
    private Texture? picture;

    private HttpRequest(string address) => Address = address;

    public string Address { get; }
    public bool IsDone => done;
    /// <summary>The received part of the answer, 0 to 1; 0 as long as its length isn't known.</summary>
    public float Progress => progress;
    /// <summary>The answer's HTTP status; 0 without an answer, and for files.</summary>
    public int Status { get; private set; }
    /// <summary>Empty when all went well. An HTTP error status is an error too.</summary>
    public string Error { get; private set; } = "";
    /// <summary>The request failed before any answer came.</summary>
    public bool IsNetworkError { get; private set; }
    public byte[] Bytes { get; private set; } = [];
    public string Text => text ??= Encoding.UTF8.GetString(Bytes);
    /// <summary>The answer as a PNG or JPEG picture. When it is none, that is the request's error.</summary>
    public Texture? Picture
    {
        get
        {
            if (picture is not null || !done || Error.Length > 0)
                return picture;
            try
            {
                return picture = Texture.Read(Bytes);
            }
            catch (InvalidDataException e)
            {
                Error = e.Message;
                return null;
            }
        }
    }
    /// <summary>The answer's headers by name, in any letter case.</summary>
    public IReadOnlyDictionary<string, string> Headers { get; private set; } = new Dictionary<string, string>();

    public static HttpRequest Get(string address, params ReadOnlySpan<(string Name, string Value)> headers) =>
        new HttpRequest(address).Start(HttpMethod.Get, null, headers);

    /// <summary>Sends the fields as a form, in their order.</summary>
    public static HttpRequest Post(string address, IEnumerable<KeyValuePair<string, string>> fields,
        params ReadOnlySpan<(string Name, string Value)> headers) =>
        new HttpRequest(address).Start(HttpMethod.Post, new FormUrlEncodedContent(fields), headers);

    /// <summary>Stops the transfer. A finished request stays as it is.</summary>
    public void Abort() => abort.Cancel();

    void IAwaited.Abandon() => Abort();

    public static implicit operator Wait(HttpRequest request) => Wait.On(request);

    private HttpRequest Start(HttpMethod method, HttpContent? body,
        ReadOnlySpan<(string Name, string Value)> headers)
    {
        if (!Uri.TryCreate(Address, UriKind.Absolute, out var uri)
            || uri.Scheme is not ("http" or "https" or "file"))
            return Refuse($"'{Address}' is no web address.");
        if (uri.IsFile && !Files.Persistent.Holds(uri.LocalPath) && !Files.Cache.Holds(uri.LocalPath))
            return Refuse($"'{uri.LocalPath}' isn't one of the game's files.");

        var message = new HttpRequestMessage(method, uri) { Content = body };
        foreach (var (name, value) in headers)
            if (!message.Headers.TryAddWithoutValidation(name, value))
                message.Content?.Headers.TryAddWithoutValidation(name, value);
        Workers.Run(() => Transfer(message));
        return this;
    }

    private async Task Transfer(HttpRequestMessage message)
    {
        try
        {
            if (message.RequestUri!.IsFile)
                await ReadFile(message.RequestUri.LocalPath);
            else
                await Ask(message);
        }
        catch (OperationCanceledException)
        {
            Fail("The request was stopped.");
        }
        catch (Exception e)
        {
            // Whatever it is, such as a damaged packing, an empty answer without an error would pass for a good one.
            Fail(e.Message);
        }
        finally
        {
            message.Dispose();
            done = true; // last: whoever sees it may read all the rest
        }
    }

    private async Task ReadFile(string path)
    {
        Bytes = await File.ReadAllBytesAsync(path, abort.Token);
        progress = 1;
    }

    private async Task Ask(HttpRequestMessage message)
    {
        using var answer = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, abort.Token);
        Status = (int)answer.StatusCode;
        Headers = answer.Headers.Concat(answer.Content.Headers)
            .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase);
        Bytes = await Receive(answer.Content);
        if (!answer.IsSuccessStatusCode)
            Error = $"{Status} {answer.ReasonPhrase}".TrimEnd();
    }

    private async Task<byte[]> Receive(HttpContent content)
    {
        var length = content.Headers.ContentLength ?? 0;
        using var received = new MemoryStream();
        await using var stream = await content.ReadAsStreamAsync(abort.Token);
        var part = new byte[16 * 1024];
        for (int count; (count = await stream.ReadAsync(part, abort.Token)) > 0;)
        {
            if (received.Length + count > MostMegabytes * 1024 * 1024)
                throw new IOException($"The answer is larger than {MostMegabytes} MB.");
            received.Write(part, 0, count);
            if (length > 0)
                progress = Math.Min(1, (float)received.Length / length);
        }
        progress = 1;
        return received.ToArray();
    }

    private HttpRequest Refuse(string error)
    {
        Fail(error);
        done = true;
        return this;
    }

    private void Fail(string error)
    {
        Error = error;
        IsNetworkError = Status == 0;
    }
}
