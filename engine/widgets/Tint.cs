namespace engine.widgets;

/// <summary>Colours a picture for a while and remembers the colour of its own.</summary>
internal struct Tint
{
    public static readonly Color Disabled = new(1, 1, 1, 0.45f);

    private Color own, shown;
    private bool used;

    public void Put(Graphic picture, Color tint)
    {
        // Another colour than ours was set in between: that is its own now.
        if (!used || picture.Color != shown) own = picture.Color;
        used = true;
        picture.Color = shown = own * tint;
    }
}
