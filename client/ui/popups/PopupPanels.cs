/*
 * Creates every panel once and hangs them all on one canvas, so that a Popup can pick its panel
 * here in Show and Hide. The message boxes are all MessagePanels and differ only in their second
 * button and where it leads.
 */
namespace client.ui.popups;

/// <summary>All boxes that a popup can be shown in. One is open at a time.</summary>
public sealed class PopupPanels : Component
{
    public MessagePanel MessageBoxObject = new(), MessageBoxExObject = new();
    public MessagePanel AlertChipsObject = new() { Lead = ("alert", "BTN_CHIP_SHOP"), LeadWindow = WindowID.BuyChips };
    public MessagePanel AlertVIPObject = new() { Lead = ("alert", "BTN_VIP_SHOP"), LeadWindow = WindowID.BuyVIP };
    public MessagePanel CashierPopupObject = new() { Lead = ("alert", "BTN_CHIP_SHOP"), LeadWindow = WindowID.BuyChips };
    public MessagePanel FirstVIPPopupObject = new();
    /// <summary>
    /// LeadWindow stays None, so the button only closes the box and runs this action.
    /// </summary>
    public MessagePanel DemoPopupObject = new() { Lead = ("alert", "BTN_DEMO"), LeadTo = DemoNotice.OpenURL };
    public TextPromptPanel TextPrompt = new();
    public YesNoPanel YesNoPromptPanel = new();
    public DimocoPanel DimocoPopupObject = new();
    public OtpPanel OTPPopupObject = new();

    protected override void Build()
    {
        Node.Add(new Canvas { Order = CanvasOrder.Popups });
        Compose(MessageBoxObject, MessageBoxExObject, AlertChipsObject, AlertVIPObject, CashierPopupObject, FirstVIPPopupObject, DemoPopupObject,
            TextPrompt, YesNoPromptPanel, DimocoPopupObject, OTPPopupObject);
        // Message is null until the panel has been built, so this must come after Compose.
        DemoPopupObject.Message.Body.Key("alert", "DEMO_TEXT");
    }
}
