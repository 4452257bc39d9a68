namespace client.ui.texts;

/// <summary>The word that gives anything with a text one from the table.</summary>
public static class KeyedTexts
{
    /// <summary>
    /// Shows the text of this section and key, also after a change of the language: on a label, a button, a
    /// tab, or as the hint of an empty field.
    /// </summary>
    public static T Key<T>(this T it, string section, string key) where T : IHasNode
    {
        var keyed = it.Node.Get<KeyedText>() ?? it.Node.Add(new KeyedText());
        keyed.TextComponent = LabelOf(it);
        keyed.Put(section, key);
        return it;
    }

    private static Label? LabelOf(IHasNode it) => it switch
    {
        Label label => label,
        Button { Text: { } text } => text,
        TextInput { Placeholder: { } hint } => hint,
        Field field => field.Built().Caption,
        _ => it.Node.Below<Label>(),
    };
}
