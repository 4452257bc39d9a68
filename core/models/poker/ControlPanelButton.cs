namespace core.models.poker;

/// <summary>One button of the action area: what it does, for how much, and whether it can be pressed.</summary>
public sealed class ControlPanelButton(ControlPanelButtonType type, double amount, bool enabled,
    bool st_checked, bool visible, Action<API>? on_click)
    : CoreObject
{
    public ControlPanelButtonType type = type;
    public double amount = amount;
    public bool enabled = enabled;

    /// <summary>The action is chosen for the coming turn.</summary>
    public bool st_checked = st_checked;
    public bool visible = visible;
    public Action<API>? on_click = on_click;

    public void click(API api) => on_click?.Invoke(api);
}
