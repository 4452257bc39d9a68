using client.games.poker.actions;
using core.models.players;
using core.models.poker;

namespace tests.client.games.poker;

/// <summary>Hand after hand at the real table window, against the real house.</summary>
public sealed class HandsTests
{
    [Theory]
    [InlineData(1, 100)]
    [InlineData(8, 15)]
    [InlineData(12, 15)]
    public void Hand_after_hand_every_chip_and_card_is_where_the_table_has_it(int table, int hands)
    {
        using var night = new TableNight(table);
        night.Sit();
        var random = new Random(3);
        var played = new HashSet<string?>();
        var ends = 0;
        night.StageShown = () =>
        {
            if (TableNight.Table.state != TableState.WINNINGS) return;
            ends++;
            Assert.Equal([], TableTruth.Differences(TableNight.Window, TableNight.Table));
        };
        while (played.Count < hands)
        {
            night.Until(() => TableNight.Panel.state == ControlPanelState.ST_ACTION || TableNight.IsAskedForChips);
            if (TableNight.IsAskedForChips)
            {
                night.BringChips();
                continue;
            }
            played.Add(TableNight.Table.round_id);
            // By then the last card has landed.
            night.Wait(2);
            Assert.Equal([], TableTruth.Differences(TableNight.Window, TableNight.Table));
            Assert.Equal(ControlPanelUIState.ACTION, TableNight.Window.ControlPanel.state);
            night.Act(random.Next(10));
        }
        Assert.True(ends >= hands - 1);
        Assert.Equal([], night.Complaints);
    }

    [Fact]
    public void A_connection_cut_in_the_middle_of_a_bet_leads_back_to_the_same_hand()
    {
        using var night = new TableNight();
        night.Sit();
        night.Until(() => TableNight.Panel.state == ControlPanelState.ST_ACTION);
        int[] cards = [.. TableNight.Table.self_cards];
        var round = TableNight.Table.round_id;

        night.Evening.House.Do("drop");
        night.Until(() => night.Evening.Lines.Contains("Reconnect successful!") && TableNight.Panel.state == ControlPanelState.ST_ACTION && TableNight.IsAtTable, 14);
        night.Wait(2);

        Assert.Equal(round, TableNight.Table.round_id);
        Assert.Equal(cards, TableNight.Table.self_cards);
        Assert.Equal([], TableTruth.Differences(TableNight.Window, TableNight.Table));
        var chips = TableNight.Table.self_chips;
        var call = TableNight.Panel.to_call;
        night.Act(3);
        Assert.Equal(chips - call, TableNight.Table.self_chips);
        Assert.Equal(PlayerState.PLAYING, TableNight.Table.self_playerstate);
    }
}
