using System.Globalization;
using core.runtime.utils;
using core.state;

namespace client.shell.texts;

/// <summary>Every text the player sees comes through here, by section and key, in the chosen language.</summary>
public static class Localized
{
    private static readonly List<string> missingLocalizations = [];

    // Whatever the desktop speaks, the months bear the names of the game's language.
    private static CultureInfo Months
    {
        get
        {
            try
            {
                return CultureInfo.GetCultureInfo(Localization.current_lang.Replace('_', '-'));
            }
            catch (CultureNotFoundException)
            {
                return CultureInfo.InvariantCulture;
            }
        }
    }

    /// <summary>The text; a missing one shows as "#section.key#" and is remembered for reports.</summary>
    public static string Get(string module, string key)
    {
        var text = Localization.getString(module, key);
        if (text == module + "." + key)
        {
            if (!missingLocalizations.Contains(text)) missingLocalizations.Add(text);
            text = "#" + text + "#";
        }
        return Normalize(text);
    }

    /// <summary>The text with its "%(name)" filled in; a value that is null leaves nothing.</summary>
    public static string Get(string module, string key, LParams parameters) =>
        Fill(Get(module, key), parameters);

    /// <inheritdoc cref="Get(string, string, LParams)"/>
    public static string Get(string module, string key, IReadOnlyDictionary<string, object?> parameters) =>
        Fill(Get(module, key), parameters);

    /// <summary>The same with name and value in turn: <c>"count", "3"</c>.</summary>
    public static string Get(string module, string key, string[] texts) =>
        Fill(Get(module, key), texts.Chunk(2).Select(pair => KeyValuePair.Create(pair[0], (object?)pair[1])));

    /// <summary>The same with the properties of an object: <c>new { count = 3 }</c>.</summary>
    public static string Get(string module, string key, object values)
    {
        var properties = values.GetType().GetProperties();
        return Fill(Get(module, key), properties.Select(property => KeyValuePair.Create(property.Name, property.GetValue(values))));
    }

    /// <summary>The same for a text that is kept, such as a notice: it follows the language.</summary>
    public static Wording Later(string module, string key, LParams? parameters = null) => new(() => Get(module, key, parameters ?? []));

    /// <summary>The text, or another one where it is missing; that is no mistake then.</summary>
    public static string GetIfExists(string module, string key, string defaultValue)
    {
        var text = Localization.getString(module, key);
        return text == module + "." + key ? defaultValue : Normalize(text);
    }

    /// <summary>A day in the form of the player's language, such as "2 Jan 2026", or in another one that the texts hold.</summary>
    public static string Date(DateTime date, string module = "generic", string key = "DATE") => date.ToString(Get(module, key), Months);

    /// <summary>The day and the time, "2 Jan 2026 18:05".</summary>
    public static string DateAndTime(DateTime date) => Date(date) + date.ToString(" HH:mm", CultureInfo.InvariantCulture);

    /// <summary>The same for what the server has written; a text that is no date stands as it is.</summary>
    public static string DateAndTime(string? server)
    {
        try
        {
            return DateAndTime(DateUtils.fromStringLocal(server ?? ""));
        }
        catch (FormatException)
        {
            return server ?? "";
        }
    }

    /// <summary>Writes all fixed texts of the loaded scenes anew.</summary>
    public static void LocalizeScenes() => Screens.Localize();

    /// <summary>What was asked for and missing, for a bug report.</summary>
    public static string GetMissingKeyList() =>
        missingLocalizations.Count == 0 ? "NO KEYS MISSING! :)" : string.Join("\r\n", missingLocalizations.Order(StringComparer.InvariantCulture));

    private static string Normalize(string text) =>
        text.Contains('\\') ? text.Replace("\\n", "\n").Replace("\\t", "\t").Replace("\\\\", "\\") : text;

    private static string Fill(string text, IEnumerable<KeyValuePair<string, object?>> parameters)
    {
        foreach (var (name, value) in parameters) text = text.Replace("%(" + name + ")", Values.Text(value) ?? "");
        return text;
    }
}
