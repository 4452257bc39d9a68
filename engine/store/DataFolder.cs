namespace engine.store;

/// <summary>A folder of the game. Names lead to files below it, never outside.</summary>
public sealed class DataFolder(string root)
{
    /// <summary>The full path, without a separator at its end.</summary>
    public string Root { get; } = Path.TrimEndingDirectorySeparator(Path.GetFullPath(root));

    /// <summary>The full path of a name such as "cache/locales.json".</summary>
    public string PathOf(string name)
    {
        var full = Path.GetFullPath(Path.Combine(Root, name));
        return Holds(full)
            ? full
            : throw new ArgumentException($"'{name}' leads out of the game's folder.", nameof(name));
    }

    public bool Holds(string fullPath) =>
        Path.GetFullPath(fullPath).StartsWith(Root + Path.DirectorySeparatorChar, StringComparison.Ordinal);

    public bool Has(string name) => File.Exists(PathOf(name));

    public byte[] Read(string name) => File.ReadAllBytes(PathOf(name));

    public string ReadText(string name) => File.ReadAllText(PathOf(name));

    /// <summary>
    /// A file that the game can make or get again; null when it is missing or out of reach, as after a run under another account.
    /// </summary>
    public byte[]? ReadIfPossible(string name)
    {
        try
        {
            return Has(name) ? Read(name) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} can't be read: {e.Message}");
            return null;
        }
    }

    public void WriteText(string name, string text) => Write(name, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Writes beside the old file and then takes its place, so that a cut-off write costs nothing.</summary>
    /// <param name="flush">Waits for the disk. What can be had again after a power cut needs no waiting.</param>
    public void Write(string name, ReadOnlySpan<byte> bytes, bool flush = true)
    {
        var path = PathOf(name);
        CreateFor(path);
        var fresh = path + ".new";
        using (var file = new FileStream(fresh, OwnersFile))
        {
            file.Write(bytes);
            file.Flush(flush);
        }
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>
    /// Begins a file that stays this process's own until it is closed; null while another process has it.
    /// </summary>
    public FileStream? Claim(string name)
    {
        try
        {
            return Begin(name, FileShare.None);
        }
        // "Would block" on Linux and on macOS, and a sharing violation on Windows.
        catch (IOException e) when (e.HResult is 11 or 35 or unchecked((int)0x80070020))
        {
            return null;
        }
    }

    /// <summary>Begins a file anew. Nothing is held back: what is written is in the file, also after a crash.</summary>
    public FileStream Begin(string name, FileShare share = FileShare.Read)
    {
        var path = PathOf(name);
        CreateFor(path);
        var options = OwnersFile;
        options.Share = share;
        options.BufferSize = 0;
        return new FileStream(path, options);
    }

    /// <summary>Whether something failed for want of room, by the numbers of Unix and of Windows.</summary>
    public static bool IsDiskFull(IOException error) => error.HResult is 28 or unchecked((int)0x80070070);

    /// <summary>Deletes a file that is worth nothing. One that can't be deleted stays.</summary>
    public void Delete(string name)
    {
        try
        {
            if (Has(name))
                File.Delete(PathOf(name));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{name} can't be deleted: {e.Message}");
        }
    }

    private static FileStreamOptions OwnersFile
    {
        get
        {
            var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            return options;
        }
    }

    private static void CreateFor(string path)
    {
        var folder = Path.GetDirectoryName(path)!;
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
