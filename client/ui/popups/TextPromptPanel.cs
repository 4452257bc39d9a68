/*
 * Puts a TextPromptPopup's question, limits and default text into one reused panel. Typing runs
 * the popup's validation and swaps the question for the problem; OK or Cancel closes the popup and
 * then calls the matching callback.
 */
namespace client.ui.popups;

/// <summary>Asks for a text, and tells while typing whether it will do.</summary>
public sealed class TextPromptPanel : PopupPanel
{
    private TextPromptPopup? question;

    public Button TextPromptOkButton = null!, TextPromptCancelButton = null!;
    public TextInput TextPromptInput = null!;

    public void Ask(TextPromptPopup asked)
    {
        question = asked;
        ShowMessage(asked.Text, Look.Ivory);
        TextPromptInput.Kind = asked.ContentType;
        TextPromptInput.MaxLength = asked.MaxLength;
        TextPromptInput.SetSilently(asked.DefaultText);
        TextPromptInput.HasError = false;
        Open();
        TextPromptInput.Edit();
    }

    public void PromptWindowValueChanged(string value)
    {
        // Without a validation the question and its colour stay as Ask set them.
        if (question?.ValidationCallback is not { } validate) return;
        var fine = validate(value, out var problem);
        ShowMessage(fine ? question.Text : problem, fine ? Look.Ivory : Look.Bad);
        TextPromptInput.HasError = !fine;
    }

    public void PromtWindowSubmitted()
    {
        // Callback and text are read before closing, because the next question may be asked during
        // it and would overwrite both.
        var (done, text) = (question?.SuccessCallback, TextPromptInput.Text);
        WindowManager.Instance.ClosePopup();
        done?.Invoke(text);
    }

    public void PromptWindowCancelled()
    {
        var cancelled = question?.CancelCallback;
        WindowManager.Instance.ClosePopup();
        cancelled?.Invoke();
    }

    protected override void Build()
    {
        TextPromptCancelButton = Button("…", PromptWindowCancelled).Key("generic", "CANCEL");
        TextPromptCancelButton.Node.Add(new CancelButton());
        Fill(
            TextPromptInput = Input().Size(460, 50),
            Answers(TextPromptCancelButton, TextPromptOkButton = Kit.BrassButton("…", PromtWindowSubmitted).Key("generic", "OK")));
        TextPromptInput.Changed.Add(PromptWindowValueChanged);
        // The second Enter for the question before this one gives no answer yet.
        TextPromptInput.OnEnter(TextPromptOkButton.PressByKey);
    }

    private void ShowMessage(string text, Color color)
    {
        Message.Text = text;
        // The colour must come after the text: setting Text runs MessageText.Put, which gives the
        // body its default colour. A heading keeps its own.
        Message.Body.Color = color;
    }
}
