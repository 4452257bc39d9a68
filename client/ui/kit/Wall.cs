namespace client.ui.kit;

/// <summary>The room behind a window: the brand's wall over the whole screen.</summary>
public sealed class Wall : Component
{
    /// <summary>The wall's picture.</summary>
    public string Room = "room";

    public Image Ground = null!;

    /// <summary>A pattern over the wall; brands may have one.</summary>
    public Image Tiles = null!;

    protected override void Build()
    {
        Compose(Ground = Picture(Room).At(Edge.Top), Tiles = ClientSpecificTexture.Of(ClientSpecificTexture.TextureType.Tiles).Stretch());
        Tiles.Show(Tiles.Sprite != null).Tiled = true;
    }

    protected override void OnEnabled() => Cover();

    protected override void OnResized() => Cover();

    // Wider screens than the picture get it larger.
    private void Cover()
    {
        if (Ground.Sprite is not { } sprite || Rect.Width <= 0) return;
        var scale = MathF.Max(Rect.Height / sprite.Size.Y, Rect.Width / sprite.Size.X);
        Ground.Size(sprite.Size.X * scale, sprite.Size.Y * scale).At(Edge.Top);
    }
}
