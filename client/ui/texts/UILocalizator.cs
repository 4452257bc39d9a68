namespace client.ui.texts;

/// <summary>Lets a scene's own objects have all fixed texts written anew.</summary>
[Given]
public sealed class UILocalizator : Singleton<UILocalizator>
{
    public void LocalizeScenes() => Localized.LocalizeScenes();

    /// <summary>There is nothing to do: the texts come with the start.</summary>
    public void Load() { }
}
