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

    /// <summary>Nobody writes, and Enter doesn't press a button already that the Tab key has reached.</summary>
    public static bool IsEnterFree => Focus.Current is not { } focused || !Focus.ByKeys && focused.Get<TextInput>() == null;

    protected override void OnFrame()
    {
        if (Keys.WentDown(Key.F11)) Screen.IsFull = !Screen.IsFull;
        if (FocusScope.IsDrawn) return;
        if (Focus.Current?.Get<TextInput>() != null) return;
        if (IsEnterFree) OnEnterDown.CheckAndInvoke();
        OnEscDown.CheckAndInvoke();
    }
}
