/*
 * Carries the settings of one text question to the shared TextPrompt panel; closing hides that
 * panel before the base class hands LibCloseData back.
 */
namespace client.ui.popups;

/// <summary>Asks for a text.</summary>
public sealed class TextPromptPopup : Popup
{
    public string DefaultText = "";
    public TextKind ContentType;
    public int MaxLength;
    public Action<string>? SuccessCallback;
    public Action? CancelCallback;
    /// <summary>
    /// May be null; then nothing is checked while typing.
    /// </summary>
    public PromptValidationFunction? ValidationCallback;

    public override void Show(PopupPanels panels) => panels.TextPrompt.Ask(this);

    public override void Hide(PopupPanels panels)
    {
        panels.TextPrompt.Show(false);
        base.Hide(panels);
    }
}
