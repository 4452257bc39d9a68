namespace engine.input;

/// <summary>The text that the player copied last, here or elsewhere.</summary>
public static class Clipboard
{
    public static string Text
    {
        get => App.Current.Display.Clipboard;
        set => App.Current.Display.Clipboard = value;
    }
}
