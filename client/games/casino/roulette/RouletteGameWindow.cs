using core.models.casino;

namespace client.games.casino.roulette;

/// <summary>Holds the roulette table and what lies over it. All the playing is its controller's.</summary>
public sealed class RouletteGameWindow : Window
{
    // Each has a cloth and a wheel of its own, which take a moment to be drawn for the first time.
    private readonly HashSet<RouletteVariant> drawn = [];

    private Wall beforeTable = null!;

    public CameraController cameraController = new();

    /// <summary>What lies over the table.</summary>
    public Node gameWindowObj = null!;

    public override NoticePlace NoticePlace => NoticePlace.Above(98);

    /// <summary>Until the winners have been named. They have when the table waits for somebody's chips, perhaps the player's own.</summary>
    public override bool HoldsNotices => CameraController.game is not { state: RouletteServerState.STATE_REBUY }
        && (cameraController.state == CameraController.GameState.Spin || cameraController.WinPopup.Node.Active);

    public override void OnActivated()
    {
        Log.Plain("roulettegamewindow onactivated");
        base.OnActivated();
        // Once they are seen, the amounts would count from those of the last table.
        if (CameraController.game != null) cameraController.UpdateBalanceBet();
        gameWindowObj.Active = true;
        cameraController.OnActivated();
        // The question for chips may have taken its place already.
        if (IsLive && drawn.Add(CameraController.game!.variant)) Run(WaitForTable());
    }

    public override void OnDeactivated()
    {
        Log.Plain("roulettegamewindow ondeactivated");
        base.OnDeactivated();
        cameraController.OnDeactivated();
        gameWindowObj.Active = false;
        if (!beforeTable.Node.Active) return;
        drawn.Clear();
        ShowWaiting(false);
    }

    protected override void Build()
    {
        ID = WindowID.RouletteGame;
        HasCustomBackground = true;
        HeaderSettings.IsHeaderVisible = false;
        cameraController.Arrival = Node.Add(new RouletteArrival());
        Node.Add(new WinsElsewhere());
        Compose(cameraController.BuildSpace(), gameWindowObj = cameraController.BuildOverlay().Show(false),
            beforeTable = new Wall().Stretch().Show(false));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Log.Plain("roulette window awake");
        cameraController.SetPreview();
    }

    protected override void OnResized() => cameraController.PlaceCountdown();

    private Steps WaitForTable()
    {
        ShowWaiting(true);
        // Only a frame that was drawn can tell.
        do yield return Wait.EndOfFrame;
        while (Camera.IsAwaited);
        ShowWaiting(false);
    }

    private void ShowWaiting(bool on)
    {
        beforeTable.Show(on);
        answer.Show(on);
    }
}
