namespace client.shell;

/// <summary>Sets the first scene up: all else follows from there.</summary>
public static class Game
{
    public static void Begin(CurrentClientData build, string brandFolder)
    {
        Assets.AddFolder(brandFolder);
        GameScenes.Define(build);
        Scenes.Load("boot");
    }
}
