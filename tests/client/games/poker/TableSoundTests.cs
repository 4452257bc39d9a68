using core.models.poker;

namespace tests.client.games.poker;

public sealed class TableSoundTests
{
    [Fact]
    public void The_bell_rings_once_for_each_own_turn_and_the_bets_are_heard_as_they_slide_into_the_pot()
    {
        using var seated = new SeatedPlayer();
        var ear = new Ear();
        Mixer.Main.Use(ear);
        seated.Sit();
        string? collected = null;
        for (var turn = 1; turn <= 40; turn++)
        {
            seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION || SeatedPlayer.IsAskedForChips);
            if (SeatedPlayer.IsAskedForChips) seated.BringChips();
            seated.Until(() => SeatedPlayer.Panel.state == ControlPanelState.ST_ACTION);
            Assert.Equal(turn, ear.Count("turn"));
            Assert.Equal("turn", ear.Heard[^1]);

            // The blinds of this hand lie in the pot since the flop.
            if (SeatedPlayer.Table.cards.Count >= 3 && SeatedPlayer.Table.round_id != collected)
            {
                Assert.Contains("chips", ear.Heard);
                collected = SeatedPlayer.Table.round_id;
            }
            if (SeatedPlayer.Table.cards.Count == 0) ear.Heard.RemoveAll(sound => sound == "chips");
            seated.Wait(2);
            seated.Act(5);
        }
        Assert.NotNull(collected);
    }
}
