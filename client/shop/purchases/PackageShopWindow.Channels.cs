using core.api;

namespace client.shop.purchases;

// Paying outside the platform's store: through a bank's gateway, with PayPal, or by the telephone bill.
public abstract partial class PackageShopWindow
{
    private const int MostPolls = 20;

    // Seconds after each poll; the last one holds for all that follow.
    private static readonly float[] pollPauses = [1, 1, 2, 2, 3, 5];

    private Routine? otpPollRoutine;

    /// <summary>Names the last payment through the gateway.</summary>
    public string OTP_trid { get; private set; } = "";

    [Given] public static string OtpLanguageCode() => "hu";

    [Given] public static void PayPalCallback(string text) => Log.Plain("Paypal responded with: " + text);

    public void OnPaymentStart(Message message)
    {
        if (message.data is Record payment && payment.Text("provider") == "OTP")
            OTP_trid = payment.Text("trid", "");
    }

    /// <summary>The gateway's page has ended: from now on the server is asked how it went.</summary>
    [Given]
    public void CallOtpCompleted()
    {
        if (OTP_trid != "") Requests.Send(MethodName.OtpCompleted, [OTP_trid]);
        Stop(otpPollRoutine);
        otpPollRoutine = Run(OtpPoll());
    }

    [Given] public void OnOtpClose() => Stop(otpPollRoutine);

    public void OnOtpComplete(Message message)
    {
        Stop(otpPollRoutine);
        if (message.data is not Record outcome || outcome["success"] is not true)
        {
            WindowManager.Instance.ClosePopup();
            return;
        }
        WindowManager.Instance.SetOTPPopupState(OTPState.SUCCESS);
        AskWhatWasCredited();
        Requests.Send(MethodName.ListPersonalDepositBonuses);
    }

    [Given]
    public void OnDimocoComplete(Message? message)
    {
        Log.Plain("dimoco done");
        AskWhatWasCredited();
    }

    [Given]
    public void OnDimocoRej(Message? message) =>
        WindowManager.Instance.MessageBox(Localized.Get("buychips", "DIMOCO_REJ"));

    /// <summary>Asks for the balance or the subscription, and celebrates the answer.</summary>
    protected abstract void AskWhatWasCredited();

    private Steps OtpPoll()
    {
        for (var i = 0; i < MostPolls; i++)
        {
            if (OTP_trid != "") Requests.Send(MethodName.OtpStatusPoll, [OTP_trid]);
            yield return Wait.Seconds(pollPauses[Math.Min(i, pollPauses.Length - 1)]);
        }
        WindowManager.Instance.SetOTPPopupState(OTPState.UNSUCCESS);
    }
}
