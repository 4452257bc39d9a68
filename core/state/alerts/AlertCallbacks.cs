namespace core.state.alerts;

/// <summary>The one event of <see cref="Alert"/>.</summary>
public enum AlertCallbacks
{
    ALERT,
}
