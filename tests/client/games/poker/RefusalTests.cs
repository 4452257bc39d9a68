/*
 * Makes the house reject or ignore one named command and checks that the player can still go on:
 * bring chips again, sit in, act, or stay at the table. A mishap is set with House.Do just before
 * the step that it should hit, and an empty answer means that the house accepted it. TakeSeat
 * spoils the first buy-in or what follows it, and BringAgain goes through the error message to a
 * second one.
 */
using client.games.buyin;
using client.games.multitable;
using core.models.players;
using core.models.poker;
using core.state;
using house.games.poker;

namespace tests.client.games.poker;

/// <summary>The house refuses a step of sitting down or leaving, or says nothing to it.</summary>
public sealed class RefusalTests : IDisposable
{
    private readonly SeatedPlayer player = new();

    private static TexasHoldem Table => SeatedPlayer.Table;

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData("reject BUY_IN ERROR", "REJ")]
    [InlineData("ignore BUY_IN", "UNDONE")]
    public void Chips_that_were_refused_can_be_brought_again(string mishap, string told)
    {
        TakeSeat(mishap);
        BringAgain(told);
        player.Until(() => Table.self_playerstate != PlayerState.SAT_OUT, 5);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whom_the_house_has_not_dealt_in_comes_in_after_all(bool isSecondTry)
    {
        // In the first case the chips arrive and only SIT_IN goes unanswered. In the second the
        // buy-in is rejected first, and SIT_IN is lost after the repeated one. The limit leaves
        // room for a request to time out.
        TakeSeat(isSecondTry ? "reject BUY_IN ERROR" : "ignore SIT_IN");
        if (isSecondTry) BringAgain("REJ", "ignore SIT_IN");
        player.Until(() => Table.self_playerstate is PlayerState.WAITING_TO_PLAY or PlayerState.PLAYING, Requests.Timeout + 3);
    }

    [Fact]
    public void Whoever_loses_the_seat_before_sitting_in_is_asked_for_chips_at_the_next()
    {
        TakeSeat("ignore SIT_IN");
        // Chips on the table with SIT_IN unanswered are the state in question: the chair is taken,
        // but the player is not yet in play.
        player.Until(() => Table.self_chips > 0);
        var table = Table.iname!;
        // The chair is taken away inside the house, without a request from the client, which has
        // to learn of it from the table.
        player.Client.House.Ask(casino =>
        {
            ((PokerTable)casino.Games[table]).LeaveChair(casino.Accounts.Find("player")!);
            return true;
        });
        player.Until(() => WindowManager.Instance.HasPopup && !Table.self_sitting_here, 20);
        WindowManager.Instance.ClosePopup();
        player.Wait(1);
        player.Client.Eyes.Click("EmptySeatState");
        player.Until(() => SeatedPlayer.IsAskedForChips, 2);
    }

    [Fact]
    public void An_action_chosen_ahead_that_nobody_answers_gives_the_buttons_back()
    {
        player.Sit();
        // The condition also plays. It folds when an ordinary turn comes, so that a later hand
        // offers a choice in advance; it then chooses once and makes the house ignore the bet. It
        // ends when the turn has reached the player while the panel still shows the advance
        // choice.
        player.Until(() =>
        {
            var panel = Table.controlpanel;
            if (panel.state == ControlPanelState.ST_ACTION && player.Client.Eyes.TryFind("FoldButton") is { } fold) player.Client.Eyes.Click(fold);
            if (panel.state != ControlPanelState.ST_PRE_ACTION) return false;
            if (Table.acting_idx == Table.self_chair) return true;
            if (panel.pre_action_state != ControlPanelPreactionState.PRE_NONE) return false;
            Table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_CALL_ANY);
            Assert.Equal("", player.Client.House.Do("ignore BET"));
            return false;
        });
        player.Until(() => Table.controlpanel.state == ControlPanelState.ST_ACTION, Requests.Timeout + 3);
        Assert.Equal(Table.self_chair, Table.acting_idx);
    }

    /// <summary>
    /// Closing a game runs through several steps, and each row refuses another one. When QUIT_GAME
    /// is refused the chair has already been given up, so only the table stays open.
    /// </summary>
    [Theory]
    [InlineData("SIT_OUT", true)]
    [InlineData("LEAVE_CHAIR", true)]
    [InlineData("QUIT_GAME", false)]
    public void Who_may_not_leave_stays_and_is_told(string step, bool keepsSeat)
    {
        player.Sit();
        player.Until(() => Table.self_playerstate == PlayerState.WAITING_TO_PLAY || Table.controlpanel.state == ControlPanelState.ST_SITOUT, 5);
        player.Client.House.Do($"reject {step} ERROR");
        MultiTable.Instance.CloseGame(Table.iname!);
        player.Until(() => player.Client.Sees("alert", "QUIT_GAME_REJ"), 120);
        var table = Table;
        WindowManager.Instance.ClosePopup();

        // Waits twice the interval for asking again, so that a quit still pending would have been
        // repeated by now.
        player.Wait(StalledGames.AskAgainSeconds * 2);

        Assert.Contains(table, GameManager.open_games);
        Assert.True(MultiTable.Instance.IsValidGame(table.iname!));
        Assert.False(table.quit_requested);
        Assert.Equal(keepsSeat, table.self_sitting_here);
    }

    private void Press(Button button)
    {
        player.Until(() => button is { IsLive: true, IsUsable: true } && !WindowManager.Instance.LoadingPanel.Active, Requests.Timeout + 3);
        // The panel slides in first.
        player.Wait(1);
        player.Client.Eyes.Click(button);
    }

    /// <summary>
    /// The second mishap is set only when the dialog is open again, right before the chips are
    /// sent, so it strikes the second attempt.
    /// </summary>
    private void BringAgain(string told, string? mishap = null)
    {
        player.Until(() => player.Client.Sees("errors", told), 12);
        WindowManager.Instance.ClosePopup();
        player.Wait(1);
        // The table asks again by itself, unless it has been described anew meanwhile.
        if (!SeatedPlayer.IsAskedForChips) Press(SeatedPlayer.Window.ControlPanel.RebuyButton);
        player.Until(() => SeatedPlayer.IsAskedForChips, 2);
        if (mishap != null) Assert.Equal("", player.Client.House.Do(mishap));
        player.BringChips();
    }

    /// <summary>
    /// Clicks the button itself, because BringChips would wait for chips that a refused buy-in does
    /// not bring.
    /// </summary>
    private void TakeSeat(string mishap)
    {
        player.TakeSeat();
        Assert.Equal("", player.Client.House.Do(mishap));
        player.Client.Eyes.Click(((BuyInWindow)WindowManager.Instance.CurrentWindow!).SendButton);
    }
}
