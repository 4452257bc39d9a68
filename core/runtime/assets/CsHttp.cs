using System.Net.Http.Headers;
using System.Text;

namespace core.runtime.assets;

/// <summary>One web request at a time, in the background; its callbacks come on the thread that transfers.</summary>
[Given]
public sealed class CsHttp(string _id, Action<CsHttp, byte[]?>? f1, Action<CsHttp, float>? f2,
    Action<CsHttp, string>? f3)
{
    private const int Part = 16 * 1024;

    private static readonly HttpClient cli = new();

    /// <summary>The request's name.</summary>
    public string id { get; } = _id;

    public Action<CsHttp, byte[]?>? onData { get; } = f1;

    /// <summary>Told the part that has come, from 0 to 1, when the whole is known.</summary>
    public Action<CsHttp, float>? onProgress { get; } = f2;

    public Action<CsHttp, string>? onError { get; } = f3;

    public long bytes_recvd { get; private set; }

    public void fetch(string url) => Start(() => new HttpRequestMessage(HttpMethod.Get, url));

    /// <summary>Sends parameters that are encoded already, and hands over the reply's text as ASCII.</summary>
    public void post(string url, string params_encoded)
    {
        var content = new StringContent(params_encoded, Encoding.UTF8);
        content.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
        Start(() => new HttpRequestMessage(HttpMethod.Post, url) { Content = content });
    }

    // The request is made in the background too, so that a bad address fails as a bad connection does.
    private void Start(Func<HttpRequestMessage> request)
    {
        bytes_recvd = 0;
        _ = Task.Run(() => Run(request));
    }

    private async Task Run(Func<HttpRequestMessage> request)
    {
        byte[]? result = null;
        try
        {
            result = await Load(request()).ConfigureAwait(false);
        }
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException
            or UriFormatException or InvalidOperationException or NotSupportedException)
        {
            CoreLog.Warning($"The web request {id} failed: {error.Message}");
        }
        try
        {
            if (result == null && onError != null) onError(this, "IO Error");
            else onData?.Invoke(this, result);
        }
        catch (Exception error)
        {
            CoreLog.Error($"The answer to the web request {id} was not handled", error);
        }
    }

    private async Task<byte[]> Load(HttpRequestMessage request)
    {
        using var response = await cli.SendAsync(request, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
        response.EnsureSuccessStatusCode();
        if (request.Method == HttpMethod.Post)
            return Encoding.ASCII.GetBytes(await response.Content.ReadAsStringAsync().ConfigureAwait(false));

        var total = response.Content.Headers.ContentLength;
        await using var body = await response.Content.ReadAsStreamAsync().ConfigureAwait(false);
        var bytes = new MemoryStream();
        var part = new byte[Part];
        for (int n; (n = await body.ReadAsync(part).ConfigureAwait(false)) > 0;)
        {
            bytes.Write(part, 0, n);
            onDlProgress(n, total);
        }
        return bytes.ToArray();
    }

    private void onDlProgress(int received, long? total)
    {
        bytes_recvd += received;
        if (total > 0) onProgress?.Invoke(this, (float)bytes_recvd / total.Value);
    }
}
