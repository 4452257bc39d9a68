/*
 * Asks whether to buy, cancel or decline in the practice store, and passes the choice to decided.
 * Show builds a Panel and fills in its texts; each button goes through Answer, which closes the
 * popup and reports. If the popup is hidden without an answer, Hide reports a cancellation, so the
 * store isn't left waiting.
 */
using client.platform.store;

namespace client.shop.practice;

/// <summary>The practice store's question. The answer is null for buying, else the reason why not.</summary>
public sealed class PracticeStorePopup(Action<PurchaseFailureReason?> decided) : Popup
{
    private Panel? panel;

    public override void Show(PopupPanels panels)
    {
        // Built comes first, since the panel's labels don't exist before its Build has run.
        panel = new Panel(decided).Built();
        panels.Compose(panel);
        panel.Message.Text = Localized.Get("payment", "PRACTICE_TITLE") + "\n" + Localized.Get("payment", "PRACTICE_TEXT");
        panel.Goods.Text = Text;
        panel.Open();
    }

    public override void Hide(PopupPanels panels)
    {
        // Without a panel, when Show never ran, nothing is destroyed and nothing is reported.
        panel?.Node.Destroy();
        base.Hide(panels);
        // The session may end before the player has decided.
        if (panel is { IsAnswered: false }) decided(PurchaseFailureReason.UserCancelled);
    }

    private sealed class Panel(Action<PurchaseFailureReason?> decided) : PopupPanel
    {
        public Label Goods = null!;

        public bool IsAnswered { get; private set; }

        protected override void Build()
        {
            var cancel = Button("…", () => Answer(PurchaseFailureReason.UserCancelled)).Key("generic", "CANCEL").Named("PracticeCancel");
            cancel.Node.Add(new CancelButton());
            var buy = Kit.BrassButton("…", () => Answer(null)).Key("payment", "BTN_PRACTICE_BUY").Named("PracticeBuy");
            buy.Node.Add(new EnterButton());
            var decline = Kit.FlatButton("…", () => Answer(PurchaseFailureReason.PaymentDeclined)).Key("payment", "BTN_PRACTICE_DECLINE");
            Fill(Goods = Kit.Amount("", 46), Answers(cancel, buy), decline.Named("PracticeDecline"));
        }

        private void Answer(PurchaseFailureReason? failure)
        {
            // Has to be set before the popup closes: Hide reads it, and if it were still false
            // there, a purchase would be reported as cancelled first and then as bought.
            IsAnswered = true;
            WindowManager.Instance.ClosePopup();
            decided(failure);
        }
    }
}
