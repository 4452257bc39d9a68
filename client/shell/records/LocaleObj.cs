using core.state;

namespace client.shell.records;

/// <summary>A text that the server sends in several languages at once.</summary>
public sealed class LocaleObj : QuorraObj
{
    public string key = "";
    public string? subkey;
    public string? fallback_lang;

    /// <summary>The text in the player's language. A subkey such as "short" chooses a variant.</summary>
    public string Text(string? subkey = null) =>
        Localization.getLocaleObjectValue(new LocaleReference { key = key, subkey = this.subkey, fallback_lang = fallback_lang }, subkey);
}
