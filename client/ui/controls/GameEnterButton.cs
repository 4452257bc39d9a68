using client.shell.utils;

namespace client.ui.controls;

/// <summary>Over a game: lets the Enter key press the button of this object, while a click could.</summary>
public sealed class GameEnterButton : Component
{
    protected override void OnEnabled() =>
        ShortcutManager.instance?.OnEnterDown.AddAction(Press, removeAfterInvoke: false);

    protected override void OnDisabled() => ShortcutManager.instance?.OnEnterDown.RemoveAction(Press);

    private void Press()
    {
        if (HitTest.Reaches(Node)) Node.Get<Button>()!.PressByKey();
    }
}
