using core.models;

namespace client.games.casino;

/// <summary>
/// A machine in the overview of all games: its window as it was last seen, and
/// until then its name on its ground.
/// </summary>
public abstract class MachineTile : Component
{
    // Beside the picture stands the button that closes the game.
    private const float CloseWidth = 56;

    public Image Ground = null!, Screenshot = null!;

    /// <summary>Covers the ground, which would compete with a picture.</summary>
    public Image Shade = null!;

    public Label Title = null!;

    /// <summary>Set on each copy of the tile.</summary>
    public GameCore? Machine { get; set; }

    /// <summary>Gives the ground the machine's look. Called in each frame in which the tile is seen.</summary>
    protected abstract void Dress(GameCore machine);

    protected sealed override void Build()
    {
        this.Stretch();
        Ground = Node.Add(new Image { Corners = 14, Covers = true });
        Node.Add(new Button());
        Compose(
            Shade = new Image { Corners = 14, TakesClicks = false }.In(Look.Night900).Stretch().Show(false),
            Screenshot = new Image { Corners = 14, TakesClicks = false }.At(Edge.Left).Show(false),
            Title = Kit.Title("", 38).At(Edge.Centre),
            CasinoKit.TileCloseButton());
    }

    protected sealed override void OnFrame()
    {
        if (Machine == null) return;
        Dress(Machine);
        Title.Show(Screenshot.Sprite == null).Text = MachineKit.NameOf(Machine);
        Screenshot.Show(Screenshot.Sprite != null);
        Shade.Show(Screenshot.Sprite != null);
        if (Screenshot.Sprite?.Texture is not { } taken) return;

        // Cropping would cut off the name or the chips.
        var scale = MathF.Min((Rect.Width - CloseWidth) / taken.Width, Rect.Height / taken.Height);
        Screenshot.Size(taken.Width * scale, taken.Height * scale);
    }
}
