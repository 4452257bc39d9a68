namespace client.shell.utils;

/// <summary>
/// The two keys that many windows share. They rest while the player writes, moves through the buttons with
/// the keyboard, or has something before them that covers the game. F11 makes the game fill the desktop, and
/// back.
/// </summary>
public sealed class ShortcutManager : Singleton<ShortcutManager>
{
    public Shortcut OnEnterDown { get; } = new(Key.Enter, Key.PadEnter);
    public Shortcut OnEscDown { get; } = new(Key.Escape, Key.Escape);

    protected override void OnFrame()
    {
        if (Keys.WentDown(Key.F11)) Screen.IsFull = !Screen.IsFull;
        if (Curtain.IsDrawn) return;
        var focused = Focus.Current;
        if (focused?.Get<TextInput>() != null) return;
        // Enter already presses the button that the Tab key has reached.
        if (focused == null || !Focus.ByKeys) OnEnterDown.CheckAndInvoke();
        OnEscDown.CheckAndInvoke();
    }
}
