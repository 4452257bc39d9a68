using client.shop.chips;
using core.models.players;

namespace client.games.buyin;

public sealed partial class BuyInWindow
{
    public Label MainText = null!, TermsText = null!;
    public ChipHeap Heap = new();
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
        HeaderSettings.Icon = "icons/chips";
        var question = Column(22,
            MainText = Kit.Title("", 27),
            ValueInput = AmountField(),
            Choice = Column(12,
                Row(10,
                    IconButton("icons/minus", ButtonMinus).Named("Less"),
                    AmountSlider = Slider(0, 1, SliderChanged).Grow(),
                    IconButton("icons/plus", ButtonPlus).Named("More")),
                Row(10,
                    MinButton = Button("…", () => Put(offer!.Min)).Key("buychips", "BTN_MIN"),
                    Space(),
                    MaxButton = Button("…", () => Put(offer!.Max)).Key("buychips", "BTN_MAX"))).Fill(),
            Space(),
            Column(8,
                SendButton = Kit.MainButton("…", BuyIn),
                Row(12,
                    DiscountText = Kit.FlatButton("…").Icon("icons/chips").Pad(10, 0, 10, 0).Opens(WindowID.BuyChips),
                    InviteText = Kit.FlatButton("…").Icon("icons/mail").Pad(10, 0, 10, 0).Opens(WindowID.InviteFriends))).Fill()).Fill();
        var tray = Tray.Of(Heap.Size(Tray.Width, 280), TermsText = Kit.Paragraph());
        var sheet = Tray.Sheet(Kit.Title("", 46).Key("buychips", "TITLE"), tray, question);
        // In the corner and hair-thin, so that nobody takes it for a second slider.
        Timer = new Slider { Interactable = false, Fill = Picture("").In(Look.BrassLine).Stretch() };
        Timer.Compose(Picture("").In(Look.Well).Stretch(), Box(Timer.Fill).Stretch());
        Countdown = Column(8,
            Row(8, Picture("icons/clock").In(Look.Mist).Size(22, 22), TimeText = Kit.Line().In(Look.Mist)).Align(Edge.Right),
            Timer.Size(0, 2)).Fill().Size(130, 34).At(Edge.TopRight, 48, 50);
        Compose(sheet.Holding(Countdown));
    }

    private TextInput AmountField()
    {
        var field = Input().OnEnter(BuyIn).Size(0, 92);
        field.Ended.Add(InputEdited);
        field.Changed.Add(InputChanged);
        field.SelectsAll = true;
        field.Label!.Font(FontName.Amount).Size = 46;
        return field;
    }

    // The first line of what the caller tells stands above the amount, the others below the chips.
    private void TellTerms(BuyInOffer terms)
    {
        string[] lines = string.IsNullOrEmpty(terms.Info)
            ? [Localized.Get("buychips", "HOW_MUCH_MONEY"), Line("MIN_CHIPS", terms.Min), Line("MAX_CHIPS", terms.Max)]
            : terms.Info.Split('\n');
        MainText.Text = lines[0];
        MainText.FitInto(Tray.RoomBeside, 27);
        TermsText.Text = string.Join('\n', [.. lines[1..], Line("BALANCE", Player.self.balance)]);

        static string Line(string key, double money) => Localized.Get("buychips", key, new LParams { ["money"] = money.MoneyFormat(false) });
    }

    private void TellOffers()
    {
        var bonus = BuyChipsWindow.GetBonusChipDisplay() == null ? ""
            : BuyChipsWindow.IsBestBonusAvailableBonus ? "BTN_BONUS"
            : "BTN_BONUS_TOKEN";
        DiscountText.Text!.Text = bonus == "" ? Localized.Get("payment", "TITLE_CHIPS") : Localized.Get("buychips", bonus, new LParams
        {
            ["bonus"] = BuyChipsWindow.GetBestBonusPercent,
            ["time"] = shell.utils.StringUtils.GetTimeLeftFor(BuyChipsWindow.GetBestBonusSecsLeft, true),
        });
        InviteText.Text!.Text = Localized.Get("buychips", "BTN_INVITE", new LParams { ["money"] = Format(100_000), ["count"] = 500 });
    }
}
