namespace client.lobby.chooser;

/// <summary>A tile to click on. It lightens under the pointer and goes dim while it is dead.</summary>
public abstract class Tile : Component
{
    private const float DimArt = 0.4f;

    private WidgetState? shown;

    public Button Button = null!;
    public Image Icon = null!, Light = null!;
    public Label Title = null!;

    protected override void OnFrame()
    {
        if (Button.State == shown) return;
        shown = Button.State;
        Light.Color = Look.Night500.WithAlpha(shown switch
        {
            WidgetState.Hover => 0.25f,
            WidgetState.Pressed => 0.1f,
            _ => 0,
        });
        var dead = shown == WidgetState.Disabled;
        Icon.Color = Color.White.WithAlpha(dead ? DimArt : 1);
        ShowTitle(dead);
    }

    /// <summary>Its drawing; a tile without one shows only its name.</summary>
    public void Draw(Sprite? picture)
    {
        Icon.Sprite = picture;
        Icon.Enabled = picture != null;
    }

    /// <summary>Colours the title again.</summary>
    protected void Refresh() => shown = null;

    protected abstract void ShowTitle(bool dead);

    // The button is a clear sheet over the tile, so that its looks stay those of the tile.
    protected static Button Cover(string name)
    {
        var cover = new Image { Color = Color.Clear }.Named(name).Stretch();
        return cover.Node.Add(new Button());
    }
}
