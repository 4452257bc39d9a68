using core.models;

namespace client.games.casino;

/// <summary>A machine in the overview of all games: its ground, its name, and what it shows now.</summary>
public abstract class MachineTile : Component
{
    public Image Ground = null!;
    public Label Title = null!;

    /// <summary>Set on each copy of the tile.</summary>
    public GameCore? Machine { get; set; }

    /// <summary>What stands below the name.</summary>
    protected abstract Node BuildContent();

    /// <summary>Called in each frame in which the tile is seen.</summary>
    protected abstract void Follow();

    protected sealed override void Build()
    {
        this.Stretch();
        Ground = Node.Add(new Image { Corners = 14, Covers = true });
        Node.Add(new Button());
        Compose(BuildContent(), Title = Kit.Title("", 27).At(Edge.TopLeft, 18, 12), CasinoKit.TileCloseButton());
    }

    protected sealed override void OnFrame()
    {
        if (Machine != null) Follow();
    }

    protected override void OnEnabled()
    {
        if (Machine != null) Title.Text = MachineKit.NameOf(Machine);
    }
}
