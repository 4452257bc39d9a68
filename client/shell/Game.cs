using client.shell.brand;

namespace client.shell;

/// <summary>Sets the first scene up: all else follows from there.</summary>
public static class Game
{
    public static void Begin(CurrentClientData build, string brandFolder)
    {
        Assets.AddFolder(brandFolder);
        Scenes.Define("boot",
            () => Box().Named("Config").Add(new ClientConfig { CurrentClientData = build }),
            () => Canvas(0, Picture("room").Stretch(), Text("There is no server yet.", 34)));
        Scenes.Load("boot");
    }
}
