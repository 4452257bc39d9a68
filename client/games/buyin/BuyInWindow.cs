using System.Globalization;
using client.shell.utils;
using core.models;
using core.models.players;
using core.state;

namespace client.games.buyin;

/// <summary>Asks how many chips the player brings to a table or machine. It only asks: <see cref="BuyIns"/> brings them.</summary>
/// <example><code>BuyInWindow.ShowWindow(400, 2000, 1000, null, amount => Bring(table, amount), null);</code></example>
public sealed partial class BuyInWindow : Window
{
    private readonly Subscriptions subscriptions = new();

    // Asked for, and shown: while one offer replaces another, they differ.
    private static BuyInOffer? asked;
    private BuyInOffer? offer;

    // What is written, what the slider stands at and what is sent are all this one number.
    private double amount;
    private double shownTime;

    /// <summary>The press on the button has put the waiting sign up.</summary>
    [Given] public bool loadingShown => answer.IsWaiting;

    /// <summary>The seat is kept for so long only: a reward that lay over the question could cost it.</summary>
    public override bool IsUrgent => offer is { Time: > 0 };

    /// <inheritdoc cref="ShowWindow(double, double, double, double, double, string?, Action{double}, Action?, GameCore?)"/>
    [Given]
    public static void ShowWindow(double minChips, double maxChips, double value, string? tableInfo, Action<double> onSend, Action? onCancel) =>
        ShowWindow(minChips, maxChips, value, 0, 0, tableInfo, onSend, onCancel);

    /// <summary>
    /// Opens the dialog. Exactly one of the two actions runs in the end. Whoever has too few chips for the least amount is
    /// told so, and shown the chip shop.
    /// </summary>
    /// <param name="stepSize">Up to 1 leaves it to the dialog to choose one that suits the amounts.</param>
    /// <param name="game">When it ends, so does the question. Without one, the end of any game withdraws it.</param>
    public static void ShowWindow(double minChips, double maxChips, double value, double stepSize, double maxTime, string? tableInfo,
        Action<double> onSend, Action? onCancel, GameCore? game = null)
    {
        var windows = WindowManager.Instance;
        if (Player.self.balance < Math.Max(minChips, 1))
        {
            onCancel?.Invoke();
            windows.ShowWindow(WindowID.BuyChips);
            windows.MessageBox(WindowManager.WithNextFreeChips(Localized.Get("alert", "CHOOSE_GAME_REJ_BALANCE")));
            return;
        }
        if (minChips > maxChips || maxChips < 0 || minChips < 0)
            throw new ArgumentOutOfRangeException(null, string.Create(CultureInfo.InvariantCulture, $"Invalid price range: {minChips} - {maxChips}"));
        var (least, most, step) = (Math.Round(minChips, 2), Math.Floor(maxChips), Math.Round(stepSize));
        if (step <= 1) step = ComfortableBet(most);
        asked = new(least <= 0 ? Math.Min(step, most) : least, most, Math.Round(BuyIns.Propose(game, value)), step, maxTime, tableInfo, onSend)
        {
            cancelEvent = onCancel,
            Game = game,
        };
        windows.ShowWindow(WindowID.BuyIn);
    }

    /// <summary>A step that suits amounts up to this one: 1 up to 31, 10 up to 316, and so on.</summary>
    public static double ComfortableBet(double x) => Math.Max(1, Math.Pow(10, Math.Max(0, Math.Round(Math.Log10(x)))) / 10);

    public static string Format(double v) => v.ToString(v == Math.Floor(v) ? "N0" : "N", CultureInfo.CurrentCulture);

