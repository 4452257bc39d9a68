/*
 * Holds unpacked archives in one static map, from an archive's name to its entries' bytes by path.
 * Data from an address or from memory goes through unpack, which fills the map and then raises
 * LOADED; getEntry reads from it and throws for whatever isn't there yet.
 */
namespace core.runtime.assets;

/// <summary>Archives kept in memory, by name, and their entries by path.</summary>
public static class Assets
{
    public static Dictionary<string, Dictionary<string, byte[]>> assets_map { get; } = [];

    [Given]
    public static void fetchSettings(string url, Action<byte[]>? onData, Action<string>? onError) =>
        Zip.readUrl(url, onData, onError);

    [Given]
    public static void fetchZip(string name, string type, string url) =>
        Zip.readUrl(url, data => unpack(data, name, type), null);

    /// <summary>Adds an archive's entries to those of the same name, and announces it.</summary>
    public static void unpack(byte[] data, string name, string type)
    {
        if (!assets_map.TryGetValue(name, out var archive)) assets_map[name] = archive = [];
        // An entry with a path already present replaces the older one; the archive's other entries
        // stay.
        foreach (var entry in Zip.getEntries(data)) archive[entry.FullName] = Zip.unpack(entry);
        // Raised after the last entry is stored, so a subscriber can call getEntry at once.
        Callback.dispatch(typeof(Assets), AssetCallbacks.LOADED);
    }

    [Given] public static void fromBytes(byte[] data, string name, string type) => unpack(data, name, type);

    /// <summary>
    /// The path must equal the entry's full name, case included. The stored array itself is
    /// returned, so a change to it shows for later callers.
    /// </summary>
    [Given]
    public static byte[] getEntry(string name, string path)
    {
        if (!assets_map.TryGetValue(name, out var archive))
            throw new KeyNotFoundException("No zip exists under the name " + name);
        return archive.TryGetValue(path, out var bytes)
            ? bytes
            : throw new KeyNotFoundException($"No entry exist in zip {name} under the path {path}");
    }

    internal static void resetAll() => assets_map.Clear();
}
