using client.shell.startup;

namespace app;

/// <summary>Reads the lobby's drawings, a few in each frame, while the loading screen fades: its first frame has enough to do.</summary>
public sealed class ReadAhead : Component
{
    private const string Folder = "tiles";
    private const int InOneFrame = 2;

    protected override void OnStarted() => Run(Read());

    private Steps Read()
    {
        yield return Wait.Until(() => SceneLoader.instance is { IsLoading: false, Progress: 1 });
        var folders = Assets.Folders.Select(folder => Path.Combine(folder, Folder)).Where(Directory.Exists);
        foreach (var files in folders.SelectMany(folder => Directory.GetFiles(folder, "*.svg")).Chunk(InOneFrame))
        {
            foreach (var file in files) Assets.Picture($"{Folder}/{Path.GetFileNameWithoutExtension(file)}");
            yield return Wait.Frame;
        }
        Node.Destroy();
    }
}
