/*
 * Cuts the connection around a single step at a machine and checks what the client makes of it
 * after coming back. Client.Interrupted runs the step together with a condition on the house,
 * which tells that the house has done its part; without a condition the step counts as never
 * having arrived. Reels and cards are fixed beforehand through player.Do, so chips and symbols can
 * be compared exactly. The client must show the result once, take no late key for another step,
 * and say when something was not done.
 */
using client.games.buyin;
using client.lobby.chooser;
using client.shop.gifts;
using core.models.casino;
using core.models.players;
using core.state;
using house.accounts;
using house.games;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino;

/// <summary>The house has done what a machine asked for, and its answer was lost with the connection.</summary>
public sealed class LostAnswerTests : IDisposable
{
    private const string PairOfJacks = "next cards 1e 27 3e 19 1c 02 05 07 09 0d";

    private readonly MachinePlayer player = new();

    private HeadlessGame Client => player.Client;

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_dealt_hand_lies_there_and_an_Enter_that_was_meant_for_the_deal_throws_nothing_away()
    {
        player.Sit(Jacks, 1000);
        player.Do(PairOfJacks);
        // The house has dealt once a round is open, but the client has not been told.
        Client.Interrupted(player.Enter, (_, _) => Machine.InRound, seconds: 0);
        Client.Until(() => PokerWindow.DealButton.IsUsable, 2, 0.03);
        // Pressed at the first moment the button can be used, when Enter would already mean the
        // draw. The state must stay at hold, with the five cards untouched.
        Client.Eyes.Press(Key.Enter);
        player.Pass(1);
        Assert.Equal((VideoPokerServerState.STATE_HOLD, false), (PokerModel.state, WindowManager.Instance.HasPopup));
        Assert.Equal([0x1e, 0x27, 0x3e, 0x19, 0x1c], PokerModel.cards);
        // The bet of 1 has been taken from 1000 once, although the answer was lost.
        Assert.Equal("999", PokerWindow.BalanceText.Text);

        PokerWindow.OnHoldClick(0);
        PokerWindow.OnHoldClick(2);
        Client.Eyes.Press(Key.Enter);
        Client.Until(() => PokerWindow.WinPopup.IsLive, 3);
        player.AssertSound();
    }

