namespace engine.draw;

/// <summary>Something that is drawn and can be hit by the pointer.</summary>
public abstract class Graphic : Component, IWish
{
    private Color color = Color.White;
    private float fadeFrom = 1, fadeTo = 1;
    private double fadeStart, fadeEnd;
    private Drawn? drawn;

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

    /// <summary>Rises when something changed its looks that doesn't call <see cref="Redraw"/>.</summary>
    internal virtual int LooksVersion => 0;

    internal Drawn Drawn => drawn ??= new Drawn(this);

    /// <summary>Where the fade stands, apart from the colour.</summary>
    internal float FadeAlpha
    {
        get
        {
            if (fadeFrom == fadeTo) return fadeTo;
            var now = Clock.RealNow;
            if (now < fadeEnd) return fadeFrom + (fadeTo - fadeFrom) * (float)((now - fadeStart) / (fadeEnd - fadeStart));
            return fadeFrom = fadeTo;
        }
    }

    /// <summary>Tells whether a point is on it, seen from its pivot.</summary>
    public virtual bool Hit(Vector2 local) => Rect.Contains(local);

    public abstract void Draw(Painter painter);

    /// <summary>Its contents changed, so it is drawn anew.</summary>
    public void Redraw()
    {
        if (drawn == null) return;
        drawn.Stale = true;
        Renderer.Looks++;
    }

    /// <summary>Lets it appear or vanish over some seconds of unscaled time. Its colour stays as it is.</summary>
    public void Fade(float alpha, float seconds)
    {
        fadeFrom = seconds > 0 ? FadeAlpha : alpha;
        fadeTo = alpha;
        Renderer.Looks++;
        if (fadeFrom == fadeTo) return;
        fadeStart = Clock.RealNow;
        fadeEnd = fadeStart + seconds;
        App.Current.Part<Renderer>().FadeUntil(fadeEnd);
    }

    /// <summary>It wishes for another size now.</summary>
    protected void WishChanged() => Node.Rearrange();

    /// <summary>Sets a value the looks depend on.</summary>
    protected void Change<T>(ref T field, T value, bool resizes = false)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
        if (resizes) WishChanged();
    }
}
