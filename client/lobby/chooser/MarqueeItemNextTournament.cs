using client.lobby.tournaments.poker;
using core.tours;

namespace client.lobby.chooser;

/// <summary>When the next poker tournament starts that one can still register for.</summary>
public sealed class MarqueeItemNextTournament : MarqueeItem
{
    private static readonly TimeSpan minute = TimeSpan.FromMinutes(1);

    private TimeSpan interval;
    private bool valid;

    /// <summary>The tournament's name on the server.</summary>
    public string iname { get; private set; } = "";

    public override bool IsValid => valid;

    public override WindowID Target => WindowID.PokerTourInfo;

    public override void Initialize()
    {
        valid = false;
        double? best = null;
        foreach (var tour in HoldemTourList.list_h.GetValueOrDefault(HoldemTourViewState.SCHEDULED.getTag()) ?? [])
        {
            if (tour["state"] is not HoldemTourState.REGISTERING || tour["start_date"] is not DateTime date
                || Moment(date) is var start && start >= best)
                continue;
            (best, iname) = (start, tour.Text("iname", ""));
        }
        interval = best is { } next
            ? TimeSpan.FromMilliseconds(next - CoreClock.NowMs)
            : TimeSpan.Zero;
        if (interval <= TimeSpan.Zero) return;
        valid = true;
        if (interval < minute) interval += minute;
    }

    // In the night when winter time begins the clocks show one hour twice: then the first one is meant, until it has passed.
    private static double Moment(DateTime date)
    {
        var (first, last) = (CoreClock.Ms(date.AddHours(-1)) + TimeSpan.MillisecondsPerHour, CoreClock.Ms(date));
        return first > CoreClock.NowMs ? Math.Min(first, last) : last;
    }

    public override void OnClick() => PokerTourInfoWindow.Show(iname);

    public override string GetString() => Localized.Get("gamechooser", "NEXT_TOUR_STARTS", new LParams { ["interval"] = interval.DurationText() });
}
