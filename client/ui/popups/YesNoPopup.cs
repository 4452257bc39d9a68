/*
 * Holds the question's texts and callbacks until its turn, when Show passes them to the shared
 * YesNoPromptPanel.
 */
namespace client.ui.popups;

/// <summary>Asks a question with two answers.</summary>
public sealed class YesNoPopup : Popup
{
    public string YesButtonText = "", NoButtonText = "";
    public Action? YesCallback, NoCallback;

    public override void Show(PopupPanels panels) => panels.YesNoPromptPanel.Ask(this);

    public override void Hide(PopupPanels panels)
    {
        panels.YesNoPromptPanel.Show(false);
        base.Hide(panels);
    }
}
