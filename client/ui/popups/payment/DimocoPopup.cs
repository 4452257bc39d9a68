namespace client.ui.popups.payment;

/// <summary>Asks for the code that a carrier has sent for a payment.</summary>
public sealed class DimocoPopup : Popup
{
    public string popupText = "";
    public Action<string>? SuccessCallback;

    public override void Show(PopupPanels panels) => panels.DimocoPopupObject.Ask(this);

    public override void Hide(PopupPanels panels)
    {
        panels.DimocoPopupObject.Show(false);
        base.Hide(panels);
    }
}
