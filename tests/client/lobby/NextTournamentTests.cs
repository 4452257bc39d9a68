using client.lobby.chooser;
using core.state;
using core.tours;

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

    public void Dispose() => CoreState.Reset();
}
