using client.lobby.chooser;
using core.state;
using core.tours;
using tests.core;

namespace tests.client.lobby;

public sealed class NextTournamentTests : IDisposable
{
    private readonly MarqueeItemNextTournament news = new();

    public NextTournamentTests() => CoreState.Reset();

    [Fact]
    public void The_next_one_that_takes_players_is_told()
    {
        news.Initialize();
        Assert.False(news.IsValid);

        HoldemTourList.clear();
        var list = HoldemTourList.list_h["SCHEDULED"];
        Add("later", HoldemTourState.REGISTERING, 90);
        Add("next", HoldemTourState.REGISTERING, 45);
        Add("closed", HoldemTourState.ANNOUNCED, 5);
        news.Initialize();
        Assert.Equal((true, "next"), (news.IsValid, news.iname));

        // One that should have started is late, and nobody knows what comes next.
        Add("late", HoldemTourState.REGISTERING, -1);
        news.Initialize();
        Assert.False(news.IsValid);

        void Add(string iname, HoldemTourState state, int minutes) =>
            list.Add(new Record { ["iname"] = iname, ["state"] = state, ["start_date"] = CoreClock.Local.AddMinutes(minutes) });
    }

    [Fact]
    public void In_the_night_when_winter_time_begins_the_next_one_is_next_though_the_clocks_go_back()
    {
        var clock = new DrivenClock { Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Budapest") };
        CoreClock.Provider = clock;
        clock.SetDate(new DateTimeOffset(2026, 10, 25, 0, 30, 0, TimeSpan.Zero) - clock.GetUtcNow());
        HoldemTourList.clear();
        // In a quarter of an hour, and in three.
        foreach (var (iname, minute) in (ReadOnlySpan<(string, int)>)[("next", 45), ("later", 15)])
            HoldemTourList.list_h["SCHEDULED"].Add(new Record
            {
                ["iname"] = iname,
                ["state"] = HoldemTourState.REGISTERING,
                ["start_date"] = new DateTime(2026, 10, 25, 2, minute, 0),
            });

        news.Initialize();
        Assert.Equal("next", news.iname);
        clock.Advance(1000);
        HoldemTourList.list_h["SCHEDULED"].RemoveAt(0);
        news.Initialize();
        Assert.Equal((true, "later"), (news.IsValid, news.iname));
    }

    public void Dispose() => CoreState.Reset();
}
