/*
 * Delays the traffic between client and house by seconds and checks what a waiting player sees and
 * can do meanwhile. The tests usually get to the interesting point at normal speed, set the lag on
 * the wire, and then click, press or change windows before the answer can arrive. They look at the
 * waiting sign, the play buttons and the chips to show that impatience neither repeats a request
 * nor leaves the client stuck.
 */
using client.games.buyin;
using client.lobby.chooser;
using core.models.casino;
using core.state;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino;

/// <summary>The house takes its time to answer, and whoever waits goes on clicking.</summary>
public sealed class SlowHouseTests : IDisposable
{
    private readonly MachinePlayer player = new(seed: 3);

    private HeadlessGame Client => player.Client;

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void Chips_are_brought_once_however_often_the_player_asks_before_they_can_be_played(string manager)
    {
        player.Sit(manager, 1000);
        Button add = manager == Garden ? SlotWindow.controls.AddChipsButton : PokerWindow.AddChipsButton;
        // A function and not a value, because the state has to be read afresh on each turn of the
        // loop below.
        Func<bool> mayPlay = manager == Garden
            ? () => SlotModel.view_state == SlotClientState.VIEW_STATE_BET
            : () => PokerModel.view_state == VideoPokerClientState.VIEW_STATE_BET;
        // Set only after sitting down, so that just the added chips are slow.
        Client.Wire!.Lag = TimeSpan.FromSeconds(4);
        Client.Eyes.Click(add);
        Client.Until(() => Current == WindowID.BuyIn);
        player.Pass(1);
        ((BuyInWindow)WindowManager.Instance.CurrentWindow!).InputEdited("500");
        Client.Eyes.Press(Key.Enter);

        Client.Until(() => Current != WindowID.BuyIn);
        // The player clicks once a second until the machine can be played again. None of these
        // clicks may open a second question, and the limit of 12 turns an endless wait into a
        // failure.
        for (var tries = 0; !mayPlay(); tries++)
        {
            Assert.True(tries < 12, "The machine never comes back");
            Client.Eyes.Click(add);
            player.Pass(1);
            Assert.NotEqual(WindowID.BuyIn, Current);
        }

        player.Pass(1);
        // 1,000 from the start and 500 added once. A repeated request would show as 2,000 or more
        // at the house.
        Assert.Equal((1500, false), (player.HouseChips, WindowManager.Instance.LoadingPanel.Active));
        player.AssertSound();
    }

    [Fact]
    public void Chips_that_never_reach_their_machine_keep_the_play_key_from_nothing()
    {
        player.Sit(Garden, 1000);
        Client.Wire!.Lag = TimeSpan.FromSeconds(2);
        Client.Eyes.Click(SlotWindow.controls.AddChipsButton);
        Client.Until(() => Current == WindowID.BuyIn);
        player.Pass(1);
        Client.Eyes.Press(Key.Enter);
        Client.Until(() => Current != WindowID.BuyIn);
        player.Pass(1);
        // The machine disappears from the client while its chips are still on the way, so their
        // arrival can no longer release the button.
        GameManager.deleteGameByIname(SlotModel.iname!);
        Client.Pass(0.1);
        // MachinePlayer.Enter waits for as long as this is false, so a button left in that state
        // would hold up the play key for good.
        Assert.True(SlotWindow.controls.SpinButton.IsKnown);
    }

    [Fact]
    public void The_first_chips_for_roulette_are_waited_for_under_the_sign_until_they_are_there()
    {
        GameEntry.Enter(GameManager.ROULETTE);
        Client.Eyes.Click("Stake10");
        Client.Until(() => Current == WindowID.BuyIn);
        player.Pass(1);
        // The lag starts when the question is already open, so only the chips are late and the
        // table's window appears before them.
        Client.Wire!.Lag = TimeSpan.FromSeconds(2);
        Client.Eyes.Press(Key.Enter);
        Client.Until(() => Current == WindowID.RouletteGame);
        player.Pass(0.3);
        // Checked in each tenth of a second until the chips are there, so a sign that goes out too
        // early is caught.
        for (; GameManager.open_games.Single().self_chips == 0; player.Pass(0.1)) Assert.True(WindowManager.Instance.LoadingPanel.Active);
        Client.Until(() => !WindowManager.Instance.LoadingPanel.Active, 5);
    }

    [Fact]
    public void Whoever_comes_back_to_a_spin_before_its_answer_sees_no_win_of_the_one_before()
    {
        player.Sit(Garden);
        player.Do("reels b w b b k");
        player.Enter();
        Client.Until(() => SlotModel.win_lines.Count > 0);
        // Time for the first win to be told before the next spin begins.
        player.Pass(4);
        Client.Wire!.Lag = TimeSpan.FromSeconds(4);
        player.Enter();
        // The player leaves and returns within about a second, well inside the lag of 4 s, so the
        // second spin is still unanswered. The window must then show neither turning reels nor the
        // earlier win.
        WindowManager.Instance.ShowWindow(WindowID.GameChooser);
        player.Pass(0.5);
        GameEntry.Enter(Garden);
        player.Pass(0.5);
        Assert.Equal((WindowID.SlotGame, false, ""), (Current, SlotWindow.IsSpinning, SlotWindow.controls.WinText.Text));
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(GameManager.ROULETTE)]
    public void Whoever_has_chosen_a_game_sees_the_waiting_sign_until_it_asks_for_chips_or_goes_elsewhere(string manager)
    {
        Client.Wire!.Lag = TimeSpan.FromSeconds(3);
        Choose();
        // After 2 of the 3 seconds of lag the answer is still out, so the sign must be up.
        player.Pass(2);
        Assert.True(WindowManager.Instance.LoadingPanel.Active);

        // Going elsewhere takes the sign away at once, though the request stays open. The question
        // for chips still comes when the house answers, and the sign must not return with it.
        WindowManager.Instance.ShowWindow(WindowID.Settings);
        player.Pass(0.1);
        Assert.False(WindowManager.Instance.LoadingPanel.Active);
        Client.Until(() => Current == WindowID.BuyIn);
        player.Pass(2);
        Assert.False(WindowManager.Instance.LoadingPanel.Active);

        void Choose()
        {
            GameEntry.Enter(manager);
            if (manager == GameManager.ROULETTE) Client.Eyes.Click("Stake10");
        }
    }
}