    public override void OnActivated()
    {
        base.OnActivated();
        // It may be told again after a lost connection: what was chosen stays.
        if (offer != null && offer == asked) return;
        if (asked == null)
        {
            BuyIns.Reopen();
            WindowManager.Instance.CloseWindow(ID);
            return;
        }
        offer = asked;
        TellOffers();
        TellTerms(offer);
        (AmountSlider.Min, AmountSlider.Max) = ((float)offer.Min, (float)offer.Max);
        Put(offer.Value);
        Choice.Active = offer.Max > offer.Min;
        Countdown.Show(offer.Time > 0);
        if (offer.Time > 0) Run(TimerThread(offer.Time));
        subscriptions.Add(typeof(GameManager), GameManagerCallbacks.DELETE_GAME, OnDeleteGame);
        subscriptions.Add(PlayerCallbacks.SELF_UPDATE_BALANCE, OnBalance);
        // The player changes the amount on it, but only another question makes it a new button. An Enter that was meant
        // for the game before is no answer.
        SendButton.Purpose = offer;
        ShortcutManager.instance?.OnEnterDown.AddAction(SendButton.PressByKey, false);
    }

    /// <summary>However the dialog closes without an amount, the caller hears of it once.</summary>
    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
        StopAll();
        ShortcutManager.instance?.OnEnterDown.RemoveAction(SendButton.PressByKey);
        var cancel = offer?.cancelEvent;
        if (asked == offer) asked = null;
        offer = null;
        cancel?.Invoke();
    }

    /// <summary>Chips may come back from another table.</summary>
    public void OnBalance(Message message) => TellTerms(offer!);

    public void OnDeleteGame(Message message)
    {
        if (offer?.Game is { } game && GameManager.open_games.Contains(game)) return;
        Log.Plain("Buy-in timed out, quit game");
        WindowManager.Instance.CloseWindow(ID);
    }

    public void SliderChanged(float v) => Put(v >= AmountSlider.Max ? offer!.Max : v);

    /// <summary>Takes what was typed; what is no number changes nothing.</summary>
    public void InputEdited(string text)
    {
        if (offer != null) Put(Read(text));
    }

    /// <summary>The button tells what a figure will be rounded to while it is still being typed.</summary>
    public void InputChanged(string text)
    {
        if (offer != null) TellAmount(offer.AdjustValue(Read(text)));
    }

    public void ButtonPlus() => Put(amount + offer!.Step);

    // The smallest amount may lie between two steps.
    public void ButtonMinus() => Put(amount - offer!.Step);

    /// <summary>Sends the amount in the next frame, so that what is still being typed counts.</summary>
    public void BuyIn()
    {
        if (answer.IsWaiting) return;
        answer.Begin();
        // The time can't run out any more.
        StopAll();
        Run(BuyInDelayed());
    }

    protected override void OnStarted() => ValueInput.Label!.Align = Edge.Centre;

    private Steps BuyInDelayed()
    {
        yield return Wait.Frame;
        var taken = offer!;
        taken.cancelEvent = null;
        taken.sendEvent(Math.Min(amount, Player.self.balance));
        WindowManager.Instance.CloseWindow(ID);
    }

    private Steps TimerThread(double time)
    {
        var written = -1;
        for (shownTime = Clock.Now; time > Clock.Now - shownTime;)
        {
            Timer.Part = 1 - (float)((Clock.Now - shownTime) / time);
            var seconds = (int)Math.Ceiling(time - (Clock.Now - shownTime));
            if (seconds != written) TimeText.Text = Localized.Get("buychips", "SECONDS_LEFT", new LParams { ["seconds"] = written = seconds });
            yield return Wait.Frame;
        }
        Log.Plain("Buy-in timed out");
        WindowManager.Instance.CloseWindow(ID);
    }

    private double Read(string text) =>
        double.TryParse(text, NumberStyles.Number, CultureInfo.CurrentCulture, out var typed) ? typed : amount;

    private void TellAmount(double brought) =>
        SendButton.Text!.Text = Localized.Get("buychips", "BTN_BUY_IN", new LParams { ["money"] = Format(brought) });

    private void Put(double wish)
    {
        amount = offer!.AdjustValue(wish);
        ValueInput.SetSilently(Format(amount));
        AmountSlider.SetSilently((float)amount);
        TellAmount(amount);
        Heap.Put(offer.Max > offer.Min ? AmountSlider.Part : 0.5f);
    }
}
