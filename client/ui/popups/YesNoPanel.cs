/*
 * Shows a YesNoPopup's question on one reused panel, where Ask replaces the texts and both
 * callbacks each time. Either button closes the popup first and then runs its callback, if there
 * is one.
 */
namespace client.ui.popups;

/// <summary>A question with two answers.</summary>
public sealed class YesNoPanel : PopupPanel
{
    private Action? yes, no;

    public Button YesNoPromptButton1 = null!, YesNoPromptButton2 = null!;

    public void Ask(YesNoPopup question)
    {
        Message.Text = question.Text;
        YesNoPromptButton1.Text!.Text = question.YesButtonText;
        YesNoPromptButton2.Text!.Text = question.NoButtonText;
        (yes, no) = (question.YesCallback, question.NoCallback);
        Open();
    }

    public void PromptYesPressed() => Answer(yes);

    public void PromptNoPressed() => Answer(no);

    protected override void Build()
    {
        YesNoPromptButton2 = Button("…", PromptNoPressed);
        YesNoPromptButton2.Node.Add(new CancelButton());
        Fill(Answers(YesNoPromptButton2, YesNoPromptButton1 = Kit.BrassButton("…", PromptYesPressed)));
        // The button is only created within the Fill call, so its Enter key can't be attached
        // earlier. Cancel answers no, Enter answers yes.
        YesNoPromptButton1.Node.Add(new EnterButton());
    }

    // The next question may come with the closing, so the answer is taken before.
    private static void Answer(Action? action)
    {
        WindowManager.Instance.ClosePopup();
        action?.Invoke();
    }
}
