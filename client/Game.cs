namespace client;

/// <summary>Sets the first scene up: all else follows from there.</summary>
public static class Game
{
    public static void Begin(CurrentClientData build, string brandFolder)
    {
        CoreLog.Sink = Note;
        Assets.AddFolder(brandFolder);
        Mixer.Main.ButtonSound = Assets.Sound("sounds/button");
        GameScenes.Define(build);
        Scenes.Load("boot");
    }

    // What the core has to say stands in the game's own log.
    private static void Note(LogLevel level, string text, Exception? error)
    {
        if (error != null) Log.Exception(error, "in the core. " + text);
        else if (level == LogLevel.Error) Log.Error(text);
        else if (level == LogLevel.Warning) Log.Warning(text);
        else Log.Plain(text);
    }
}
