namespace client.ui.start;

// How the loading screen looks.
public sealed partial class LoadingScreen
{
    public Node MainLoadingScreenObject = null!;

    /// <summary>The wall; the windows take it over.</summary>
    public Wall Background = new();

    /// <summary>Everything that covers the windows.</summary>
    public Node FirstCamera = null!;

    public Node ProgressPanel = null!;
    public Slider ProgressBar = null!;
    public Label ProgressText = null!;
    public LoadingChip ChipAnim = new();
    public NoticePlate ErrorPlate = new(), UpdatePrompt = new(), ForceUpdatePrompt = new();

    /// <summary>Tells of a lost connection. It lies outside of what fades.</summary>
    public Node ErrorText = null!;

    public Group Visuals = new(), Lamps = new();

    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.Loading });
        Background.Room = ClientConfig.clientData?.LobbyBackground ?? Background.Room;
        Node lamps = new WallLamps();
        var visuals = Box(
            Signboard.Tall(),
            ChipAnim.Size(112, 112).At(Edge.Top, 0, 358),
            ProgressPanel = Box(
                ProgressBar = Bar().Size(460, 14).At(Edge.Top, 0, 510),
                ProgressText = Kit.Amount("", 26).In(Look.Ivory).Size(0, 26).At(Edge.Top, 0, 539))).OnStage();
        lamps.Add(Lamps);
        visuals.Add(Visuals);
        Compose(
            Background,
            MainLoadingScreenObject = Box(FirstCamera = Box(
                lamps,
                visuals,
                ErrorText = Box(new Wall { Room = Background.Room }, new WallLamps(), Signboard.Tall(), ErrorPlate).Show(false),
                UpdatePrompt, ForceUpdatePrompt)));
    }
}
