namespace engine.draw;

/// <summary>Something that is drawn and can be hit by the pointer.</summary>
public abstract class Graphic : Component, IWish
{
    private Color color = Color.White;

    public virtual Color Color
    {
        get => color;
        set
        {
            if (color == value) return;
            color = value;
            Redraw();
        }
    }

    /// <summary>Whether the pointer can hit it.</summary>
    public bool TakesClicks { get; set; }

    /// <summary>The size it would like to have; a side of 0 has no wish.</summary>
    public virtual Vector2 Wish => Vector2.Zero;

    /// <summary>Tells whether a point is on it, seen from its pivot.</summary>
    public virtual bool Hit(Vector2 local) => Rect.Contains(local);

    public abstract void Draw(Painter painter);

    /// <summary>Its contents changed, so it is drawn anew.</summary>
    public void Redraw() { }

    /// <summary>It wishes for another size now.</summary>
    protected void WishChanged() => Node.Rearrange();
}
