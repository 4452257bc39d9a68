namespace client.shell.startup;

/// <summary>Adds the game's scenes to the running one, and tells how far it has come.</summary>
public sealed class SceneLoader : Singleton<SceneLoader>
{
    public const int SCENE_COUNT = 7;

    private static readonly string[] scenes = ["menu", "menu2", "menu3", "poker", "slot", "videopoker", "roulette"];

    public bool isLoading { get; private set; }

    /// <summary>Of all scenes, from 0 to 1.</summary>
    public float progress { get; private set; }

    public Steps DownloadScenes()
    {
        if (isLoading) yield break;
        isLoading = true;
        progress = 0;
        for (var i = 0; i < scenes.Length; i++)
        {
            for (var load = Scenes.Load(scenes[i]); !load.IsDone;)
            {
                progress = (i + load.Progress) / SCENE_COUNT;
                yield return Wait.Frame;
            }
            progress = (i + 1f) / SCENE_COUNT;
            // Their objects find each other in the first frames, also those that are hidden then.
            yield return Wait.Frame;
            yield return Wait.Frame;
            foreach (var node in Scenes.Tagged("DisableAfterLoad")) node.Active = false;
            yield return Wait.Frame;
        }
        isLoading = false;
        progress = 1;
    }

    // Each scene takes some frames, however short they are.
    protected override void OnFrame()
    {
        if (isLoading) App.Current.Hurry();
    }
}
