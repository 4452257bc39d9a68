/*
 * Asks for a payment code and lets it be collected only once its check digits fit. Each change of
 * the input runs ValidateDimocoCode, which switches the collect button; collecting closes the
 * popup and then hands over the code, while going back just closes it.
 */
namespace client.ui.popups.payment;

/// <summary>Takes the code of a payment through a carrier; the last two of its eight digits check the others.</summary>
public sealed class DimocoPanel : PopupPanel
{
    private const int Length = 8, Checked = 6;

    /// <summary>
    /// One weight for each of the first six digits, so there must be as many as Checked says.
    /// </summary>
    private static readonly int[] weights = [1, 2, 3, 5, 7, 11];
    private Action<string>? collect;

    public TextInput DimocoCodeInput = null!;
    public Button DimocoCollectButton = null!, DimocoBackButton = null!;

    public void Ask(DimocoPopup asked)
    {
        Message.Text = asked.popupText;
        DimocoCodeInput.Kind = TextKind.Decimal;
        DimocoCodeInput.SetSilently("");
        // The field was emptied silently, so the button is switched off here by hand.
        DimocoCollectButton.Interactable = false;
        collect = asked.SuccessCallback;
        Open();
        DimocoCodeInput.Edit();
    }

    /// <summary>
    /// The seventh digit is the sum of the first six modulo 10, the eighth their weighted sum
    /// modulo 10. For 123456 the sums are 21 and 135, so 12345615 passes.
    /// </summary>
    public static bool ValidateDimocoCode(string val)
    {
        if (val.Length != Length || !val.All(char.IsAsciiDigit)) return false;
        int sum = 0, weighted = 0;
        for (var i = 0; i < Checked; i++)
        {
            sum += val[i] - '0';
            weighted += (val[i] - '0') * weights[i];
        }
        return val[Checked] - '0' == sum % 10 && val[Checked + 1] - '0' == weighted % 10;
    }

    protected override void Build()
    {
        Fill(
            DimocoCodeInput = Input().Key("payment", "CODE_FIELD").Size(460, 50),
            Answers(
                DimocoBackButton = Button("…", DimocoBackPressed).Key("generic", "BACK"),
                DimocoCollectButton = Kit.BrassButton("…", DimocoCollectPressed).Key("payment", "BTN_CODE")));
        DimocoCodeInput.Changed.Add(DimocoValueChanged);
    }

    private void DimocoValueChanged(string code) =>
        DimocoCollectButton.Interactable = ValidateDimocoCode(code);

    private void DimocoBackPressed()
    {
        Log.Plain("Dimoco back pressed");
        WindowManager.Instance.ClosePopup();
    }

    private void DimocoCollectPressed()
    {
        Log.Plain("Dimoco collect pressed");
        var (done, code) = (collect, DimocoCodeInput.Text);
        WindowManager.Instance.ClosePopup();
        done?.Invoke(code);
    }
}
