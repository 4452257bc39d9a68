namespace client.ui.popups;

/// <summary>A popup that only shows its text on one of the message panels.</summary>
public abstract class MessagePopup(Func<PopupPanels, MessagePanel> panel) : Popup
{
    public override void Show(PopupPanels panels)
    {
        panel(panels).Message.Text = Text;
        panel(panels).Open();
    }

    public override void Hide(PopupPanels panels)
    {
        panel(panels).Show(false);
        base.Hide(panels);
    }
}
