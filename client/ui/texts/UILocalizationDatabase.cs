namespace client.ui.texts;

/// <summary>
/// Relabels all fixed texts below its object, hidden ones included. It sits on an object that is always
/// active, so that no change of the language passes it by.
/// </summary>
public sealed class UILocalizationDatabase : Component
{
    /// <summary>Relabels once when it starts.</summary>
    public bool LocalizeOnStart;

    /// <summary>The texts it is responsible for.</summary>
    public IEnumerable<KeyedText> LocalizedEntries => Node.AllBelow<KeyedText>();

    /// <summary>Texts that code fills, such as numbers and names.</summary>
    public Label[] NonLocalized = [];

    /// <summary>1 for a text that isn't to be translated, 2 for one that is, 0 for one that was forgotten.</summary>
    [Given]
    public int GetTextState(Label text) =>
        NonLocalized.Contains(text) ? 1 : LocalizedEntries.Any(entry => entry.TextComponent == text) ? 2 : 0;

    public void Localize()
    {
        foreach (var entry in LocalizedEntries) entry.Localize();
        foreach (var toggle in Scenes.All<CustomToggle>()) toggle.Localize();
    }

    /// <summary>The same, with a frame in between after every so many texts.</summary>
    public Steps LocalizeSlow(int count)
    {
        var i = 0;
        foreach (var entry in LocalizedEntries.ToArray())
        {
            entry.Localize();
            if (i++ % count == 0) yield return Wait.Frame;
        }
        i = 0;
        foreach (var toggle in Scenes.All<CustomToggle>().ToArray())
        {
            toggle.Localize();
            if (i++ % count == 0) yield return Wait.Frame;
        }
    }

    protected override void OnStarted()
    {
        if (LocalizeOnStart) Localize();
    }
}
