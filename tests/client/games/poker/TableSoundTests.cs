/*
 * Counts the sounds that an Ear records from the mixer while a seated player answers questions,
 * once with the table in front and once behind another window. Each question must ring exactly one
 * bell, so both tests compare the count after waiting for a question and answer it before waiting
 * for the next.
 */
using core.models.players;
using core.models.poker;

namespace tests.client.games.poker;

public sealed class TableSoundTests
{
    [Fact]
    public void The_bell_rings_once_for_each_question_and_the_bets_are_heard_as_they_slide_into_the_pot()
    {
        using var seated = new SeatedPlayer();
        var ear = new Ear();
        Mixer.Main.Use(ear);
        seated.Sit();
        string? collected = null;
        for (var turn = 1; turn <= 40; turn++)
        {
            // Running out of chips may come in between. Buying in again must not ring, or the
            // count would run ahead of the turn.
            seated.Until(() => IsAsked() || SeatedPlayer.IsAskedForChips);
            if (SeatedPlayer.IsAskedForChips) seated.BringChips();
            seated.Until(IsAsked);
            Assert.Equal(turn, ear.Count("turn"));
            Assert.Equal("turn", ear.Heard[^1]);

            // The blinds of this hand lie in the pot since the flop.
            if (SeatedPlayer.Table.cards.Count >= 3 && SeatedPlayer.Table.round_id != collected)
            {
                Assert.Contains("chips", ear.Heard);
                collected = SeatedPlayer.Table.round_id;
            }
            // Before the flop, older chip sounds are dropped, so that those found after it belong
            // to this hand.
            if (SeatedPlayer.Table.cards.Count == 0) ear.Heard.RemoveAll(sound => sound == "chips");
            seated.Wait(2);
            // The question about showing cards is left to lapse by itself; other turns are checked
            // or called where possible.
            if (SeatedPlayer.Panel.state == ControlPanelState.ST_SHOW_Q) seated.Until(() => !IsAsked());
            else seated.Act(5);
        }
        // Without a hand that reached the flop, the check for chips would never have run.
        Assert.NotNull(collected);

        static bool IsAsked() => SeatedPlayer.Panel.state is ControlPanelState.ST_ACTION or ControlPanelState.ST_SHOW_Q;
    }

    [Fact]
    public void The_bell_rings_for_every_question_of_a_table_that_is_not_in_front_too()
    {
        using var seated = new SeatedPlayer();
        var ear = new Ear();
        Mixer.Main.Use(ear);
        seated.Sit();
        // With these two settings on, the questions about blinds and showing cards might be
        // answered without asking.
        Player.self.auto_post_blind = Player.self.auto_muck = false;
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        var (table, controls, asked) = (SeatedPlayer.Table, SeatedPlayer.Window.ControlPanel, new HashSet<ControlPanelState>());
        while (!asked.IsSupersetOf([ControlPanelState.ST_BLIND_Q, ControlPanelState.ST_ACTION, ControlPanelState.ST_SHOW_Q]))
        {
            // The count is taken before the next question, which must add exactly one.
            var rung = ear.Count("turn");
            seated.Until(() => table.controlpanel.answered_at == null && table.controlpanel.state is ControlPanelState.ST_ACTION
                or ControlPanelState.ST_BLIND_Q or ControlPanelState.ST_MISSED_BLIND_Q or ControlPanelState.ST_SHOW_Q);
            Assert.Equal(rung + 1, ear.Count("turn"));
            var (question, buttons) = (table.controlpanel.state, table.controlpanel.action_buttons);
            asked.Add(question);
            // Takes the second button if it is enabled, otherwise the third. The other questions
            // call the click handlers directly, as the table window is not in front for the
            // pointer.
            if (question == ControlPanelState.ST_ACTION) buttons[buttons[1].enabled ? 1 : 2].click(Requests.Api);
            else (question == ControlPanelState.ST_SHOW_Q ? controls.ShowButton : controls.PostBlindButton).Clicked.Invoke();
            seated.Until(() => table.controlpanel.answered_at == null, 20);
        }
    }
}
