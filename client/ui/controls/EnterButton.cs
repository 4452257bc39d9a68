using client.shell.utils;

namespace client.ui.controls;

/// <summary>
/// Lets the Enter key press the button of its object, which lies over everything else. The key stroke that has brought it up
/// doesn't count.
/// </summary>
public sealed class EnterButton : Component
{
    private long shownIn;

    protected override void OnEnabled() => shownIn = Clock.Frame;

    protected override void OnFrame()
    {
        if (shownIn != Clock.Frame && (Keys.WentDown(Key.Enter) || Keys.WentDown(Key.PadEnter)) && ShortcutManager.IsEnterFree
            && Node.Get<Button>() is { IsUsable: true } button && !Curtain.Covers(Node))
            button.Clicked.Invoke();
    }
}
