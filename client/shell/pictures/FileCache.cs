using System.Globalization;

namespace client.shell.pictures;

/// <summary>
/// Gets pictures by address. Each is transferred once, however many views ask for it, and kept: the latest in
/// memory, all on disk from run to run. The number behind "ts=" in an address is the picture's version.
/// </summary>
/// <example><code>FileCache.Instance.DownloadCachedSprite(player.avatar_url, sprite => Face.Sprite = sprite, Log.Warning);</code></example>
public sealed partial class FileCache : Singleton<FileCache>
{
    /// <summary>Seconds after which a picture without a version is asked for again.</summary>
    public const long DEFAULT_CACHE_TIME = 21600;

    /// <summary>
    /// So many stay in memory, and of large ones so many; the one that has not been
    /// asked for the longest makes room.
    /// </summary>
    public const int MostInMemory = 300, MostLargeInMemory = 1;

    private const string NotFound = "not found";

    private readonly OrderedDictionary<string, DownloadOperation> memoryObjects = [];
    private readonly Dictionary<string, DownloadOperation> downloadingObjects = [];
    private readonly PictureFiles files = new("cchidx2.xml");

    public delegate void SpriteCallback(Sprite sprite);

    /// <summary>
    /// Gets a picture and keeps it on disk. One of the two is called, at once when the picture is at hand.
    /// </summary>
    public void DownloadCachedSprite(string url, SpriteCallback? successCallback,
        Action<string>? errorCallback = null) =>
        Get(url, successCallback, errorCallback, true);

    /// <summary>The same, but a picture that comes through the network is not kept on disk.</summary>
    public void DownloadSprite(string url, SpriteCallback? successCallback,
        Action<string>? errorCallback = null) =>
        Get(url, successCallback, errorCallback, false);

    /// <summary>Keeps a picture that was made here under the address that the server gave it.</summary>
    public void SaveCachedSprite(Sprite s, string url, byte[] data)
    {
        var key = SplitUrl(url, out var timestamp);
        if (memoryObjects.TryGetValue(key, out var op))
        {
            if (timestamp < op.Timestamp) return;
            Keep();
        }
        else if (downloadingObjects.TryGetValue(key, out op))
        {
            if (timestamp < op.Timestamp) return;
            Stop(op.DownloadRoutine);
            Keep();
            Settle(op);
            op.Answer();
        }
        else Remember(new DownloadOperation { URL = key, Timestamp = timestamp, SpriteResult = s });

        void Keep()
        {
            files.SaveCachedFile(key, timestamp, data);
            (op.SpriteResult, op.Timestamp) = (s, timestamp);
        }
    }

    /// <summary>The address without its version, and the version; 0 when it has none.</summary>
    internal static string SplitUrl(string url, out long timestamp)
    {
        timestamp = 0;
        foreach (var piece in url.Split('?', '&').Skip(1))
        {
            if (!piece.StartsWith("ts=", StringComparison.Ordinal)) continue;
            if (!long.TryParse(piece.AsSpan(3), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out timestamp))
                return url;
            // The separator before it goes, too, unless that begins the query of what follows.
            var at = url.IndexOf(piece, StringComparison.Ordinal);
            var isFirstOfMore = url[at - 1] == '?' && url.AsSpan(at + piece.Length).StartsWith('&');
            return url.Remove(isFirstOfMore ? at : at - 1, piece.Length + 1);
        }
        return url;
    }

    /// <summary>
    /// Whether something of one version and time is too old for who asks for another version. Nobody knows the age of what comes from a
    /// time ahead, when the clock was wrong.
    /// </summary>
    internal static bool IsOld(long held, long since, long wanted) =>
        wanted == 0 && held == 0 && UnixTimestamp() - since is < 0 or > DEFAULT_CACHE_TIME || held < wanted;

    internal static long UnixTimestamp() => (long)(CoreClock.NowMs / 1000);

    protected override void OnSingle() => files.ReadCache();

    protected override void OnPause(bool paused)
    {
        if (paused) files.SaveCache();
    }

    protected override void OnQuit() => files.SaveCache();

    private void Get(string url, SpriteCallback? success, Action<string>? failure, bool cached)
    {
        var key = SplitUrl(url, out var timestamp);
        if (memoryObjects.TryGetValue(key, out var op))
        {
            if (op.ShouldRefresh(timestamp) || op.CanBeTriedAgain) memoryObjects.Remove(key);
            else
            {
                Remember(op);
                op.Add(success, failure);
                op.Answer();
                return;
            }
        }
        else if (downloadingObjects.TryGetValue(key, out op))
        {
            if (!op.ShouldRefresh(timestamp) && !op.Hangs)
            {
                op.Add(success, failure);
                return;
            }
            // Others may wait for a newer one.
            timestamp = Math.Max(op.Timestamp, timestamp);
        }
        op ??= new DownloadOperation { URL = key };
        Stop(op.DownloadRoutine);
        downloadingObjects[key] = op;
        (op.Timestamp, op.Begun) = (timestamp, UnixTimestamp());
        op.Add(success, failure);
        op.DownloadRoutine = Run(files.Find(key, timestamp) is { } path ? LoadFile(op, path, cached) : Download(op, cached));
    }

    private Steps LoadFile(DownloadOperation op, string path, bool cached)
    {
        var request = HttpRequest.Get(new Uri(path).AbsoluteUri);
        yield return request;
        if (Sprite.Packed(request.Bytes) != null) FinishDownload(op, request, false);
        else
        {
            // A file that is missing or damaged is fetched again.
            files.Forget(op.URL);
            yield return Wait.For(Download(op, cached));
        }
    }

    private Steps Download(DownloadOperation op, bool cached)
    {
        var address = op.Timestamp <= 0
            ? op.URL
            : string.Create(CultureInfo.InvariantCulture, $"{op.URL}{(op.URL.Contains('?') ? '&' : '?')}ts={op.Timestamp}");
        var request = HttpRequest.Get(address);
        yield return request;
        FinishDownload(op, request, cached);
    }

    private void FinishDownload(DownloadOperation op, HttpRequest request, bool cached)
    {
        var error = request.Error != "" ? request.Error
            : request.Bytes.Length == NotFound.Length && request.Text == NotFound ? NotFound : null;
        var picture = error == null ? Sprite.Packed(request.Bytes) : null;
        if (picture != null) op.SpriteResult = picture;
        if (error != null) error += "\nURL: " + op.URL;
        else if (op.SpriteResult == null) error = DownloadOperation.Invalid(op.URL);
        if (error != null) op.ErrorResult = error;

        if (op.DownloadTimestamp == 0) files.Touch(op.URL);
        Settle(op);
        if (cached && picture != null) files.SaveCachedFile(op.URL, op.Timestamp, request.Bytes);
        op.Answer(error);
    }

    private void Settle(DownloadOperation op)
    {
        op.DownloadTimestamp = UnixTimestamp();
        downloadingObjects.Remove(op.URL);
        Remember(op);
    }

    private void Remember(DownloadOperation op)
    {
        memoryObjects.Remove(op.URL);
        memoryObjects.Add(op.URL, op);
        if (memoryObjects.Count > MostInMemory) memoryObjects.RemoveAt(0);
        if (!op.IsLarge) return;
        foreach (var old in memoryObjects.Values.Where(other => other.IsLarge).SkipLast(MostLargeInMemory).ToList())
            memoryObjects.Remove(old.URL);
    }
}
