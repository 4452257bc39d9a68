using System.Globalization;
using core.api;
using core.state;

namespace client.shell.settings;

/// <summary>
/// The player's options. Some lie on this machine, some with the account on the
/// server, some in both places; the local value wins.
/// </summary>
public static partial class Settings
{
    // What was changed while the account's own settings were unknown: uploaded once they are here.
    private static readonly Dictionary<(string? Category, string Key), string> waiting = [];

    // Choices that the server has not confirmed. The connection may have been lost with them.
    private static readonly Dictionary<MethodName, Action> unheard = [];

    /// <summary>The account's settings have come: only now may they be overwritten.</summary>
    public static bool HasAccountSettings { get; private set; }

    public static string GetString(string key, string? category = "")
    {
        if (HasLocal(key, category)) return Preferences.GetText(GetKeyHash(key, category));
        if (Remote(key, category) is not { } value) return "";
        if (value == "") Log.Warning($"Called invalid setting (string) \"{category}.{key}\"");
        return value;
    }

    [Given]
    public static int GetInt(string key, string? category = "")
    {
        if (HasLocal(key, category)) return Preferences.GetInteger(GetKeyHash(key, category));
        if (int.TryParse(Remote(key, category), CultureInfo.InvariantCulture, out var number)) return number;
        Log.Warning($"Called invalid setting (int) \"{category}.{key}\"");
        return 0;
    }

    public static float GetFloat(string key, string? category = "")
    {
        if (HasLocal(key, category)) return Preferences.GetFloat(GetKeyHash(key, category));
        if (float.TryParse(Remote(key, category), CultureInfo.InvariantCulture, out var number))
            return number;
        Log.Warning($"Called invalid setting (float) \"{category}.{key}\"");
        return 0;
    }

    public static bool GetBool(string key, string? category = "", bool defaultValue = false)
    {
        if (HasLocal(key, category)) return bool.Parse(Preferences.GetText(GetKeyHash(key, category)));
        var value = Remote(key, category);
        if (bool.TryParse(value, out var flag)) return flag;
        Log.Warning($"Called invalid setting (bool) \"{category}.{key}\": {(value == null ? "it does not exist" : "it is neither True nor False")}");
        return defaultValue;
    }

    /// <summary>Sets an option on this machine.</summary>
    public static void SetLocal(string key, string value, string? category = "")
    {
        Preferences.Set(GetKeyHash(key, category), value);
        Preferences.Save();
    }

    /// <inheritdoc cref="SetLocal(string, string, string?)"/>
    [Given]
    public static void SetLocal(string key, int value, string? category = "")
    {
        Preferences.Set(GetKeyHash(key, category), value);
        Preferences.Save();
    }

    /// <inheritdoc cref="SetLocal(string, string, string?)"/>
    public static void SetLocal(string key, float value, string? category = "")
    {
        Preferences.Set(GetKeyHash(key, category), value);
        Preferences.Save();
    }

    /// <inheritdoc cref="SetLocal(string, string, string?)"/>
    public static void SetLocal(string key, bool value, string? category = "") =>
        SetLocal(key, value.ToString(), category);

    /// <summary>Sets an option on this machine unless the player has one already.</summary>
    public static void SetLocalDefault(string key, string? category, float defaultValue)
    {
        if (!Preferences.Has(GetKeyHash(key, category))) SetLocal(key, defaultValue, category);
    }

    /// <inheritdoc cref="SetLocalDefault(string, string?, float)"/>
    public static void SetLocalDefault(string key, string? category, bool defaultValue)
    {
        if (!Preferences.Has(GetKeyHash(key, category))) SetLocal(key, defaultValue, category);
    }

    /// <summary>
    /// Sets an option of the account, on the server. Before the account's settings
    /// have come it waits for them.
    /// </summary>
    public static void SetGlobal(string key, string value, string? category = "")
    {
        Global.setConfig(key, value, category);
        if (HasAccountSettings) SaveGlobalConfig();
        else waiting[(category, key)] = value;
    }

    /// <inheritdoc cref="SetGlobal(string, string, string?)"/>
    [Given]
    public static void SetGlobal(string key, int value, string? category = "") =>
        SetGlobal(key, value.ToString(CultureInfo.InvariantCulture), category);

    /// <inheritdoc cref="SetGlobal(string, string, string?)"/>
    [Given]
    public static void SetGlobal(string key, float value, string? category = "") =>
        SetGlobal(key, value.ToString(CultureInfo.InvariantCulture), category);

    /// <inheritdoc cref="SetGlobal(string, string, string?)"/>
    public static void SetGlobal(string key, bool value, string? category = "") =>
        SetGlobal(key, value.ToString(), category);

    /// <summary>
    /// Uploads all settings of the account. When they have outgrown what the server
    /// keeps, the changes last until the game ends.
    /// </summary>
    public static void SaveGlobalConfig()
    {
        try
        {
            Tell(MethodName.SetClientConfig, () => ZipUtils.ZipBase64(Global.getConfigData()));
        }
        catch (ArgumentException error)
        {
            Log.Exception(error, "saving the account's settings");
        }
    }

    /// <summary>The name under which an option lies on this machine.</summary>
    public static string GetKeyHash(string key, string? category) =>
        $"{ClientConfig.Identifier}.{(string.IsNullOrEmpty(category) ? Categories.User : category)}.{key}";

    /// <summary>Tells the server what the player has chosen, and again when that is lost with the connection.</summary>
    internal static void Tell(MethodName method, Func<object> choice, string? manager = null)
    {
        unheard.Remove(method);
        Requests.Ask(method, [choice()], manager, words: Requests.Silence, onRefusal: _ => unheard[method] = () => Tell(method, choice, manager));
    }

    internal static void TellAgain()
    {
        foreach (var tell in unheard.Values.ToArray()) tell();
    }

    /// <summary>Nothing is known and nothing waits.</summary>
    internal static void Begin()
    {
        waiting.Clear();
        unheard.Clear();
        HasAccountSettings = false;
        Switch.Forget();
    }

    /// <summary>
    /// The server has told the account's settings; what the player changed meanwhile is added to them.
    /// </summary>
    internal static void AccountSettingsCame()
    {
        HasAccountSettings = true;
        // A new account has the language in which it is played.
        if (Remote(Keys.Language, "") == null) waiting.TryAdd(("", Keys.Language), Localization.current_lang);
        var changed = false;
        foreach (var ((category, key), value) in waiting)
        {
            if (Remote(key, category) == value) continue;
            Global.setConfig(key, value, category);
            changed = true;
        }
        waiting.Clear();
        if (changed) SaveGlobalConfig();
    }

    /// <summary>Another account may log in: nothing may be written over its settings before they are known.</summary>
    internal static void ForgetAccount()
    {
        HasAccountSettings = false;
        unheard.Clear();
    }

    // An old local value must not hide what is the account's choice alone.
    private static bool HasLocal(string key, string? category) =>
        !Switch.IsOfAccount(key) && Preferences.Has(GetKeyHash(key, category));

    private static string? Remote(string key, string? category)
    {
        try
        {
            return Global.getConfig(key, category);
        }
        catch (KeyNotFoundException)
        {
            return null;
        }
    }
}
