namespace client.shell.behaviours;

/// <summary>Does something at the second of two quick clicks, and at each further one.</summary>
public sealed class DoubleClickHandler : Component, IPointerClick
{
    private double lastClick = double.NegativeInfinity;

    public Action? doubleClickAction;

    /// <summary>Seconds that may lie between them.</summary>
    public float interval = 0.8f;

    public void OnPointerClick(PointerEvent e)
    {
        if (Clock.Now < lastClick + interval) doubleClickAction?.Invoke();
        else lastClick = Clock.Now;
    }
}
