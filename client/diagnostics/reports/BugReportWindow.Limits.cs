using System.Globalization;

namespace client.diagnostics.reports;

// How many reports one machine may send.
public sealed partial class BugReportWindow
{
    public const string PREF_TICKETS = "r8DcB3wGvC";
    public const int MaxTicketsPerHour = 5, MaxTicketsPerDay = 10;

    // When the earlier ones were sent, the oldest first.
    private readonly List<DateTimeOffset> ticketTimestamps = [];

    private static DateTimeOffset Now => CoreClock.Provider.GetLocalNow();

    private IEnumerable<DateTimeOffset> WithinADay =>
        ticketTimestamps.Where(time => (Now - time).TotalHours < 24);

    public bool CanSubmitTicket() =>
        WithinADay.Count() < MaxTicketsPerDay
        && (ticketTimestamps.Count < MaxTicketsPerHour || ticketTimestamps.TakeLast(MaxTicketsPerHour).Any(time => (Now - time).TotalMinutes > 60));

    private void RetrieveTicketTimestamps()
    {
        ticketTimestamps.Clear();
        foreach (var piece in Preferences.GetText(PREF_TICKETS).Split('_'))
            if (long.TryParse(piece, CultureInfo.InvariantCulture, out var seconds) && IsDate(seconds))
                ticketTimestamps.Add(DateTimeOffset.FromUnixTimeSeconds(seconds).NotAfter(Now));
        // One that lay ahead is as old as this look at it, not as the next.
        if (ticketTimestamps.Count > 0) Preferences.Set(PREF_TICKETS, TicketTimestampString());

        static bool IsDate(long seconds) =>
            seconds >= DateTimeOffset.MinValue.ToUnixTimeSeconds() && seconds <= DateTimeOffset.MaxValue.ToUnixTimeSeconds();
    }

    private string TicketTimestampString() =>
        string.Join('_', WithinADay.Select(time => (time - DateTimeOffset.UnixEpoch).TotalSeconds.ToString("F0", CultureInfo.InvariantCulture)));
}
