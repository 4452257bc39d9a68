namespace client.games.casino.roulette;

/// <summary>Holds the roulette table and what lies over it. All the playing is its controller's.</summary>
public sealed class RouletteGameWindow : Window
{
    public CameraController cameraController = new();

    /// <summary>What lies over the table.</summary>
    public Node gameWindowObj = null!;

    public override NoticePlace NoticePlace => NoticePlace.Above(108);

    /// <summary>Until the winners have been named.</summary>
    public override bool HoldsNotices =>
        cameraController.state == CameraController.GameState.Spin || cameraController.WinPopup.Node.Active;

    public override void OnActivated()
    {
        Log.Plain("roulettegamewindow onactivated");
        base.OnActivated();
        gameWindowObj.Active = true;
        cameraController.OnActivated();
    }

    public override void OnDeactivated()
    {
        Log.Plain("roulettegamewindow ondeactivated");
        base.OnDeactivated();
        cameraController.OnDeactivated();
        gameWindowObj.Active = false;
    }

    protected override void Build()
    {
        ID = WindowID.RouletteGame;
        HasCustomBackground = true;
        HeaderSettings.IsHeaderVisible = false;
        cameraController.Arrival = Node.Add(new RouletteArrival());
        Node.Add(new WinsElsewhere());
        Compose(cameraController.BuildSpace(), gameWindowObj = cameraController.BuildOverlay().Show(false));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Log.Plain("roulette window awake");
        cameraController.SetPreview();
    }
}
