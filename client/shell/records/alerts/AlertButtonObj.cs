using core.state.alerts;

namespace client.shell.records.alerts;

/// <summary>A button of an alert, and what it does.</summary>
public sealed class AlertButtonObj : QuorraObj
{
    public AlertButtonType? type;
    public AlertClickType? click_type;
}
