namespace client.ui.texts;

/// <summary>The word that gives anything with a text one from the table.</summary>
public static class KeyedTexts
{
    /// <summary>
    /// Shows the text of this section and key, also after a change of the language: on a label, a button, a tab, or as the
    /// hint of an empty field.
    /// </summary>
    public static T Key<T>(this T it, string section, string key) where T : IHasNode
    {
        var label = it as Label ?? (it as Button)?.Text ?? (it as TextInput)?.Placeholder ?? (it as Field)?.Built().Caption ?? it.Node.Below<Label>();
        var keyed = it.Node.Get<KeyedText>() ?? it.Node.Add(new KeyedText());
        keyed.TextComponent = label;
        keyed.Put(section, key);
        return it;
    }
}
