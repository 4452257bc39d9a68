/*
 * Builds small zip archives in memory and loads them into the static Assets under a name. Entries
 * of a later archive replace those of the same path, while others stay readable.
 */
using System.IO.Compression;
using core.runtime.assets;
using core.state;

namespace tests.core.runtime;

public class AssetsTests
{
    [Fact]
    public void Archives_of_one_name_are_laid_over_each_other()
    {
        CoreState.Reset();
        // The recorder has to listen before the first archive is loaded, or its LOADED is missed.
        // The empty archive counts too.
        var loaded = new Events(typeof(Assets));
        Assets.unpack(Archive(("a.txt", "old"), ("dir/b.txt", "b")), "main", "MAIN");
        Assets.fromBytes(Archive(("a.txt", "new")), "main", "MAIN");
        Assets.unpack(Archive(), "empty", "GAME");

        Assert.Equal(["LOADED", "LOADED", "LOADED"], loaded.Names);
        Assert.Equal("new"u8, Assets.getEntry("main", "a.txt"));
        Assert.Equal("b"u8, Assets.getEntry("main", "dir/b.txt"));
        Assert.Equal("No entry exist in zip main under the path c.txt",
            Assert.Throws<KeyNotFoundException>(() => Assets.getEntry("main", "c.txt")).Message);
        Assert.Equal("No zip exists under the name other", Assert.Throws<KeyNotFoundException>(() => Assets.getEntry("other", "a")).Message);
        Assert.Throws<InvalidDataException>(() => Assets.unpack([1, 2, 3], "main", "MAIN"));
    }

    private static byte[] Archive(params (string Path, string Text)[] entries)
    {
        var bytes = new MemoryStream();
        // The zip's directory is written on disposal, so the bytes are taken only after this
        // block.
        using (var zip = new ZipArchive(bytes, ZipArchiveMode.Create))
            foreach (var (path, text) in entries)
            {
                // Disposed in each round, because an archive being created allows one open entry
                // at a time.
                using var writer = new StreamWriter(zip.CreateEntry(path).Open());
                writer.Write(text);
            }
        return bytes.ToArray();
    }
}
