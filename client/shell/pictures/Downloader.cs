namespace client.shell.pictures;

/// <summary>Fetches one thing once, without keeping it; what is shown again and again comes through the <see cref="FileCache"/>.</summary>
public sealed class Downloader : Singleton<Downloader>
{
    public delegate void DownloadCallback(HttpRequest request);

    /// <summary>Fetches something from an address.</summary>
    public void Download2(string url, Action<string>? errorCallback, DownloadCallback? successCallback) =>
        Run(DownloadInternal(url, errorCallback, successCallback));

    /// <summary>Reads a file that the game keeps in its folder "cache".</summary>
    public void DownloadFile(string url, Action<string>? errorCallback, DownloadCallback? successCallback) =>
        Run(DownloadInternal(new Uri(Files.Persistent.PathOf(Path.Combine("cache", url))).AbsoluteUri, errorCallback, successCallback));

    private static Steps DownloadInternal(string url, Action<string>? errorCallback, DownloadCallback? successCallback)
    {
        var request = HttpRequest.Get(url);
        yield return request;
        if (request.Error == "")
        {
            successCallback?.Invoke(request);
            yield break;
        }
        Log.Error($"Error downloading \"{url}\": {request.Error}");
        errorCallback?.Invoke(request.Error);
    }
}
