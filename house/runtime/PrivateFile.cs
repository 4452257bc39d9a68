namespace house.runtime;

/// <summary>Files that only their owner can read, and that are never found half written.</summary>
public static class PrivateFile
{
    /// <summary>Writes beside the old file and then takes its place.</summary>
    /// <param name="durable">Waits until the bytes are on the disk, so that they outlast a power cut.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool durable = true)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var fresh = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // One that was left over would keep its own rights.
        File.Delete(fresh);
        using (var file = new FileStream(fresh, options))
        {
            file.Write(bytes);
            file.Flush(durable);
        }
        File.Move(fresh, path, overwrite: true);
    }
}
