using core.models.players;

namespace core.state;

/// <summary>The account's settings, kept by the server so that they follow it from device to device.</summary>
public static partial class Global
{
    /// <summary>Platform (or another group of settings) to key to value.</summary>
    public static Dictionary<string, Dictionary<string, string>> settings = [];

    /// <summary>Adds what the server holds to the settings at hand.</summary>
    public static void onClientConfig(Record config)
    {
        foreach (var (platform, entries) in config)
            if (entries is Record record)
                foreach (var (key, value) in record) setConfig(key, Values.Text(value) ?? "", platform);
        Callback.dispatch(typeof(Global), GlobalCallbacks.CONFIG_LOADED, null);
    }

    /// <summary>Sets one entry; without a platform, that of the account.</summary>
    public static void setConfig(string key, string value, string? platform = null)
    {
        platform ??= Player.self.platform ?? "";
        if (!settings.TryGetValue(platform, out var entries)) settings[platform] = entries = [];
        entries[key] = value;
    }

    /// <summary>Reads one entry; one that is missing is an error.</summary>
    public static string getConfig(string key, string? platform = null)
    {
        if (!settings.TryGetValue(platform ?? Player.self.platform ?? "", out var entries))
            throw new KeyNotFoundException("Settings platform does not exist. " + (platform ?? "null"));
        return entries.GetValueOrDefault(key) ?? throw new KeyNotFoundException($"Settings entry does not exist. {platform ?? "null"}.{key}");
    }

    /// <summary>All settings as JSON, as the server keeps them.</summary>
    public static string getConfigData() => Json.Write(settings);
}
