using client.shop;
using core.models.players;

namespace client.games.poker.buyin;

public sealed partial class BuyInWindow
{
    private const float Width = 744;

    public Label MainText = null!;
    public TextInput ValueInput = null!;
    public Slider AmountSlider = null!;

    /// <summary>The time left to decide.</summary>
    public Slider Timer = null!;
    public Label TimeText = null!;
    public Button MinButton = null!, MaxButton = null!, SendButton = null!;

    /// <summary>Two ways to more chips.</summary>
    public Button DiscountText = null!, InviteText = null!;

    // There is nothing to choose when only one amount will do.
    private Node Choice = null!;
    private Node Countdown = null!;

    protected override void Build()
    {
        ID = WindowID.BuyIn;
        var sheet = Kit.Sheet(Kit.Title("", 46).Key("buychips", "TITLE"), Column(18,
            MainText = Kit.Line("", 17).Wrap(Width),
            ValueInput = AmountField(),
            Choice = Row(10,
                MinButton = Button("…", () => Put(offer!.Min)).Key("buychips", "BTN_MIN"),
                IconButton("icons/minus", ButtonMinus).Named("Less"),
                AmountSlider = Slider(0, 1, SliderChanged).Grow(),
                IconButton("icons/plus", ButtonPlus).Named("More"),
                MaxButton = Button("…", () => Put(offer!.Max)).Key("buychips", "BTN_MAX")),
            SendButton = Kit.MainButton("…", BuyIn).Key("buychips", "BTN_BUY_IN"),
            Row(10,
                DiscountText = Kit.FlatButton("…").Opens(WindowID.BuyChips),
                InviteText = Kit.FlatButton("…").Opens(WindowID.InviteFriends))).Fill().Align(Edge.Top));
        // In the corner and hair-thin, so that nobody takes it for a second slider.
        Timer = new Slider { Interactable = false, Fill = Picture("").In(Look.BrassLine).Stretch() };
        Timer.Compose(Picture("").In(Look.Well).Stretch(), Box(Timer.Fill).Stretch());
        Countdown = Column(8,
            Row(8, Picture("icons/clock").In(Look.Mist).Size(22, 22), TimeText = Kit.Line().In(Look.Mist)).Align(Edge.Right),
            Timer.Size(0, 2)).Fill().Size(110, 34).At(Edge.TopRight, 48, 50);
        Compose(sheet.Holding(Countdown));
    }

    private TextInput AmountField()
    {
        var field = Input().OnEnter(BuyIn).Size(0, 76);
        field.Ended.Bind(InputEdited);
        field.Label!.Font(FontName.Amount).Size = 46;
        return field;
    }

    private void TellOffers()
    {
        // What this build doesn't have isn't praised.
        DiscountText.Show(WindowManager.Instance.GetWindow(WindowID.BuyChips) != null);
        InviteText.Show(WindowManager.Instance.GetWindow(WindowID.InviteFriends) != null);
        var bonus = Player.self.getBestAvailableBonus(null)?.bonus_perc ?? 125;
        DiscountText.Text!.Text = BonusCache.IsBestBonusAvailableBonus
            ? Localized.Get("buychips", "BTN_BONUS", new LParams
            {
                ["bonus"] = BonusCache.GetBestBonusPercent,
                ["time"] = shell.utils.StringUtils.GetTimeLeftFor(BonusCache.GetBestBonusSecsLeft, true),
            })
            : Localized.Get("buychips", "BTN_BONUS_TOKEN", new LParams { ["bonus"] = bonus });
        InviteText.Text!.Text = Localized.Get("buychips", "BTN_INVITE", new LParams { ["money"] = "100.000", ["count"] = 500 });
    }
}
