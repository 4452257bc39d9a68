namespace engine.input;

/// <summary>The keyboard in this frame.</summary>
public static class Keys
{
    private static InputState State => App.Current.Part<InputState>();

    public static bool Shift => Held(Key.LeftShift) || Held(Key.RightShift);

    /// <summary>The key for commands: Control, or the command key of a Mac.</summary>
    public static bool Command => OperatingSystem.IsMacOS()
        ? Held(Key.LeftSuper) || Held(Key.RightSuper)
        : (Held(Key.LeftControl) || Held(Key.RightControl)) && !Held(Key.RightAlt);

    public static bool WentDown(Key key) => State.WentDown(key);
    public static bool Held(Key key) => State.Held(key);
}
