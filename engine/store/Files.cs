namespace engine.store;

/// <summary>The two folders the game may write to: one it keeps, one the player may empty at any time.</summary>
public sealed class Files
{
    private DataFolder? persistent, cache;

    private static Files Its => App.Current.Part<Files>();

    public static DataFolder Persistent => Its.persistent ?? throw NotOpened();
    public static DataFolder Cache => Its.cache ?? throw NotOpened();

    internal static DataFolder? CacheIfOpen => App.Running != null ? Its.cache : null;

    /// <summary>Opens the folders that the desktop gives an application of this name, and its preferences.</summary>
    public static void OpenFor(string application) =>
        Open(FolderOf(application).Root, CacheOf(application).Root);

    /// <summary>Where an application of this name has what it can make again.</summary>
    public static DataFolder CacheOf(string application)
    {
        var passing = Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } chosen ? chosen
            : OperatingSystem.IsLinux() ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache")
            : Path.GetDirectoryName(FolderOf(application).Root)!;
        return new DataFolder(Path.Combine(passing, application, "cache"));
    }

    /// <summary>What the desktop lets an application of this name keep.</summary>
    public static DataFolder FolderOf(string application) =>
        new(Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), application));

    public static void Open(string persistentFolder, string cacheFolder)
    {
        Its.persistent = new DataFolder(persistentFolder);
        Its.cache = new DataFolder(cacheFolder);
        Preferences.Open(Persistent);
    }

    private static InvalidOperationException NotOpened() =>
        new("The game's folders aren't open yet: call Files.Open first.");
}
