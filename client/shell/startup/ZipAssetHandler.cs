using System.IO.Compression;
using System.Text;
using core.state;

namespace client.shell.startup;

/// <summary>
/// Keeps the game's texts current: the web service names an archive, and a new name is fetched. What can't be
/// read never takes the place of what could.
/// </summary>
public static class ZipAssetHandler
{
    /// <summary>Names the archive that was installed last.</summary>
    public const string PREF_LASTZIP = "IpdMmvNtKZ";

    private const string TextsFile = "cache/locales.json", TextsEntry = "locales.json", BuiltInTexts = "locales.json";
    private const long LargestTexts = 32 * 1024 * 1024;
    private const int PatienceMilliseconds = 20_000;

    /// <summary>The archive's name as the service told it last; empty until then, and after a failure.</summary>
    public static string lastRequestedZipName { get; private set; } = "";

    // What this run has fetched and couldn't keep on the disk.
    private static string? unkept;

    /// <summary>Why the service could not be asked; empty when all went well.</summary>
    public static string error { get; private set; } = "";

    /// <summary>Brings the texts up to date and calls the first or the second of the three.</summary>
    public static Steps UpdateZIP(Action onSuccess, Action<string> onError, Action<float> onProgress)
    {
        var brand = ClientConfig.Current;
        if (lastRequestedZipName == "")
            yield return Wait.For(GetLatestAvailableZIPName(brand.APIURL, brand.AffiliateSite, brand.Campaign));
        var name = lastRequestedZipName;
        if (name == "")
        {
            onError("Unable to access localization! " + error);
            yield break;
        }
        if (!IsZIPUpToDate(name) || IsLost)
        {
            var request = HttpRequest.Get(brand.AssetURL + name);
            while (!request.IsDone)
            {
                onProgress(request.Progress);
                yield return Wait.Frame;
            }
            if ((request.Error != "" ? request.Error : Install(name, request.Bytes)) is { } why)
            {
                // The service may name a better one when the player tries again.
                Forget();
                onError("Unable to access localization! " + why);
                yield break;
            }
        }
        onProgress(1);
        onSuccess();
    }

    /// <summary>Asks the web service which archive is current.</summary>
    public static Steps GetLatestAvailableZIPName(string apiUrl, string affiliateSite, string campaign)
    {
        var request = AskForName(apiUrl, affiliateSite, campaign);
        yield return request;
        TakeName(request);
    }

    /// <summary>The same for tools, which may stand still meanwhile.</summary>
    public static bool GetLatestAvailableZIPName(ClientData client, out string name, out string message)
    {
        TakeName(Finished(AskForName(client.APIURL, client.AffiliateSite, client.Campaign), 10));
        name = lastRequestedZipName;
        message = error;
        return name != "";
    }

    /// <summary>Asks the service and waits for it; false also when it can't be asked.</summary>
    [Given]
    public static bool IsZIPUpToDate()
    {
        if (GetLatestAvailableZIPName(ClientConfig.Current, out var name, out var message))
            return IsZIPUpToDate(name);
        Log.Plain("Error while lookign for asset ZIP: " + message);
        return false;
    }

    /// <summary>
    /// Fetches an archive, waits for it, and writes its texts to a file. A failure raises an exception.
    /// </summary>
    [Given]
    public static void DownloadLocalization(string assetURL, string serverZIPName, string outFilename)
    {
        var request = Finished(HttpRequest.Get(assetURL + serverZIPName), 100);
        if (request.Error != "") throw new IOException(request.Error);
        if (TextsIn(request.Bytes) is { } texts) File.WriteAllText(outFilename, texts);
    }

