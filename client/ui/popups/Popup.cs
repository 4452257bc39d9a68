using core.state.alerts;

namespace client.ui.popups;

/// <summary>A message box or question that waits for its turn. It knows how to fill and show its panel.</summary>
public abstract class Popup
{
    public string Text = "";

    /// <summary>Handed back to the core when the popup closes.</summary>
    public object? LibCloseData;

    public abstract void Show(PopupPanels panels);

    public virtual void Hide(PopupPanels panels)
    {
        if (LibCloseData != null) Alert.close(LibCloseData);
    }
}
