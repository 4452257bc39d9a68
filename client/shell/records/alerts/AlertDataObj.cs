using core.state.alerts;

namespace client.shell.records.alerts;

/// <summary>What the server wants the player to know at once.</summary>
public sealed class AlertDataObj : QuorraObj
{
    public AlertID id;
    public AlertButtonObj[]? buttons;
    public AlertIconType? title;
    public Dictionary<string, string>? title_values;
    public AlertTextType? text;
    public Dictionary<string, string>? text_values;
}
