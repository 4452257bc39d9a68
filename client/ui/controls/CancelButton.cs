namespace client.ui.controls;

/// <summary>Lets the Escape key press the button of its object.</summary>
public sealed class CancelButton : Component
{
    protected override void OnFrame()
    {
        if (Keys.WentDown(Key.Escape) && Node.Get<Button>() is { IsUsable: true } button && !FocusScope.Covers(Node))
            button.Clicked.Invoke();
    }
}
