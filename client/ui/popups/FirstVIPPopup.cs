namespace client.ui.popups;

/// <summary>Greets a player who comes in as a VIP for the first time.</summary>
public sealed class FirstVIPPopup() : MessagePopup(panels => panels.FirstVIPPopupObject)
{
    public string title = "";

    public override void Show(PopupPanels panels)
    {
        base.Show(panels);
        panels.FirstVIPPopupObject.Message.Put(title, Text);
    }
}
