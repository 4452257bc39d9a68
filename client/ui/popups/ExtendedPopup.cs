namespace client.ui.popups;

/// <summary>A message box whose button does something more than closing it.</summary>
public sealed class ExtendedPopup() : MessagePopup(panels => panels.MessageBoxExObject)
{
    public Action? closeFunc;

    public override void Show(PopupPanels panels)
    {
        panels.MessageBoxExObject.Then = closeFunc;
        base.Show(panels);
    }
}
