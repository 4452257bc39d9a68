namespace engine.widgets;

/// <summary>The thumb of a scroll bar.</summary>
internal sealed class ScrollThumb : Component, IDrag
{
    private ScrollView? View => Node.Above<ScrollView>();

    public void OnDrag(PointerEvent e)
    {
        if (View is not { } view || Node.Parent is not { } track) return;
        var moved = e.Moved / Screen.PixelsPerUnit;
        var room = track.Rect.Size - Rect.Size;
        if (view.Vertical && room.Y > 0) view.Position += new Vector2(0, moved.Y / room.Y);
        else if (!view.Vertical && room.X > 0) view.Position += new Vector2(moved.X / room.X, 0);
    }
}