    [Theory]
    [InlineData(Garden, "reels b w b b k", 1120)]
    [InlineData(Jacks, PairOfJacks, 1000)]
    public void A_round_ends_before_the_player_s_eyes_and_is_paid_once(string manager, string luck, double chips)
    {
        player.Sit(manager, 1000);
        // The first spin leaves other symbols on the reels before the one that is interrupted.
        if (manager == Garden)
        {
            player.Do("reels a b c d e");
            player.Enter();
            player.Pass(6);
        }
        player.Do(luck);
        // Here the second Enter ends the round, so the deal and the two holds must have gone
        // through before the connection is cut.
        if (manager == Jacks)
        {
            player.Enter();
            Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD);
            PokerWindow.OnHoldClick(0);
            PokerWindow.OnHoldClick(2);
        }
        // Noted before the step: a higher number tells that the house has gone on, whichever
        // machine it is.
        var stage = Client.House.Ask(_ => Machine.Audience.Sequence);
        Client.Interrupted(player.Enter, (_, _) => Machine.Audience.Sequence > stage);
        Client.Until(() => (manager == Garden ? SlotWindow.WinPopup : PokerWindow.WinPopup).IsLive, 2);
        player.Pass(1.5);
        // Client and house must agree on one payment. For the pair that is 1000 less the bet of 1,
        // plus a win of 1.
        Assert.Equal((chips, chips), (GameManager.open_games.Single().self_chips, player.HouseChips));
        Assert.NotNull(Client.Eyes.TryFind(chips.WholeChips()));
        Assert.False(WindowManager.Instance.HasPopup);
        Assert.False(HeadlessGame.TellsOfChipsMeanwhile);
        player.AssertSound();
    }

    [Fact]
    public void A_win_meanwhile_does_not_hide_that_chips_for_a_friend_never_left()
    {
        player.Sit(Garden, 1000);
        Client.Open("Wren", "Player1");
        // Makes the two friends directly in the house: Wren asks and the player accepts. The id is
        // what the window for sending chips needs.
        var friend = Client.House.Ask(casino =>
        {
            var (wren, me) = (casino.Accounts.Find("Wren")!, casino.Accounts.Find("player")!);
            casino.People.Friendships.Ask(wren, me);
            casino.People.Friendships.Accept(me, wren);
            return wren.Id;
        });
        SendChipsWindow.SendChipsTo(friend, "Wren");
        player.Pass(1);
        player.Do("ignore GIVE_FRIEND_MONEY");
        Client.Eyes.Click(((SendChipsWindow)WindowManager.Instance.CurrentWindow!).SendButton);
        player.Pass(0.5);
        WindowManager.Instance.Back();
        player.Pass(1);
        // The win changes the player's chips while the gift is still unanswered, and may not be
        // taken for a sign that the gift went through.
        player.Do("reels b w b b k");
        player.Enter();
        Client.Until(() => SlotWindow.WinPopup.IsLive, 6);
        Client.Until(() => WindowManager.Instance.HasPopup, 15);
        Assert.True(Client.Sees("errors", "UNDONE"));
    }

    [Fact]
    public void The_reels_show_no_win_of_the_spin_before()
    {
        player.Sit(Garden, 1000);
        player.Do("reels b w b b k");
        player.Enter();
        // The first spin must really have won, or the empty win text at the end would say nothing
        // about old wins.
        Client.Until(() => SlotModel.win_lines.Count > 0);
        player.Pass(4);
        player.Do("reels a b c d e");
        Client.Interrupted(player.Enter, (_, _) => Machine.InRound);
        player.Pass(1);
        Assert.Equal(("abcde", ""), (string.Concat(SlotModel.symbols[1]), SlotWindow.controls.WinText.Text));
    }

    [Fact]
    public void A_spin_that_never_reached_the_house_leaves_the_chosen_bet()
    {
        player.Sit(Garden, 1000);
        // Moves lines and bet away from what the machine opened with, so that a reset after the
        // lost spin would be noticed.
        Client.Eyes.Click(SlotWindow.controls.LinesMinusButton).Wait(0.5f).Click(SlotWindow.controls.BetPlusButton);
        var chosen = (SlotModel.selected_line, SlotModel.selected_bet);
        Client.Interrupted(player.Enter);
        Assert.True(Client.Sees("errors", "UNDONE"));
        Assert.Equal(chosen, (SlotModel.selected_line, SlotModel.selected_bet));
    }

    [Fact]
    public void A_machine_that_was_opened_asks_for_its_chips()
    {
        Client.Interrupted(() => GameEntry.Enter(Garden), (casino, _) => casino.Games.Values.OfType<Machine>().Any());
        player.Bring(1000);
        Assert.Equal(WindowID.SlotGame, Current);
        // The machine is opened once, though its first answer never came.
        Assert.Single(GameManager.open_games);
    }

    [Fact]
    public void Whoever_got_other_chips_while_the_answer_was_lost_plays_with_those_brought_there()
    {
        GameEntry.Enter(Garden);
        Client.Until(() => Current == WindowID.BuyIn);
        Client.Interrupted(((BuyInWindow)WindowManager.Instance.CurrentWindow!).BuyIn, (casino, me) =>
        {
            // The condition is asked again until it holds. It returns before giving anything while
            // the machine has no chips, so the 100,000 are given once, right after the buy-in; the
            // player's balance alone then no longer shows whether the buy-in was done.
            if (!casino.Games.Values.OfType<Machine>().Any(machine => machine.Chips > 0)) return false;
            casino.Ledger.Give(me, 100_000, Reason.Operator);
            return true;
        });
        Client.Until(() => GameManager.open_games.Single().self_playerstate == PlayerState.PLAYING, 10);
        Assert.False(WindowManager.Instance.HasPopup);
    }

    /// <summary>
    /// Looked up in the house at each use, so conditions see its present state. Single throws
    /// unless there is exactly one machine, so a game must have been entered first.
    /// </summary>
    private Machine Machine => Client.House.Ask(casino => casino.Games.Values.OfType<Machine>().Single());
}
