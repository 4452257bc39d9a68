using core.models.players;

namespace client.ui.windows;

// Message boxes and questions: one is open, the others wait for their turn.
public sealed partial class WindowManager
{
    private readonly LinkedList<Popup> popupQueue = new();
    private Popup? currentPopup;

    // The key that closed a popup belongs to that alone.
    private long popupClosedIn = -1;

    // Counts the players who have gone: what waits for the lobby is for the one who is here.
    private int playersGone;

    public PopupPanels Popups = new();

    /// <summary>A box or question is open, or was until this frame.</summary>
    public bool HasPopup => currentPopup != null || popupClosedIn == Clock.Frame;

    /// <summary>All panels that may come. One is shown at a time, and none comes under a popup.</summary>
    public List<IReward> Rewards { get; } = [];

    /// <summary>The one on the screen.</summary>
    public IReward? Reward => Rewards.Find(static reward => reward.IsShowing);

    /// <summary>Shows a popup now, or after those that were asked for before it.</summary>
    public void ShowPopup(Popup p, object? closeData = null)
    {
        p.LibCloseData = closeData;
        if (currentPopup != null)
        {
            popupQueue.AddFirst(p);
            return;
        }
        currentPopup = p;
        p.Show(Popups);
    }

    /// <summary>Closes the open popup and shows the one that has waited longest.</summary>
    public void ClosePopup()
    {
        if (currentPopup == null) Log.Error("Warning: ClosePopup called with no open popup!");
        else currentPopup.Hide(Popups);
        popupClosedIn = Clock.Frame;
        currentPopup = popupQueue.Last?.Value;
        if (currentPopup == null) return;
        popupQueue.RemoveLast();
        currentPopup.Show(Popups);
    }

    /// <summary>Takes the plain message box away, and goes on with what waits behind it.</summary>
    public void HideMessages()
    {
        if (currentPopup is SimplePopup) ClosePopup();
    }

    /// <summary>What one plain message box tells is over, whether it has been read or not.</summary>
    public void WithdrawMessage(string message)
    {
        if (popupQueue.Prepend(currentPopup).FirstOrDefault(popup => popup is SimplePopup && popup.Text == message) is { } told) Withdraw(told);
    }

    /// <summary>The same for any box, which may have been answered already.</summary>
    public void Withdraw(Popup popup)
    {
        if (currentPopup == popup) ClosePopup();
        else popupQueue.Remove(popup);
    }

    /// <summary>Whoever is put out can still be told something, but what was asked or offered is void.</summary>
    public void KeepOnlyMessages()
    {
        foreach (var popup in popupQueue.Where(popup => popup is not SimplePopup).ToList()) popupQueue.Remove(popup);
        if (currentPopup is not (null or SimplePopup)) ClosePopup();
    }

    public void MessageBox(string message, object? closeData = null) =>
        ShowPopup(new SimplePopup { Text = message }, closeData);

    /// <summary>A message whose button does something after closing it.</summary>
    public void MessageBoxEx(string message, Action? onClose) =>
        ShowPopup(new ExtendedPopup { Text = message, closeFunc = onClose });

    public void MessageBoxBuyChips(string message) => ShowPopup(new BuyChipsPopup { Text = WithNextFreeChips(message) });

    /// <summary>Whoever has too few chips and has used up the free ones also reads when the next come.</summary>
    public static string WithNextFreeChips(string message) => Player.self is { refill_in: not "" } self && self.total_balance < self.refill_max
        ? message + " " + Localized.Get("alert", "NEXT_REFILL", new LParams { ["time"] = self.refill_in })
        : message;

    public void MessageBoxBuyVIP(string message) => ShowPopup(new BuyVIPPopup { Text = message });

    public void MessageBoxCashier(string message, object? closeData = null) =>
        InLobby(() => ShowPopup(new CashierPopup { Text = message }, closeData));

    public void MessageBoxFirstVIP(string message, string title, object? closeData = null) =>
        InLobby(() => ShowPopup(new FirstVIPPopup { Text = message, title = title }, closeData));

    public void MessageDemo() => InLobby(() => ShowPopup(new DemoPopup()));

    /// <summary>Asks for a text. The validation tells while typing whether it will do; it doesn't hinder.</summary>
    /// <param name="mostLetters">No more are taken; 0 is without end.</param>
    public void PromptText(string text, string defaultText, TextKind contentType,
        Action<string> successCallback,
        Action? cancelCallback = null, PromptValidationFunction? validationFunction = null, int mostLetters = 0) => ShowPopup(new TextPromptPopup
        {
            Text = text,
            DefaultText = defaultText,
            ContentType = contentType,
            SuccessCallback = successCallback,
            CancelCallback = cancelCallback,
            ValidationCallback = validationFunction,
            MaxLength = mostLetters,
        });

    public void PromptText(string text, string defaultText, Action<string> successCallback,
        Action? cancelCallback = null, PromptValidationFunction? validationFunction = null) =>
        PromptText(text, defaultText, TextKind.Standard, successCallback, cancelCallback, validationFunction);

    /// <summary>Asks a question that is answered with yes or no.</summary>
    public Popup PromptYesNo(string text, Action? yesCallback, Action? noCallback = null) =>
        PromptYesNo(text, Localized.Get("generic", "BTN_PROMPT_YES"), Localized.Get("generic", "BTN_PROMPT_NO"), yesCallback, noCallback);

    public Popup PromptYesNo(string text, string yesText, string noText, Action? yesCallback,
        Action? noCallback = null)
    {
        var question = new YesNoPopup { Text = text, YesButtonText = yesText, NoButtonText = noText, YesCallback = yesCallback, NoCallback = noCallback };
        ShowPopup(question);
        return question;
    }

    [Given]
    public void ShowDimocoPopup(string text, Action<string> successCallback) =>
        ShowPopup(new DimocoPopup { popupText = text, SuccessCallback = successCallback });

    [Given]
    public void ShowOtpPopup(Action? closeCallback, Action? loadingFinishedCallback) =>
        ShowPopup(new OtpPopup { closeFunc = closeCallback, loadingFunc = loadingFinishedCallback });

    public void SetOTPPopupState(OTPState state) => Popups.OTPPopupObject.Put(state);

    /// <summary>The boxes, and whatever else the windows hold of a player, go with that player.</summary>
    public void OnPlayerGone(Message message)
    {
        playersGone++;
        popupQueue.Clear();
        if (currentPopup != null) ClosePopup();
        foreach (var window in windows.Values) Guard(window, window.OnPlayerGone, "emptying");
    }

    private void InLobby(Action show)
    {
        var before = playersGone;
        this.WaitFor(() => playersGone != before || CurrentWindow?.ID == WindowID.GameChooser, () =>
        {
            if (playersGone == before) show();
        });
    }
}
