namespace client.games.poker.actions;

/// <summary>An unseen sheet that takes the pointer and tells when it is pressed.</summary>
public sealed class ClickThroughMask : Graphic, IPointerPress
{
    public ClickThroughMask() => TakesClicks = true;

    public Signal OnClickThrough { get; } = new();

    public void OnPointerPress(PointerEvent e)
    {
        if (e.Button == 0) OnClickThrough.Invoke();
    }

    public override void Draw(Painter painter) { }
}
