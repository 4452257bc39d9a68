using System.Diagnostics;
using System.IO.Compression;
using System.Text.RegularExpressions;

namespace client.diagnostics.scenes;

/// <summary>Reads the texts from an archive in the game's folder, and times the decoding of their escapes.</summary>
public sealed partial class ZipMemoryTest : Component
{
    private const string ZIP_FILENAME = "assets.zip", TEST = @"\u00c9rtes\u00edt\u00e9sek";

    public static void Open() => Persistent.firstPersistent!.Run(FetchAndOpen());

    public static string ResolveUnicodeEscapeCodes(string line) =>
        Escape().Replace(line, escape => ((char)Convert.ToInt32(escape.Groups[1].Value, 16)).ToString());

    public static void TestUnicodeConversion()
    {
        Log.Plain("Original string:");
        Log.Plain(TEST);
        Log.Plain("Resolved:");
        Log.Plain(ResolveUnicodeEscapeCodes(TEST));
    }

    public static void TestZipFileMemoryLoad()
    {
        var text = ReadTexts();
        var watch = Stopwatch.StartNew();
        var decoded = ResolveUnicodeEscapeCodes(text);
        Log.Plain($"Converted {text.Length} characters to {decoded.Length} in {watch.Elapsed}");
        Log.Plain(decoded);
    }

    protected override void OnCreated()
    {
        TestUnicodeConversion();
        TestZipFileMemoryLoad();
    }

    [GeneratedRegex(@"\\[Uu]([0-9A-Fa-f]{4})")]
    private static partial Regex Escape();

    // Whoever has put an archive there wants that one tried.
    private static Steps FetchAndOpen()
    {
        if (!Files.Persistent.Has(ZIP_FILENAME))
        {
            var request = HttpRequest.Get(ClientConfig.Current.AssetURL + ZipAssetHandler.lastRequestedZipName);
            yield return request;
            if (request.Error == "") Files.Persistent.Write(ZIP_FILENAME, request.Bytes);
        }
        SceneSheet.Show("Escapes in texts", new ZipMemoryTest().Explained("Decodes the texts in\n" + Files.Persistent.PathOf(ZIP_FILENAME)));
    }

    private static string ReadTexts()
    {
        using var zip = ZipFile.OpenRead(Files.Persistent.PathOf(ZIP_FILENAME));
        if (zip.Entries.FirstOrDefault(entry => entry.FullName.Equals("locales.json", StringComparison.OrdinalIgnoreCase)) is not { } texts)
            return "";
        Log.Plain($"Localization entry: {texts.Length} bytes");
        using var reader = new StreamReader(texts.Open());
        return reader.ReadToEnd();
    }
}
