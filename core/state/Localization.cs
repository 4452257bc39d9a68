using System.Security.Cryptography;
using System.Text;

namespace core.state;

/// <summary>
/// Every text by language, module and keyword, and beside them the texts that the
/// server sends in several languages at once.
/// </summary>
public static class Localization
{
    public const string OBJ_MODULE_NAME = "__obj__";

    /// <summary>Where a server's text is looked for when it lacks the current language.</summary>
    public static readonly IReadOnlyList<string> DEFAULT_LANG = ["en_US", "en_EN"];

    private static List<string> _languages = [];
    private static HashSet<string> _languages_h = [];

    // The key of a text is its language, module and keyword written together.
    private static Dictionary<string, string> _locales_h = [];

    public static string current_lang { get; private set; } = DEFAULT_LANG[0];

    /// <summary>The codes of the languages the table holds, in its order.</summary>
    [Given] public static IReadOnlyList<string> languages => _languages;

    /// <summary>
    /// Adds a table {cols, rows} with the columns CODE, NAME, KEYWORD and VALUE;
    /// what it has in common with earlier ones it replaces.
    /// </summary>
    public static void setLocales(string s)
    {
        var table = Record.Parse(s);
        if (table["cols"] is not IReadOnlyList<object?> cols
            || table["rows"] is not IReadOnlyList<object?> rows)
            throw new FormatException("The localization table has no columns or no rows");
        int code = column(cols, "CODE"), name = column(cols, "NAME"), keyword = column(cols, "KEYWORD"), value = column(cols, "VALUE");
        var last = Math.Max(Math.Max(code, name), Math.Max(keyword, value));
        var dropped = 0;
        foreach (var row in rows)
            if (row is IReadOnlyList<object?> cells && cells.Count > last
                && Values.Text(cells[code]) is { } lang)
                add(lang, Values.Text(cells[name]) ?? "", Values.Text(cells[keyword]) ?? "", Values.Text(cells[value]) ?? "");
            else
                dropped++;
        if (dropped > 0) CoreLog.Warning($"The localization table has {dropped} broken rows");
    }

    /// <summary>Lends the default language's texts to the languages that lack them.</summary>
    public static void fillGaps()
    {
        var own = DEFAULT_LANG[0];
        foreach (var (key, text) in _locales_h.Where(entry => entry.Key.StartsWith(own, StringComparison.Ordinal)).ToList())
            foreach (var lang in _languages) _locales_h.TryAdd(lang + key[own.Length..], text);
    }

    /// <summary>
    /// The text in the current language; one that is missing reads as its module, a point and its keyword.
    /// </summary>
    public static string getString(string module, string key) =>
        _locales_h.GetValueOrDefault(current_lang + module + key) ?? module + "." + key;

    /// <summary>Changes the language, unless the table lacks it.</summary>
    public static void changeLanguage(string lang)
    {
        if (!_languages_h.Contains(lang)) return;
        current_lang = lang;
        Callback.dispatch(typeof(Localization), LocalizationCallbacks.LANGUAGE_CHANGE, new Record { ["language"] = current_lang });
    }

    /// <summary>
    /// Keeps a text that came in several languages: a record of language code to
    /// text, or to texts by subkey ("short", "long").
    /// </summary>
    public static LocaleReference addLocaleObject(Record? d, string? subkey = null)
    {
        if (d == null) throw new ArgumentNullException(nameof(d), "Null object cannot be added.");
        var key = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(d.ToJson())));
        foreach (var (lang, value) in d)
            _locales_h[lang + OBJ_MODULE_NAME + key] = value is Record texts
                ? texts.ToJson()
                : Values.Text(value) ?? "";
        return new LocaleReference { key = key, subkey = subkey, fallback_lang = d.Keys.FirstOrDefault() };
    }

    /// <summary>
    /// The text of a reference in the current language, or in the nearest one it has; empty when there is
    /// none. A subkey chooses among several texts and goes before the one stored in the reference.
    /// </summary>
    public static string getLocaleObjectValue(LocaleReference? lo, string? subkey = null)
    {
        if (lo == null) return "";
        var text = objectText(lo, current_lang);
        foreach (var lang in DEFAULT_LANG) text ??= objectText(lo, lang);
        text ??= objectText(lo, lo.fallback_lang) ?? "";
        if ((subkey ?? lo.subkey) is not { } chosen || !text.StartsWith('{')) return text;
        try
        {
            return Record.Parse(text).Text(chosen, "");
        }
        catch (FormatException)
        {
            return text;
        }
    }

    internal static void resetAll()
    {
        _languages = [];
        _languages_h = [];
        _locales_h = [];
        current_lang = DEFAULT_LANG[0];
    }

    private static string? objectText(LocaleReference lo, string? lang) =>
        _locales_h.GetValueOrDefault(lang + OBJ_MODULE_NAME + lo.key);

    private static int column(IReadOnlyList<object?> cols, string name)
    {
        for (var i = cols.Count - 1; i >= 0; i--)
            if (name.Equals(cols[i])) return i;
        throw new FormatException("The localization table has no column " + name);
    }

    private static void add(string lang, string module, string keyword, string value)
    {
        if (_languages_h.Add(lang)) _languages.Add(lang);
        if (module == OBJ_MODULE_NAME)
            throw new FormatException($"No localized module can be named like the object store. ({OBJ_MODULE_NAME})");
        _locales_h[lang + module + keyword] = value;
    }
}
