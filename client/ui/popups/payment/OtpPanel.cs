/*
 * Shows one of three payment states, chosen through Put, above two buttons that run the callbacks
 * of the current OtpPopup. Follow takes over those callbacks and opens the box without touching
 * the state.
 */
namespace client.ui.popups.payment;

/// <summary>Shows how far a payment with a one-time password is.</summary>
public sealed class OtpPanel : PopupPanel
{
    private Action? closed, loaded;

    public Node OTPLoadingObject = null!, OTPSuccessObject = null!, OTPUnsuccessObject = null!;
    public Button OTPCloseButton = null!, OTPLoadingButton = null!;

    public void Follow(OtpPopup popup)
    {
        (closed, loaded) = (popup.closeFunc, popup.loadingFunc);
        Open();
    }

    /// <summary>
    /// This is the OTPState of the payment namespace, which goes before the one in
    /// client.ui.popups.
    /// </summary>
    public void Put(OTPState state)
    {
        OTPLoadingObject.Active = state == OTPState.LOADING;
        OTPSuccessObject.Active = state == OTPState.SUCCESS;
        OTPUnsuccessObject.Active = state == OTPState.UNSUCCESS;
    }

    protected override void Build()
    {
        Fill(
            OTPLoadingObject = Column(18, new Throbber().Size(56, 56), Kit.Line("", 18).Key("payment", "OTP_LOADING")).Loose(),
            OTPSuccessObject = Kit.Line("", 18).Key("payment", "OTP_SUCCESS"),
            OTPUnsuccessObject = Kit.Line("", 18).Key("payment", "OTP_UNSUCCESS"),
            Answers(
                OTPCloseButton = Button("…", () => End(closed)).Key("generic", "CLOSE"),
                OTPLoadingButton = Kit.BrassButton("…", () => End(loaded)).Key("generic", "CONTINUE")));
        // Fill creates Message, so the heading can only be set after it.
        Message.Heading.Key("payment", "OTP_TITLE");
        Put(OTPState.LOADING);
    }

    /// <summary>
    /// The callback runs while the popup is still open; closing comes last.
    /// </summary>
    private static void End(Action? first)
    {
        first?.Invoke();
        WindowManager.Instance.ClosePopup();
    }
}
