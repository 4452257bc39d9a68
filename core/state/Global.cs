using core.runtime;
using core.state.alerts;

namespace core.state;

/// <summary>
/// What the client knows of the service and the account beyond single games: the configuration, the shops, prizes,
/// achievements, high scores and counters. Message handlers fill it, views read it, and it announces every change.
/// </summary>
public static partial class Global
{
    /// <summary>Seconds from UTC to the server's local time, in which it writes its dates.</summary>
    public static double server_utc_diff_s;

    /// <summary>Seconds from UTC to the device's local time.</summary>
    public static double client_utc_diff_s;

    /// <summary>Announces a notice under its own name.</summary>
    public static void onNotification(NotificationType type, Record data) => Callback.dispatch(typeof(Global), type, data);
}
