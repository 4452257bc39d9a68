using core.models;
using core.models.casino;
using core.state;

namespace client.games.casino.slots;

// How the machine is built, and how it puts on a skin.
public sealed partial class SlotGameWindow
{
    private const float ReelHeight = SlotCabinet.Rows * SlotCabinet.Cell;

    public Image Background = null!, Cabinet = null!;
    public Label Title = null!;
    public Node Frame = null!, ColumnContainer = null!;
    public SlotLines Lines = null!;
    public SlotColumn[] Columns = [];
    public SlotGameControls controls = null!;

    /// <summary>Held until the window shows another title, or its machine is closed.</summary>
    public SlotSkinControls? skin { get; private set; }

    /// <summary>A new entry with its tile, not registered yet.</summary>
    public static MultiTableEntry GetEntry(GameCore game, Node display) =>
        new SlotGamePreview((Slot)game, display);

    /// <summary>Dresses the window as its machine, and shows that at rest.</summary>
    public void ApplySkin()
    {
        var wanted = SlotData.Instance.GetSkin(SlotData.SkinFromGame(Machine));
        if (wanted != skin)
        {
            Log.Plain("Slot controls initiated");
            TakeOffSkin();
            skin = wanted.GetControls();
        }
        Background.Sprite = wanted.Background;
        Cabinet.Sprite = wanted.Cabinet;
        Title.Text = MachineKit.NameOf(Machine);
        Lines.Dress(Machine, wanted.Palette);
        HidePayTable();
        StopReels();
        // The reels have yet to come to the result that the machine holds.
        if (IsPlaying(Machine)) foreach (var image in Columns.SelectMany(column => column.Images)) RandomCard(image);
        StopWinningsAnim();
        PutBalance();
        UpdateLabels();
        ValidateButtons();
        CaptureScreenshot();
    }

    protected override void MachineClosed() => TakeOffSkin();

    protected override void Build()
    {
        base.Build();
        ID = WindowID.SlotGame;
        Columns = [.. Enumerable.Range(0, SlotCabinet.Reels).Select(BuildReel)];
        const float beyond = -SlotCabinet.Margin;
        Compose(
            Background = new Image { Covers = true }.Stretch(),
            Title = MachineKit.Title(),
            Frame = Box(
                Cabinet = new Image().Stretch(beyond, beyond, beyond, beyond),
                Lines = new SlotLines { NumberDown = OnNumberDown, NumberUp = OnNumberUp }.Built().Stretch(),
                ColumnContainer = Box([.. Columns.Select(column => column.Node)]).Size(SlotCabinet.Width, ReelHeight).At(Edge.Centre))
                .Size(SlotCabinet.Width, SlotCabinet.Height).At(Edge.Centre, 0, 60),
            controls = new SlotGameControls().Built().Stretch(),
            WinPopup = new WinPopup().Built().Size(0, CasinoKit.Side).At(Edge.Top, 0, 14).Show(false));
        controls.AddChipsText.Key("slot", "ADD_CHIPS");
        controls.AddChipsButton.Clicked.Add(() => AddChips(controls.AddChipsButton));
        controls.BetMinusButton.Clicked.Add(() => BetStepped(Machine.betMinus(), SlotSounds.BetLeftSound));
        controls.BetPlusButton.Clicked.Add(() => BetStepped(Machine.betPlus(), SlotSounds.BetRightSound));
        controls.LinesMinusButton.Clicked.Add(() => LinesStepped(Machine.lineMinus(), SlotSounds.LinesLeftSound));
        controls.LinesPlusButton.Clicked.Add(() => LinesStepped(Machine.linePlus(), SlotSounds.LinesRightSound));
        controls.BetMaxButton.Clicked.Add(BetMaxClicked);
        controls.SpinButton.Clicked.Add(SpinClicked);
        controls.PayTableButton.Clicked.Add(PayTableClicked);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Kind.Tile = MultiTablePreview = static () => new SlotTile().Built();
        Kind.NewEntry = GetEntry;
    }

    // The sign of a win takes the title's place, too.
    protected override void OnFrame() => Title.Show(!HasNotice && !WinPopup.Node.Active);

    private static SlotColumn BuildReel(int x) =>
        new SlotColumn().Built().Size(SlotCabinet.Cell, ReelHeight).At(Edge.Centre, SlotCabinet.Middle(x, 0).X);

    private void TakeOffSkin()
    {
        HidePayTable();
        foreach (var image in Columns.SelectMany(column => column.Images)) image.Sprite = null;
        Background.Sprite = Cabinet.Sprite = null;
        skin?.ReleaseControl();
        skin = null;
    }
}
