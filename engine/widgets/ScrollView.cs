namespace engine.widgets;

/// <summary>Shows a part of something larger, moved by dragging, by the wheel or by its bar.</summary>
public class ScrollView : Component, IDrag, IWheel, IMoves
{
    private const float Notch = 60, Friction = 4, SlowestGlide = 20;

    /// <summary>What is moved.</summary>
    public Node? Content;

    /// <summary>The window through which it is seen.</summary>
    public Node? Viewport;

    /// <summary>The bar's thumb, inside a track that is hidden while everything fits.</summary>
    public Node? Thumb;

    public bool Horizontal, Vertical = true;

    /// <summary>How far a row goes by a notch of a wheel that turns up and down.</summary>
    public float RowNotch = Notch;

    private Vector2 offset, told = new(0, 1), glide;

    // Where it was put last. Content that is emptied and filled again comes back there.
    private Vector2 place;
    private bool dragging;

    /// <summary>The position is another one. Never while everything fits.</summary>
    public Signal<Vector2> Changed { get; } = new();

    /// <summary>From 0 to 1 in both directions; 0, 1 is the upper left.</summary>
    public Vector2 Position
    {
        get
        {
            var room = Room;
            return new Vector2(room.X > 0 ? offset.X / room.X : 0, room.Y > 0 ? 1 - offset.Y / room.Y : 1);
        }
        set
        {
            Offset = new Vector2(value.X, 1 - value.Y) * Room;
        }
    }

    /// <summary>How many units the content is moved to the left and up.</summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            glide = default;
            MoveTo(place = value);
        }
    }

    /// <summary>How far down it was put, though there may be too little to show for that at the moment.</summary>
    protected float PlaceDown => place.Y;

    /// <summary>The last of the content is seen.</summary>
    public bool IsAtEnd => offset.Y > Room.Y - 1;

    // How much larger the content is than the window.
    private Vector2 Room => Content != null && Viewport != null ? Vector2.Max(Vector2.Zero, Content.Rect.Size - Viewport.Rect.Size) : default;

    public void OnDragStart(PointerEvent e) => dragging = true;

    public void OnDrag(PointerEvent e)
    {
        if (e.Button != 0) return;
        var by = new Vector2(Horizontal ? -e.Moved.X : 0, Vertical ? e.Moved.Y : 0) / Screen.PixelsPerUnit;
        MoveTo(offset + by);
        place = offset;
        if (Clock.RealDelta > 0) glide = Vector2.Lerp(glide, by / Clock.RealDelta, 0.5f);
    }

    public void OnDragEnd(PointerEvent e) => dragging = false;

    public void OnWheel(PointerEvent e) => Offset -= Vertical
        ? new Vector2(Horizontal ? e.Moved.X : 0, e.Moved.Y) * Notch
        : new Vector2(e.Moved.X * Notch + e.Moved.Y * RowNotch, 0);

    public virtual void Move()
    {
        if (dragging) glide *= MathF.Exp(-10 * Clock.RealDelta);
        else if (glide.Length() > SlowestGlide)
        {
            MoveTo(offset + glide * Clock.RealDelta);
            place = offset;
            glide *= MathF.Exp(-Friction * Clock.RealDelta);
        }
        else
        {
            glide = default;
            // The content or the window may have changed their size.
            MoveTo(place);
        }
        ShowBar();
    }

    protected override void OnDisabled()
    {
        dragging = false;
        glide = default;
    }

    /// <summary>Called when the content was moved.</summary>
    protected virtual void OnScrolled() { }

    private void MoveTo(Vector2 to)
    {
        if (Content == null) return;
        var room = Room;
        to = Vector2.Clamp(to, Vector2.Zero, room);
        var moved = to != offset;
        offset = to;
        Content.Rect.AnchoredPosition = new Vector2(-to.X, to.Y);
        var position = Position;
        if (moved) OnScrolled();
        if (position == told) return;
        told = position;
        if (room != Vector2.Zero) Changed.Invoke(position);
    }

    private void ShowBar()
    {
        if (Thumb?.Parent is not { } track || Content == null || Viewport == null) return;
        var axis = Vertical ? 1 : 0;
        var room = Room[axis];
        if (track.Active != room > 0.5f) track.Active = room > 0.5f;
        if (!track.Active) return;
        var part = Math.Clamp(Viewport.Rect.Size[axis] / Content.Rect.Size[axis], 0.05f, 1);
        var start = (1 - part) * offset[axis] / room;
        Thumb.Rect.AnchorMin = Vertical ? new Vector2(0, 1 - start - part) : new Vector2(start, 0);
        Thumb.Rect.AnchorMax = Vertical ? new Vector2(1, 1 - start) : new Vector2(start + part, 1);
    }
}
