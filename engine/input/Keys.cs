namespace engine.input;

/// <summary>The keyboard in this frame.</summary>
public static class Keys
{
    private static InputState State => App.Current.Part<InputState>();

    public static bool WentDown(Key key) => State.Down.Contains(key);
    public static bool Held(Key key) => State.Held.Contains(key);
    public static bool Released(Key key) => State.Up.Contains(key);
}
