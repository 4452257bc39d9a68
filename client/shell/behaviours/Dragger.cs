namespace client.shell.behaviours;

/// <summary>Lets its object be moved with the pointer.</summary>
public sealed class Dragger : Component, IDrag
{
    public void OnDrag(PointerEvent e) => Rect.AnchoredPosition += e.Moved;
}
