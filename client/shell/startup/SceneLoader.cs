namespace client.shell.startup;

/// <summary>Adds the game's scenes to the running one, and tells how far it has come.</summary>
public sealed class SceneLoader : Singleton<SceneLoader>
{
    public const int SCENE_COUNT = 7;

    private static readonly string[] scenes = ["menu", "menu2", "menu3", "poker", "slot", "videopoker", "roulette"];

    public bool IsLoading { get; private set; }

    /// <summary>Of all scenes, from 0 to 1.</summary>
    public float Progress { get; private set; }

    public Steps DownloadScenes()
    {
        if (IsLoading) yield break;
        IsLoading = true;
        Progress = 0;
        for (var i = 0; i < scenes.Length; i++)
        {
            for (var load = Scenes.Load(scenes[i]); !load.IsDone;)
            {
                Progress = (i + load.Progress) / SCENE_COUNT;
                yield return Wait.Frame;
            }
            Progress = (i + 1f) / SCENE_COUNT;
            // Their objects find each other in the first frames, also those that are hidden then.
            yield return Wait.Frame;
            yield return Wait.Frame;
            foreach (var node in Scenes.Tagged("DisableAfterLoad")) node.Active = false;
            yield return Wait.Frame;
        }
        IsLoading = false;
        Progress = 1;
    }

    // Each scene takes some frames, however short they are.
    protected override void OnFrame()
    {
        if (IsLoading) App.Current.Hurry();
    }
}
