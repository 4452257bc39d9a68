using core.models;
using core.models.casino;
using core.state;

namespace client.games.casino.slots;

// How the machine is built, and how it puts on a skin.
public sealed partial class SlotGameWindow
{
    private Blinker blinker = null!;

    public Image Background = null!, Cabinet = null!;
    public Label Title = null!;
    public Node Frame = null!;
    public SlotLines Lines = null!;
    public SlotReels Reels = null!;
    public SlotGameControls controls = null!;

    /// <summary>Held until the window shows another title, or its machine is closed.</summary>
    public SlotSkinControls? Skin { get; private set; }

    /// <summary>A new entry with its tile, not registered yet.</summary>
    public static MultiTableEntry GetEntry(GameCore game, Node display) => new SlotGamePreview((Slot)game, display);

    /// <summary>Dresses the window as its machine, and shows that at rest.</summary>
    public void ApplySkin()
    {
        var wanted = SlotData.Instance.GetSkin(SlotData.SkinFromGame(Machine));
        if (wanted != Skin)
        {
            TakeOffSkin();
            Skin = wanted.GetControls();
        }
        Background.Sprite = wanted.Background;
        Cabinet.Sprite = wanted.Cabinet;
        Title.Text = wanted.Title.Title(Localization.current_lang);
        Lines.Dress(Machine, wanted.Palette);
        HidePayTable();
        StopReels();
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
        blinker = Node.Add(new Blinker());
        const float beyond = -SlotCabinet.Margin;
        Compose(
            Background = new Image { Covers = true }.Stretch(),
            Title = MachineKit.Title(),
            Frame = Box(
                Cabinet = new Image().Stretch(beyond, beyond, beyond, beyond),
                Lines = new SlotLines { NumberDown = OnNumberDown, NumberUp = OnNumberUp }.Built().Stretch(),
                Reels = new SlotReels().Built().Stretch()).Size(SlotCabinet.Width, SlotCabinet.Height).At(Edge.Centre, 0, 60),
            controls = new SlotGameControls().Built().Stretch(),
            WinPopup = new WinPopup().Built().Size(0, CasinoKit.Side).At(Edge.Top, 0, 14).Show(false));
        controls.AddChipsButton.Clicked.Add(AddChips);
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
        Kind.Tile = new SlotTile().Built();
        Kind.NewEntry = GetEntry;
    }

    // The sign of a win takes the title's place.
    protected override void OnFrame() => Title.Show(!WinPopup.Node.Active);

    private void TakeOffSkin()
    {
        HidePayTable();
        Reels.Empty();
        Background.Sprite = Cabinet.Sprite = null;
        Skin?.ReleaseControl();
        Skin = null;
    }
}
