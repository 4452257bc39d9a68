/*
 * Plays at the table window and compares what it shows with what the client's table and the house
 * hold. Each test seats a player through SeatedPlayer, waits with Until for the player's turn,
 * then acts or interferes and compares. TableTruth.Differences lists the mismatches between window
 * and table, so an empty list means agreement. The two tests about parts of the pot check amounts
 * instead, one with the pot the house reports and one with numbers written into the panel.
 */
using client.games.poker.actions;
using core.models.players;
using core.models.poker;
using PokerTable = house.games.poker.PokerTable;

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
        using var seated = new SeatedPlayer(table);
        seated.Sit();
        // The fixed seed gives Act the same sequence of numbers from 0 to 9 in each run.
        var random = new Random(3);
        // Holds round ids, so the loop counts hands and not turns: three turns in one hand add a
        // single entry.
        var played = new HashSet<string?>();
        var ends = 0;
        // Called as stages are shown; it compares window and table while winnings are paid, which
        // the loop below, waiting for turns, would pass over.
        seated.StageShown = () =>
        {
            if (SeatedPlayer.Table.state != TableState.WINNINGS) return;
            ends++;
            Assert.Equal([], TableTruth.Differences(SeatedPlayer.Window, SeatedPlayer.Table));
        };
        while (played.Count < hands)
        {
            // Without chips no turn would come, so the wait also ends at the question for chips.
            // Answering it counts as no hand.
            seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION || SeatedPlayer.IsAskedForChips);
            if (SeatedPlayer.IsAskedForChips)
            {
                seated.BringChips();
                continue;
            }
            played.Add(SeatedPlayer.Table.round_id);
            // By then the last card has landed.
            seated.Wait(2);
            Assert.Equal([], TableTruth.Differences(SeatedPlayer.Window, SeatedPlayer.Table));
            Assert.Equal(ControlPanelUIState.ACTION, SeatedPlayer.Window.ControlPanel.state);
            seated.Act(random.Next(10));
        }
        // The last hand is counted at its first turn, and the loop may end before it is paid out.
        // For 15 hands, 14 ends are therefore enough.
        Assert.True(ends >= hands - 1);
        Assert.Equal([], seated.Complaints);
    }

    [Fact]
    public void Half_pot_and_pot_count_the_bets_and_are_there_before_the_flop()
    {
        using var seated = new SeatedPlayer();
        seated.Sit();
        var (panel, stages) = (SeatedPlayer.Window.ControlPanel, new HashSet<TableState?>());
        while (!stages.IsSupersetOf([TableState.BET_FIRST, TableState.BET_FLOP]))
        {
            seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
            seated.Wait(1);
            // The pot comes from the house, so the expected amounts do not rest on the client's
            // own figure.
            var lies = (double)seated.Client.House.Ask(casino => ((PokerTable)casino.Games[SeatedPlayer.Table.iname!]).Hand!.PotSum);
            var (call, most) = (SeatedPlayer.Panel.to_call, SeatedPlayer.Panel.raise_max);
            // The full pot comes to twice the call plus what lies there. Where that exceeds the
            // highest raise, the turn is played without a check and its stage is not ticked off.
            if (2 * call + lies <= most)
            {
                seated.Client.Eyes.Click(panel.RaiseButton).Click(panel.HalfPotButton);
                Assert.Equal(call + Math.Floor((lies + call) / 2), panel.RaiseChipsPanel.Value);
                seated.Client.Eyes.Click(panel.FullPotButton);
                Assert.Equal(call + lies + call, panel.RaiseChipsPanel.Value);
                stages.Add(SeatedPlayer.Table.state);
                seated.Wait(1);
            }
            seated.Act(1);
        }
    }

    [Fact]
    public void A_connection_cut_in_the_middle_of_a_bet_leads_back_to_the_same_hand()
    {
        using var seated = new SeatedPlayer();
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        // Copied into an array, so that the later comparison is not made against a list that the
        // reconnect has refilled.
        int[] cards = [.. SeatedPlayer.Table.self_cards];
        var round = SeatedPlayer.Table.round_id;

        seated.Client.House.Do("drop");
        // The panel may still show the turn from before the cut, so its state alone proves
        // nothing; the logged line shows that the connection really came back.
        seated.Until(() => seated.Client.Lines.Contains("Reconnect successful!") && SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION
            && SeatedPlayer.IsAtTable, 14);
        seated.Wait(2);

        Assert.Equal(round, SeatedPlayer.Table.round_id);
        Assert.Equal(cards, SeatedPlayer.Table.self_cards);
        Assert.Equal([], TableTruth.Differences(SeatedPlayer.Window, SeatedPlayer.Table));
        // Chips and call are noted before the act, which changes them. Exactly the call must be
        // gone afterwards, and nothing if it was 0.
        var chips = SeatedPlayer.Table.self_chips;
        var call = SeatedPlayer.Panel.to_call;
        seated.Act(3);
        Assert.Equal(chips - call, SeatedPlayer.Table.self_chips);
        Assert.Equal(PlayerState.PLAYING, SeatedPlayer.Table.self_playerstate);
    }

    [Fact]
    public void Parts_of_the_pot_are_offered_where_they_can_be_bet()
    {
        using var seated = new SeatedPlayer();
        seated.Sit();
        seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
        seated.Wait(1);

        // Half of nothing is below the least raise of 4, so neither part is offered.
        Offers(pot: 0, call: 0, least: 4, half: null, whole: null);
        // Half of 81 is rounded down to 40, which just meets the least raise; in the next case 40
        // falls short of 41 and only the whole pot remains.
        Offers(pot: 81, call: 0, least: 40, half: 40, whole: 81);
        Offers(pot: 80, call: 0, least: 41, half: null, whole: 80);
        // The call counts twice, once to match and once as part of the pot: 10 + floor(25 / 2) =
        // 22 for half, 10 + 25 = 35 for the whole.
        Offers(pot: 15, call: 10, least: 20, half: 22, whole: 35);
        // Both 600 and 1200 lie above the highest raise, which is 500 in all these cases.
        Offers(pot: 1200, call: 0, least: 40, half: null, whole: null);

        void Offers(double pot, double call, double least, double? half, double? whole)
        {
            var controls = SeatedPlayer.Window.ControlPanel;
            // Closed first, so that the click on the raise button opens it afresh with the numbers
            // written below.
            controls.RaiseChipsPanel.Node.Active = false;
            (SeatedPlayer.Panel.pot_sum, SeatedPlayer.Panel.to_call) = (pot, call);
            (SeatedPlayer.Panel.raise_min, SeatedPlayer.Panel.raise_max) = (least, 500);
            seated.Client.Eyes.Click(controls.RaiseButton);
            Assert.Equal((half, whole), (Chosen(controls.HalfPotButton), Chosen(controls.FullPotButton)));
            seated.Wait(0.5);
        }

        double? Chosen(Button part)
        {
            if (!part.IsLive) return null;
            // Clicked twice to show that the button sets the amount and does not add to it: 40
            // must stay 40.
            seated.Client.Eyes.Click(part).Click(part);
            return SeatedPlayer.Panel.raise_value;
        }
    }
}
