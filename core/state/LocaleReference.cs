namespace core.state;

/// <summary>
/// Stands for a text that the server sent in several languages at once;
/// <see cref="Localization.getLocaleObjectValue"/> reads it.
/// </summary>
public sealed class LocaleReference : CoreObject
{
    public string key = "";
    public string? subkey;
    public string? fallback_lang;
}
