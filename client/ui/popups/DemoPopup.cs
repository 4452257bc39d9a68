namespace client.ui.popups;

/// <summary>Tells that this is a trial version.</summary>
public sealed class DemoPopup : Popup
{
    public override void Show(PopupPanels panels) => panels.DemoPopupObject.Open();

    public override void Hide(PopupPanels panels) => panels.DemoPopupObject.Show(false);
}
