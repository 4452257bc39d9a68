using core.state;

namespace client.ui.texts;

/// <summary>A fixed text of the interface: it knows its section and key, and follows the language.</summary>
public sealed class KeyedText : Component
{
    private string? language;

    public string Category { get; private set; } = "";

    public string Key { get; private set; } = "";

    /// <summary>Where the text is shown.</summary>
    public Label? TextComponent;

    /// <summary>Takes over another section and key; shown at once, or as soon as it is seen.</summary>
    public void Put(string category, string key)
    {
        (Category, Key, language) = (category, key, null);
        if (Node.ActiveInScene) Localize();
    }

    /// <summary>Writes the text in the current language.</summary>
    public void Localize()
    {
        if (!TextComponent.Exists()) return;
        language = Localization.current_lang;
        TextComponent.Text = Localized.Get(Category, Key);
    }

    // What was hidden during a change of the language catches up.
    protected override void OnEnabled()
    {
        if (language != Localization.current_lang) Localize();
    }
}
