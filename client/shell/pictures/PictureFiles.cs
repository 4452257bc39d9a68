/*
 * Keeps pictures in one folder and remembers, in a dictionary keyed by address, which file holds
 * which version. ReadCache replaces that dictionary with the contents of the index.
 * SaveCachedFile, Touch and Forget then change it in memory only, so their changes outlast the run
 * only once SaveCache has written the index. New file names come from FreeName by way of
 * CleanName, and ReadCache holds the names in the index to the same rule.
 */
using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace client.shell.pictures;

/// <summary>
/// The pictures on disk: the files of a folder, and an index that knows their addresses and versions.
/// </summary>
/// <param name="writesAge">The index also says when each was fetched.</param>
internal sealed class PictureFiles(string indexName, bool writesAge = true)
{
    private const string Folder = "cache/files/";
    private const int LongestName = 80;

    private readonly Dictionary<string, CachedItem> cache = [];

    /// <summary>The file of a picture that is fresh enough; null when there is none.</summary>
    public string? Find(string key, long timestamp) =>
        cache.TryGetValue(key, out var item) && !FileCache.IsOld(item.Timestamp, item.DownloadedTimestamp, timestamp)
            ? Files.Persistent.PathOf(Folder + item.CachePath)
            : null;

    /// <summary>The file of exactly this version, however old; null when there is none.</summary>
    public string? FindExactly(string key, long timestamp) =>
        cache.TryGetValue(key, out var item) && item.Timestamp == timestamp ? Files.Persistent.PathOf(Folder + item.CachePath) : null;

    /// <summary>Keeps a picture. A full disk only costs another transfer later.</summary>
    public void SaveCachedFile(string key, long timestamp, byte[] data)
    {
        // A known address keeps its file name, so a new version overwrites the old file instead of
        // leaving it behind.
        var name = cache.TryGetValue(key, out var known) ? known.CachePath : FreeName(key);
        try
        {
            Files.Persistent.Write(Folder + name, data, flush: false);
            // Set only after the write has returned, so a failed write leaves no entry for a new
            // address.
            cache[key] = new CachedItem(timestamp, name, FileCache.UnixTimestamp());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("A picture can't be kept: " + e.Message);
        }
    }

    /// <summary>
    /// Renews only the age, not the version; an unknown address is ignored.
    /// </summary>
    public void Touch(string key)
    {
        if (cache.TryGetValue(key, out var item))
            cache[key] = item with { DownloadedTimestamp = FileCache.UnixTimestamp() };
    }

    /// <summary>
    /// Drops the entry but not the file, so a later save of the same address finds that name taken
    /// and gets a numbered one.
    /// </summary>
    public void Forget(string key) => cache.Remove(key);

    public void ReadCache()
    {
        Log.Plain("...reading file cache");
        cache.Clear();
        if (Files.Persistent.ReadIfPossible(indexName) is not { } bytes) return;
        try
        {
            var index = XElement.Load(new MemoryStream(bytes));
            // An item without address or path is skipped, and so is a path that CleanName would
            // alter: "a/b.png" would become "a_b.png", so it can't lead out of the folder.
            foreach (var item in index.Elements("data").Elements("Item"))
                if (item.Element("URL")?.Value is { } url && item.Element("CachePath")?.Value is { } path
                    && CleanName(path) == path)
                    cache[url] = new CachedItem(Number(item, "Timestamp"), path, Number(item, "DownloadedTimestamp"));
        }
        catch (Exception e) when (e is XmlException or FormatException or OverflowException)
        {
            Log.Error("Corrupt file cache file: " + e.Message);
            // Items read before the error go too, so a broken index counts as an empty one.
            cache.Clear();
            Files.Persistent.Delete(indexName);
        }
    }

    public void SaveCache()
    {
        // The query runs only inside the try below, where an address with characters that XML
        // can't hold ends in an ArgumentException.
        var items = cache.Select(entry => new XElement("Item",
            new XElement("Timestamp", entry.Value.Timestamp),
            new XElement("URL", entry.Key),
            new XElement("CachePath", entry.Value.CachePath),
            writesAge ? new XElement("DownloadedTimestamp", entry.Value.DownloadedTimestamp) : null));
        try
        {
            Files.Persistent.WriteText(indexName,
                "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n" + new XElement("CacheList", new XElement("data", items)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error("The list of kept pictures can't be written: " + e.Message);
        }
    }

    /// <summary>A plain file name: the server's addresses decide nothing about where a file lies.</summary>
    internal static string CleanName(string name)
    {
        var clean = new StringBuilder(name.Length);
        foreach (var c in name)
            clean.Append(char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.' ? c : '_');
        // "../x.png" has become ".._x.png" by now and ends as "_x.png"; a name of dots alone ends
        // as "picture".
        var text = clean.ToString().TrimStart('.');
        var ending = Path.GetExtension(text);
        if (ending.Length > 8) ending = "";
        var stem = Path.GetFileNameWithoutExtension(text);
        return (stem == "" ? "picture" : stem[..Math.Min(stem.Length, LongestName)]) + ending;
    }

    private static string FreeName(string key)
    {
        var name = CleanName(key.Split('?', '#')[0].Split('/')[^1]);
        var (stem, ending) = (Path.GetFileNameWithoutExtension(name), Path.GetExtension(name));
        // Numbers go onto the first stem: if "cat.png" is taken, "cat000.png" is tried, then
        // "cat001.png".
        for (var i = 0; Files.Persistent.Has(Folder + name); i++)
            name = string.Create(CultureInfo.InvariantCulture, $"{stem}{i:000}{ending}");
        return name;
    }

    /// <summary>
    /// A missing element counts as 0, as the age does in an index written without writesAge.
    /// </summary>
    private static long Number(XElement item, string name) =>
        long.Parse(item.Element(name)?.Value ?? "0", CultureInfo.InvariantCulture);

    private sealed record CachedItem(long Timestamp, string CachePath, long DownloadedTimestamp);
}
