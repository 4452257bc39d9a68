namespace client.ui.popups.payment;

/// <summary>Follows a payment that is confirmed with a one-time password.</summary>
public sealed class OtpPopup : Popup
{
    public Action? closeFunc, loadingFunc;

    public override void Show(PopupPanels panels) => panels.OTPPopupObject.Follow(this);

    public override void Hide(PopupPanels panels)
    {
        panels.OTPPopupObject.Show(false);
        base.Hide(panels);
    }
}
