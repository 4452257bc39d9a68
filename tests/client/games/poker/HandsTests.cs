using client.games.poker.actions;
using core.models.poker;

namespace tests.client.games.poker;

/// <summary>Hand after hand at the real table window, against the real house.</summary>
public sealed class HandsTests
{
    private const int Hands = 100;

    [Fact]
    public void A_hundred_hands_leave_every_chip_and_card_where_the_table_has_it()
    {
        using var night = new TableNight();
        night.Sit(500);
        var random = new Random(3);
        var played = new HashSet<string?>();
        var ends = 0;
        night.StageShown = () =>
        {
            if (TableNight.Table.state != TableState.WINNINGS) return;
            ends++;
            Assert.Equal([], TableTruth.Differences(night.Window, TableNight.Table));
        };
        while (played.Count <= Hands)
        {
            night.Until(() => TableNight.Panel.state is ControlPanelState.ST_ACTION || TableNight.Panel.in_rebuy_state || TableNight.Panel.state == ControlPanelState.ST_SITOUT);
            if (TableNight.Panel.state != ControlPanelState.ST_ACTION)
            {
                night.Rebuy(500);
                continue;
            }
            played.Add(TableNight.Table.round_id);
            // By then the last card has landed.
            night.Wait(2);
            Assert.Equal([], TableTruth.Differences(night.Window, TableNight.Table));
            Assert.Equal(ControlPanelUIState.ACTION, night.Window.ControlPanel.state);
            night.Act(random.Next(10));
        }
        Assert.True(ends >= Hands);
        Assert.Equal([], night.Complaints);
        Assert.DoesNotContain("went wrong", night.HouseLog.ToString());
    }
}
