using System.Text;

namespace client.shell.pictures;

/// <summary>
/// The older way to fetch things: every call is a transfer of its own. What is shown again and again comes
/// through the <see cref="FileCache"/>.
/// </summary>
public sealed partial class Downloader : Singleton<Downloader>
{
    public const string CACHE_FILENAME = "cchidx.xml";

    private const string NoPicture = "Invalid texture file";

    private readonly PictureFiles files = new(CACHE_FILENAME, writesAge: false);
    private readonly Dictionary<string, Sprite> sprites = [];

    public delegate void DownloadCallback(HttpRequest request);

    public delegate void SpriteCallback(Sprite sprite);

    [Given] public static string Cache_path => Files.Persistent.Root;

    /// <summary>Fetches something from an address.</summary>
    public void Download2(string url, Action<string>? errorCallback, DownloadCallback? successCallback) =>
        Download2(url, "", errorCallback, successCallback, null);

    /// <summary>The same; it also tells how far it is, and keeps the answer in a file of the game's folder.</summary>
    public void Download2(string url, string savedFilename, Action<string>? errorCallback,
        DownloadCallback? successCallback, Action<float>? progressCallback) =>
        Run(DownloadInternal(HttpRequest.Get(url), errorCallback, request =>
        {
            if (savedFilename != "") SaveTextureToFile(request.Bytes, savedFilename);
            successCallback?.Invoke(request);
        }, progressCallback));

    /// <summary>Reads a file that the game keeps in its folder "cache".</summary>
    public void DownloadFile(string url, Action<string>? errorCallback, DownloadCallback? successCallback) =>
        Download2(new Uri(Files.Persistent.PathOf(Path.Combine("cache", url))).AbsoluteUri, errorCallback, successCallback);

    [Given]
    public void DownloadFileSimpleAuth(string url, string user, string pwd, Action<string>? errorCallback,
        DownloadCallback? successCallback) =>
        Run(DownloadSimpleAuth(url, user, pwd, errorCallback, successCallback));

    /// <summary>Reads from the disk when exactly this version lies there; else fetches it and keeps it.</summary>
    [Given]
    public void DownloadCached(string url, Action<string>? errorCallback, DownloadCallback? successCallback)
    {
        var key = TransformURL(url, out var version);
        if (files.FindExactly(key, version) is { } path)
            Run(ReturnFile(path, errorCallback, successCallback));
        else Run(DownloadCachedInternal(url, key, version, errorCallback, successCallback));
    }

    /// <summary>The same for a picture. One that has been read before comes at once.</summary>
    [Given]
    public void DownloadCachedSprite(string url, Action<string>? errorCallback,
        SpriteCallback? successCallback)
    {
        var key = TransformURL(url, out var version);
        if (files.FindExactly(key, version) is not { } path)
            Run(DownloadCachedSpriteInternal(url, key, version, errorCallback, successCallback));
        else if (sprites.TryGetValue(key, out var known)) successCallback?.Invoke(known);
        else Run(ReturnSprite(path, key, errorCallback, successCallback));
    }

    /// <summary>Writes a file of the game's folder; a name that leads out of it is refused.</summary>
    public static void SaveTextureToFile(byte[] texture, string fileName) =>
        Files.Persistent.Write(fileName, texture);

    /// <summary>Forgets what is known of the kept files and reads their list again.</summary>
    [Given]
    public void OnLogin(Message? message)
    {
        sprites.Clear();
        files.ReadCache();
    }

    // Unlike the file cache's keys, these keep the separator before the version.
    internal static string TransformURL(string url, out long timestamp) =>
        FileCache.SplitUrl(url, out timestamp) == url ? url : url.Replace("ts=" + Values.Text(timestamp), "");

    protected override void OnSingle() => files.ReadCache();

    protected override void OnPause(bool paused)
    {
        if (paused) files.SaveCache();
    }

    protected override void OnQuit() => files.SaveCache();

    private static Steps DownloadInternal(HttpRequest request, Action<string>? failed,
        DownloadCallback? succeeded, Action<float>? progress = null)
    {
        while (progress != null && !request.IsDone)
        {
            progress(request.Progress);
            yield return Wait.Frame;
        }
        yield return request;
        if (request.Error != "")
        {
            Log.Error(ErrorLine(request));
            failed?.Invoke(request.Error);
            yield break;
        }
        try
        {
            succeeded?.Invoke(request);
        }
        catch (Exception error) when (failed != null)
        {
            failed(error.Message);
        }
    }

    private static string ErrorLine(HttpRequest request) =>
        $"Error downloading \"{request.Address}\": {request.Error}";

    private static Steps DownloadSimpleAuth(string url, string user, string pwd, Action<string>? failed,
        DownloadCallback? succeeded)
    {
        var credentials = Convert.ToBase64String(Encoding.UTF8.GetBytes(user + ":" + pwd));
        return DownloadInternal(HttpRequest.Get(url, ("Authorization", "Basic " + credentials)), failed, succeeded);
    }

    private static Steps ReturnFile(string path, Action<string>? failed, DownloadCallback? succeeded)
    {
        var request = HttpRequest.Get(new Uri(path).AbsoluteUri);
        yield return request;
        if (request.Error == "") succeeded?.Invoke(request);
        else failed?.Invoke(request.Error);
    }

    private Steps ReturnSprite(string path, string key, Action<string>? failed, SpriteCallback? succeeded) => ReturnFile(path, failed, request =>
    {
        if (request.Picture is not { } picture)
        {
            failed?.Invoke(NoPicture);
            return;
        }
        var sprite = sprites[key] = picture.ToSprite();
        succeeded?.Invoke(sprite);
    });

    private Steps DownloadCachedInternal(string url, string key, long version, Action<string>? failed,
        DownloadCallback? succeeded) =>
        DownloadInternal(HttpRequest.Get(url), failed, request =>
        {
            files.SaveCachedFile(key, version, request.Bytes);
            sprites.Remove(key);
            succeeded?.Invoke(request);
        });

    private Steps DownloadCachedSpriteInternal(string url, string key, long version, Action<string>? failed,
        SpriteCallback? succeeded)
    {
        if (url == "")
        {
            failed?.Invoke("Empty URL");
            yield break;
        }
        var request = HttpRequest.Get(url);
        yield return request;
        if (request.Error != "")
        {
            if (failed != null) failed(request.Error);
            else Log.Error(ErrorLine(request));
            yield break;
        }
        try
        {
            var sprite = sprites[key] = request.Picture?.ToSprite() ?? throw new InvalidDataException(NoPicture);
            files.SaveCachedFile(key, version, request.Bytes);
            succeeded?.Invoke(sprite);
        }
        catch (Exception error)
        {
            failed?.Invoke(error.Message);
            Log.Exception(error, "showing a fetched picture");
        }
    }
}
