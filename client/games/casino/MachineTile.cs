using core.models;

namespace client.games.casino;

/// <summary>
/// A machine in the overview of all games: its name and its reels or cards, as they were last seen.
/// </summary>
public abstract class MachineTile : Component
{
    private const float Above = 60, Beside = 18;

    public Image Ground = null!, Screenshot = null!;

    /// <summary>Stands in for the screenshot of a machine that hasn't been seen since the game was started.</summary>
    public Image Sketch = null!;

    public Label Title = null!;

    /// <summary>Set on each copy of the tile.</summary>
    public GameCore? Machine { get; set; }

    /// <summary>Gives the ground the machine's look. Called in each frame in which the tile is seen.</summary>
    protected abstract void Dress(GameCore machine);

    /// <summary>Draws the reels or cards from what the server has told; none until it has.</summary>
    protected abstract Sprite? Draw(GameCore machine);

    protected sealed override void Build()
    {
        this.Stretch();
        Ground = Node.Add(new Image { Corners = 14, Covers = true });
        Node.Add(new Button());
        Compose(
            Screenshot = Picture(14),
            Sketch = Picture(0),
            Title = Kit.Title("", 27).At(Edge.TopLeft, Beside, 12),
            CasinoKit.TileCloseButton());
    }

    protected sealed override void OnFrame()
    {
        if (Machine == null) return;
        Dress(Machine);
        Title.Text = MachineKit.NameOf(Machine);
        if (Screenshot.Sprite != null) Sketch.Sprite = null;
        else Sketch.Sprite ??= Draw(Machine);
        Fit(Screenshot);
        Fit(Sketch);
    }

    // It is drawn anew whenever the tile comes into sight.
    protected override void OnDisabled() => Sketch.Sprite = null;

    private static Image Picture(float corners) => new Image { Corners = corners, TakesClicks = false }.At(Edge.Centre, 0, (Beside - Above) / 2).Show(false);

    private void Fit(Image picture)
    {
        picture.Show(picture.Sprite != null);
        if (picture.Sprite is not { Size: var size }) return;
        size *= MathF.Min((Rect.Width - 2 * Beside) / size.X, (Rect.Height - Above - Beside) / size.Y);
        picture.Size(size.X, size.Y);
    }
}
