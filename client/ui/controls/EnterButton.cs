using client.shell.utils;

namespace client.ui.controls;

/// <summary>Lets the Enter key press the button of its object, which lies over everything else.</summary>
public sealed class EnterButton : Component
{
    protected override void OnFrame()
    {
        if ((Keys.WentDown(Key.Enter) || Keys.WentDown(Key.PadEnter)) && ShortcutManager.IsEnterFree && !FocusScope.Covers(Node))
            Node.Get<Button>()!.PressByKey();
    }
}
