using System.Globalization;
using core.api;
using core.models.players;

namespace client.shop.gifts;

/// <summary>
/// Gives chips to a friend, in steps of 5,000. The slider says how many, and the button names that amount: a click that finds
/// another one typed corrects the field, and with it the button, so it takes a second click to send.
/// </summary>
public sealed class SendChipsWindow : Window
{
    private const float INCREMENT = 5000, LeastUnits = 2;
    private const string AMOUNT_FORMATTER = "N0";

    private static string userId = "", userName = "";

    public Label MainText = null!, StepsText = null!;
    public Slider AmountSlider = null!;
    public TextInput ValueInput = null!;
    public Button SendButton = null!;

    private double Amount => AdjustValue(AmountSlider.Value) * INCREMENT;

    private LParams Gift => new() { ["name"] = userName, ["money"] = Amount.WholeChips() };

    public static void SendChipsTo(string id, string name)
    {
        userId = id;
        userName = name;
        WindowManager.Instance.ShowWindow(WindowID.SendChips);
    }

    /// <summary>A whole number from 1 to the balance.</summary>
    public static double AdjustValue(double value) => Math.Floor(value < 1 ? 1 : Math.Min(value, Player.self.balance));

    public override void OnActivated()
    {
        base.OnActivated();
        var balance = Player.self.balance;
        var least = ((double)LeastUnits * INCREMENT).WholeChips();
        if (balance < LeastUnits * INCREMENT)
        {
            WindowManager.Instance.CloseWindow(ID);
            WindowManager.Instance.MessageBox(Localized.Get("users", "SEND_CHIPS_NOT_ENOUGH", new LParams { ["money"] = least }));
            return;
        }
        // Fewer chips than before move the slider, but what is still being typed stays.
        var typed = ReadAmount(ValueInput.Text) == Amount ? null : ValueInput.Text;
        AmountSlider.Max = (int)Math.Min(balance, int.MaxValue) / (int)INCREMENT;
        AmountSlider.Min = LeastUnits;
        if (typed != null) ValueInput.SetSilently(typed);
        MainText.Text = Localized.Get("users", "SEND_CHIPS", new LParams { ["name"] = userName });
        MainText.FitInto(744, 34);
        var step = ((double)INCREMENT).WholeChips();
        StepsText.Text = Localized.Get("users", "SEND_CHIPS_STEPS", new LParams { ["least"] = least, ["money"] = step });
        NameAmount();
        if (Requests.Resume(SendButton, MethodName.GiveFriendMoney, [userId])) answer.Begin();
    }

    public override void OnOpened() => MoveSlider(Player.self.balance * 0.5 / INCREMENT);

    public void SliderChanged(float value)
    {
        ValueInput.SetSilently(Amount.WholeChips());
        NameAmount();
    }

    /// <summary>The slider follows the typing; the field itself is corrected when the player is through with it.</summary>
    public void InputTyped(string text)
    {
        if (ReadAmount(text) is { } typed) AmountSlider.SetSilently((float)Math.Floor(AdjustValue(typed) / INCREMENT));
        NameAmount();
    }

    public void InputEdited(string text)
    {
        InputTyped(text);
        ValueInput.SetSilently(Amount.ToString(AMOUNT_FORMATTER, CultureInfo.CurrentCulture));
        NameAmount();
    }

    public void ButtonPlus() => MoveSlider(AmountSlider.Value + 1);

    public void ButtonMinus() => MoveSlider(AmountSlider.Value - 1);

    public void Send()
    {
        if (answer.IsWaiting) return;
        var (friend, gift) = (userId, Gift);
        Requests.Ask(MethodName.GiveFriendMoney, [friend, Amount], by: SendButton, onAnswer: _ => TellSent(friend, gift),
            onRefusal: refusal => Finish(friend, canTryAgain: refusal.Outcome == Outcome.Undone),
            words: refusal => refusal.Outcome == Outcome.Uncertain ? Localized.Get("users", "SEND_CHIPS_UNANSWERED") : null);
        answer.Begin();
    }

    /// <summary>The friend to whom the window sends now has the chips.</summary>
    [Given] public void OnMoneySent(Message message) => TellSent(userId, Gift);

    protected override void Build()
    {
        ID = WindowID.SendChips;
        HeaderSettings.Icon = "icons/chips";
        ValueInput = Input().Size(0, 76);
        ValueInput.Changed.Add(InputTyped);
        ValueInput.Ended.Add(InputEdited);
        ValueInput.SelectsAll = true;
        ValueInput.Label!.Font(FontName.Amount).Size = 46;
        AmountSlider = Slider(LeastUnits, LeastUnits, SliderChanged).Grow();
        AmountSlider.Whole = true;
        Compose(Kit.Sheet(MainText = Kit.Title(), Column(18,
            Box(Celebration.Glow().Size(360, 200), Picture("shop/chips").Size(190, 190)).Size(0, 196),
            ValueInput,
            Row(10, IconButton("icons/minus", ButtonMinus).Named("Less"), AmountSlider, IconButton("icons/plus", ButtonPlus).Named("More")),
            StepsText = Kit.Note().Align(Edge.Centre),
            SendButton = Kit.MainButton("…", Send)).Fill().Align(Edge.Top)));
    }

    protected override void OnStarted() => ValueInput.Label!.Align = Edge.Centre;

    // The field is given thousands in the game's own way and in the desktop's: both must read back.
    private static double? ReadAmount(string text)
    {
        var bare = text.Replace(CultureInfo.CurrentCulture.NumberFormat.NumberGroupSeparator, "").Replace(",", "").Replace(" ", "");
        var style = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint;
        return double.TryParse(bare, style, CultureInfo.InvariantCulture, out var number) && double.IsFinite(number) ? number : null;
    }

    private void MoveSlider(double units)
    {
        AmountSlider.SetSilently((float)Math.Floor(units));
        SliderChanged(AmountSlider.Value);
    }

    private void NameAmount()
    {
        var key = ReadAmount(ValueInput.Text) == Amount ? "BTN_SEND_AMOUNT" : "BTN_SEND_CHIPS";
        SendButton.Text!.Text = Localized.Get("users", key, new LParams { ["money"] = Amount.WholeChips() });
    }

    private void TellSent(string friend, LParams gift)
    {
        Finish(friend);
        WindowManager.Instance.MessageBox(Localized.Get("users", "SEND_CHIPS_SUCCESS", gift));
    }

    // Whoever has left meanwhile, or sends to somebody else, only hears the outcome.
    private void Finish(string friend, bool canTryAgain = false)
    {
        if (friend != userId) return;
        if (answer.IsWaiting && !canTryAgain) WindowManager.Instance.CloseWindow(ID);
        answer.End();
    }
}
