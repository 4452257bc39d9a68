namespace client.ui.controls;

/// <summary>Lets the Escape key press the button of its object.</summary>
public sealed class CancelButton : Component
{
    /// <summary>There is nothing else to answer, so Enter does it, too.</summary>
    public bool TakesEnter { get; init; }

    private bool IsCalled => Keys.WentDown(Key.Escape) || (TakesEnter && (Keys.WentDown(Key.Enter) || Keys.WentDown(Key.PadEnter)));

    protected override void OnFrame()
    {
        if (IsCalled && Node.Get<Button>() is { IsUsable: true } button
            && !Curtain.Covers(Node))
            button.Clicked.Invoke();
    }
}
