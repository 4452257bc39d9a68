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
        DateTime? best = null;
        foreach (var tour in HoldemTourList.list_h.GetValueOrDefault(HoldemTourViewState.SCHEDULED.getTag()) ?? [])
        {
            if (tour["state"] is not HoldemTourState.REGISTERING || tour["start_date"] is not DateTime start
                || start >= best)
                continue;
            (best, iname) = (start, tour.Text("iname", ""));
        }
        interval = best is { } next
            ? TimeSpan.FromMilliseconds(CoreClock.Ms(next) - CoreClock.NowMs)
            : TimeSpan.Zero;
        if (interval <= TimeSpan.Zero) return;
        valid = true;
        if (interval < minute) interval += minute;
    }

    public override void OnClick() => PokerTourInfoWindow.Show(iname);

    public override string GetString() => Localized.Get("gamechooser", "NEXT_TOUR_STARTS", new LParams { ["interval"] = interval.DurationText() });
}