    public static bool IsZIPUpToDate(string serverZIPName)
    {
        var installed = Preferences.GetText(PREF_LASTZIP);
        if (installed == "") installed = ClientConfig.BuiltInZIPName;
        return installed != "" && installed.Equals(serverZIPName, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>The texts that were fetched, or else the ones the game came with.</summary>
    [Given] public static string GetLocalization() => Fetched() ?? BuiltIn();

    /// <summary>
    /// Hands the texts to the core: the brand's own, and over them those that were fetched, which may lack
    /// keys. Damaged ones are fetched anew next time.
    /// </summary>
    public static void LoadLocalization()
    {
        Localization.setLocales(BuiltIn());
        try
        {
            if (Fetched() is not { } fetched) return;
            Localization.setLocales(fetched);
            Localization.fillGaps();
        }
        catch (FormatException e)
        {
            Log.Error("The fetched texts are damaged: " + e.Message);
            Files.Persistent.Delete(TextsFile);
            Preferences.Delete(PREF_LASTZIP);
        }
    }

    internal static void Forget()
    {
        lastRequestedZipName = "";
        unkept = null;
    }

    // Texts were fetched once, but their file is gone or out of reach.
    private static bool IsLost => Preferences.Has(PREF_LASTZIP) && Files.Persistent.ReadIfPossible(TextsFile) == null;

    private static string? Fetched()
    {
        Log.Plain("Localization filename: " + Files.Persistent.PathOf(TextsFile));
        if (unkept != null) return unkept;
        if (Files.Persistent.ReadIfPossible(TextsFile) is { Length: > 0 } texts) return Encoding.UTF8.GetString(texts);
        Log.Plain("...there is none, loading built-in localization");
        return null;
    }

    private static string BuiltIn() =>
        Assets.Text(BuiltInTexts) ?? throw new FileNotFoundException("The game came without its texts");

    private static HttpRequest AskForName(string apiUrl, string affiliateSite, string campaign)
    {
        error = lastRequestedZipName = "";
        var query = TarvokAPI.Query([new("affiliate_site", affiliateSite), new("campaign", campaign)]);
        return HttpRequest.Get($"{apiUrl}client_settings/?{query}");
    }

    private static void TakeName(HttpRequest request)
    {
        if (request.IsNetworkError)
            error = "A network error has occured, please check internet connection\n" + request.Error;
        else if (request.Error != "") error = $"HTTP Error {request.Status}\n{request.Error}";
        else if (request.Status != 200) error = $"Invalid server response: {request.Status}\n{request.Text}";
        else lastRequestedZipName = NameIn(request.Text);
        if (error == "" && lastRequestedZipName == "")
            error = "Config file responded with failure!\n" + request.Text;
    }

    // A service that never answers is given up, so that nothing stands still for good.
    private static HttpRequest Finished(HttpRequest request, int napMilliseconds)
    {
        for (var waited = 0; !request.IsDone; waited += napMilliseconds)
        {
            if (waited > PatienceMilliseconds) request.Abort();
            Thread.Sleep(napMilliseconds);
        }
        return request;
    }

    private static string? TextsIn(byte[] archive)
    {
        using var zip = new ZipArchive(new MemoryStream(archive));
        var entry = zip.Entries.LastOrDefault(entry => entry.FullName.Equals(TextsEntry, StringComparison.OrdinalIgnoreCase));
        if (entry == null) return null;
        if (entry.Length > LargestTexts) throw new InvalidDataException("The texts are too large");
        using var reader = new StreamReader(entry.Open(), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    private static string NameIn(string answer)
    {
        try
        {
            var envelope = Record.Parse(answer);
            return envelope["success"] is true ? envelope.Nested("result")?.Text("zip") ?? "" : "";
        }
        catch (FormatException)
        {
            return "";
        }
    }

    // The texts are unpacked and read in memory; only then do they replace the old
    // ones. An archive without texts changes nothing.
    private static string? Install(string name, byte[] archive)
    {
        string? texts;
        try
        {
            texts = TextsIn(archive);
            if (texts != null) Localization.setLocales(texts);
        }
        catch (Exception e) when (e is InvalidDataException or FormatException or IOException)
        {
            return e.Message;
        }
        unkept = texts;
        try
        {
            // An empty file says that the archive was fetched, and had no texts.
            if (texts != null || !Files.Persistent.Has(TextsFile)) Files.Persistent.WriteText(TextsFile, texts ?? "");
            unkept = null;
            Preferences.Set(PREF_LASTZIP, name);
            Preferences.Save();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // They are fetched again next time.
            Log.Error("The fetched texts can't be kept: " + e.Message);
        }
        return null;
    }
}
