namespace client.ui.skin;

/// <summary>
/// Meets every canvas once, after the scene that brings it has loaded, so that a
/// platform can scale it in its own way.
/// </summary>
[Given]
public sealed class PlatformSpecificCanvasScale : Component
{
    public List<Canvas> handledScalers = [];

    /// <summary>On a desktop every canvas stays as its scene has it.</summary>
    public static void HandleScaler(Canvas scaler) { }

    protected override void OnCreated() => Scenes.SceneLoaded.Add(OnSceneLoaded);

    private void OnSceneLoaded(Scene scene)
    {
        foreach (var scaler in Scenes.All<Canvas>().Except(handledScalers).ToArray())
        {
            handledScalers.Add(scaler);
            HandleScaler(scaler);
        }
    }
}
