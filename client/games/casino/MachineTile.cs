using core.models;

namespace client.games.casino;

/// <summary>
/// A machine in the overview of all games: its name and, once they have been seen, its reels or cards.
/// </summary>
public abstract class MachineTile : Component
{
    private const float Above = 60, Beside = 18;

    public Image Ground = null!, Screenshot = null!;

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
            Screenshot = new Image { Corners = 14, TakesClicks = false }.At(Edge.Centre, 0, (Beside - Above) / 2).Show(false),
            Title = Kit.Title("", 27).At(Edge.TopLeft, Beside, 12),
            CasinoKit.TileCloseButton());
    }

    protected sealed override void OnFrame()
    {
        if (Machine == null) return;
        Dress(Machine);
        Title.Text = MachineKit.NameOf(Machine);
        Screenshot.Show(Screenshot.Sprite != null);
        if (Screenshot.Sprite?.Texture is not { } taken) return;
        var scale = MathF.Min((Rect.Width - 2 * Beside) / taken.Width, (Rect.Height - Above - Beside) / taken.Height);
        Screenshot.Size(taken.Width * scale, taken.Height * scale);
    }
}
