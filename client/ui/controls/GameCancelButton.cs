using client.shell.utils;

namespace client.ui.controls;

/// <summary>
/// Over a game, where Escape opens the menu: while the button of this object is
/// shown, the key presses that instead.
/// </summary>
public sealed class GameCancelButton : Component
{
    protected override void OnEnabled() =>
        ShortcutManager.instance?.OnEscDown.AddAction(Press, removeAfterInvoke: false);

    protected override void OnDisabled() => ShortcutManager.instance?.OnEscDown.RemoveAction(Press);

    private void Press() => Node.Get<Button>()!.Clicked.Invoke();
}
