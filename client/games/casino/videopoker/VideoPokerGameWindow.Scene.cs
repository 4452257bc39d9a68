using core.models;
using core.models.casino;

namespace client.games.casino.videopoker;

// How the machine is built.
public sealed partial class VideoPokerGameWindow
{
    private const float Height = 536, AboveMiddle = 16, FrameLeft = 350, Margin = 20;
    private const float WidestFrame = 996, WidestCard = 178, CardGap = 11, FrameInside = 28;

    // Light and felt have no edges: half the pixels each way are enough for them.
    private const float Soft = 1;

    public Image SkinnedHeader = null!, Frame = null!, SkinnedBackground = null!;
    public Label Title = null!, BalanceText = null!, BetCaption = null!, BetText = null!, WinCaption = null!, WinText = null!;
    public VideoPokerPayTable PayTable = null!;
    public VideoPokerCard[] Cards = [];
    public Group CardsParent = new();
    public Button AddChipsButton = null!, BetMinusButton = null!, BetPlusButton = null!, BetMaxButton = null!, DealButton = null!;
    public AudioSource Audio = null!;

    public Label AddChipsText => AddChipsButton.Text!;

    private VideoPokerSkinData? look;

    /// <summary>The skin that was put on last; a variant that a casino has added bears no number.</summary>
    [Given] public VideoPokerSkin skin => look?.Skin ?? VideoPokerSkin.NONE;

    /// <summary>A new entry with its tile, not registered yet.</summary>
    public static MultiTableEntry GetEntry(GameCore game, Node display) =>
        new VideoPokerGamePreview((VideoPoker)game, display);

    public void ApplySkin()
    {
        Title.Text = MachineKit.NameOf(Machine);
        CaptureScreenshot();
        var wanted = VideoPokerSkinData.Of(Machine.manager);
        if (wanted == look) return;
        look = wanted;
        SkinnedHeader.Color = wanted.Header;
        SkinnedBackground.Color = wanted.Background;
    }

    protected override void Build()
    {
        base.Build();
        ID = WindowID.VideoPokerGame;
        Audio = Node.Add(new AudioSource());
        Cards = [.. Enumerable.Range(0, VideoPoker.NUM_CARDS).Select(i => new VideoPokerCard().Built().Named("Card" + i))];
        foreach (var (i, card) in Cards.Index()) card.HoldButton.Clicked.Add(() => OnHoldClick(i));
        Compose(
            new Wall().Stretch(),
            SkinnedHeader = new Image("videopoker/light") { Blur = Soft }.Stretch(),
            Title = MachineKit.Title(),
            PayTable = new VideoPokerPayTable().Built().Size(312, Height),
            Frame = Picture("machine-frame",
                SkinnedBackground = new Image("videopoker/felt") { Corners = 16, Blur = Soft }.Stretch(12, 12, 12, 12),
                CardsParent.Holding([.. Cards.Select(card => card.Node)]).Stretch(0, 24, 0, 0),
                Camera3D = BuildCamera3D(),
                WinPopup = new WinPopup().Built().Size(0, 64).At(Edge.Top, 0, 24).Show(false)),
            BuildStrip());
        AddChipsText.Key("slot", "ADD_CHIPS");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Kind.Tile = MultiTablePreview = static () => new VideoPokerTile().Built();
        Kind.NewEntry = GetEntry;
    }

    protected override void OnFrame() => Title.Show(!HasNotice);

    protected override void OnResized()
    {
        var width = MathF.Min(Rect.Width - FrameLeft - Margin, WidestFrame);
        var aside = (Rect.Width - FrameLeft - Margin - width) / 2 + Margin;
        PayTable.At(Edge.Left, aside, AboveMiddle);
        Frame.Size(width, Height).At(Edge.Right, aside, AboveMiddle);
        var room = width - 2 * FrameInside - (Cards.Length - 1) * CardGap;
        var cardWidth = Math.Clamp(MathF.Floor(room / Cards.Length), 40, WidestCard);
        foreach (var (i, card) in Cards.Index()) card.At(Edge.Centre, (i - Cards.Length / 2) * (cardWidth + CardGap)).SetWidth(cardWidth);
        AlignCards();
    }

    private Node BuildStrip() => MachineKit.Strip(
        AddChipsButton = CasinoKit.CaptionedIcon("icons/chips", () => AddChips(AddChipsButton)),
        CasinoKit.Captioned(Kit.Note().Key("videopoker", "BALANCE"), BalanceText = CasinoKit.Figure().In(Look.Brass).Size(110, 40)),
        CasinoKit.Captioned(BetCaption = Kit.Note(), CasinoKit.Stepper(
            BetMinusButton = IconButton("icons/minus", () => Stepped(Machine.betMinus(), BetDownSound)),
            BetText = CasinoKit.Figure(),
            BetPlusButton = IconButton("icons/plus", () => Stepped(Machine.betPlus(), BetUpSound)))),
        CasinoKit.Captioned(WinCaption = Kit.Note(), WinText = CasinoKit.Figure().Size(110, 40)),
        Row(10,
            BetMaxButton = CasinoKit.BigButton(108, BetMaxClicked),
            DealButton = CasinoKit.PlayButton(190, DealClicked)).Loose());
}
