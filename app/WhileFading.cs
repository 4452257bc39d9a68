using client.shell.brand;
using client.shell.startup;

namespace app;

/// <summary>
/// Work for the second in which the loading screen fades and nobody waits for it: the house opens its
/// tracker, the window gets its icon, and the lobby's drawings are read, a few in each frame, for its first
/// frame has enough to do.
/// </summary>
public sealed class WhileFading(BuiltInHouse house) : Component
{
    private const string Folder = "tiles";
    private const int InOneFrame = 2;

    protected override void OnStarted() => Run(Work());

    private Steps Work()
    {
        yield return Wait.Until(() => SceneLoader.instance is { isLoading: false, progress: 1 });
        house.OpenTracker();
        yield return Wait.Frame;
        (App.Current.Display as DisplaySdl)?.SetIcon(Assets.Picture(ClientConfig.Current.Logo));
        var folders = Assets.Folders.Select(folder => Path.Combine(folder, Folder)).Where(Directory.Exists);
        foreach (var files in folders.SelectMany(folder => Directory.GetFiles(folder, "*.svg")).Chunk(InOneFrame))
        {
            foreach (var file in files) Assets.Picture($"{Folder}/{Path.GetFileNameWithoutExtension(file)}");
            yield return Wait.Frame;
        }
        Node.Destroy();
    }
}
