/*
 * Plays poker, machines and roulette against a house with one or more foreign habits, to show that
 * the client relies on none of them. Each test gives the habits to a seated, machine or roulette
 * player and then acts mostly through the client's eyes. Tests of a lost connection follow one
 * order: answers are lost, the player acts, the wire is cut, answers are let through again, and
 * the client comes back. Most waits use the short limit Soon, so that a client which gets on only
 * after a timeout fails.
 */
using client.games.multitable;
using client.games.poker.chat;
using client.lobby.chooser;
using client.lobby.tables;
using core.models.players;
using core.state;
using tests.client.games.casino;
using tests.client.games.casino.roulette;
using tests.client.games.poker;
using tests.client.harness.elsewhere;
using tests.client.harness.elsewhere.habits;

namespace tests.client.games;

/// <summary>Another casino's habits keep nobody from playing, and make nobody wait.</summary>
public class SecondCasinoTests
{
    // A lost answer is waited for ten seconds.
    private const double Soon = 3;

    /// <summary>
    /// The names of the habits, one test case for each; With turns a name back into a casino. A
    /// habit added to SecondCasino.Habits is tested without a change here.
    /// </summary>
    public static TheoryData<string> Habits => [.. SecondCasino.Habits.Select(habit => habit.Name)];

    [Theory]
    [InlineData(typeof(RangeBeforeChair))]
    [InlineData(typeof(TopUpAsFirstChips))]
    [InlineData(typeof(ChairFirst))]
    public void A_machine_asks_for_chips_takes_more_and_is_left(Type habit)
    {
        using var player = new MachinePlayer(seed: 1, casino: new(habit));
        foreach (var manager in (string[])[MachinePlayer.Garden, MachinePlayer.Jacks])
        {
            player.Sit(manager, 2000);
            player.Client.Eyes.Click(Localized.Get("slot", "ADD_CHIPS"));
            player.Bring(1000);
            // The 2000 brought at first and 1000 more make the "3,000" that must come into sight.
            player.Client.Until(() => player.Client.Eyes.TryFind("3,000") != null, Soon);
            AssertNobodyWaits(player.Client);
            player.Quit();
        }
        player.AssertSound();
    }

    [Theory]
    [InlineData(typeof(RangeBeforeChair))]
    [InlineData(typeof(WaitingNewcomer))]
    [InlineData(typeof(AllBets))]
    [InlineData(typeof(OthersBets))]
    public void Roulette_is_played(Type habit)
    {
        using var player = new RoulettePlayer(seed: 1, casino: new(habit));
        player.Sit();
        player.Game.Until(() => RoulettePlayer.Table.self_playerstate == PlayerState.PLAYING);
        // A newcomer comes in with a new round, and then the cloth comes into sight once more.
        player.AwaitBets();
        player.Tap("Ered", "Eblack");
        AssertNobodyWaits(player.Game);
        Assert.Equal("Eblack=10 Ered=10", player.Bets);
        player.Click("Eraser");
        player.Tap("Ered");
        AssertNobodyWaits(player.Game);
        // The second tap on Ered, with the eraser, has taken its bet back. One bet of 10 is left
        // on the cloth, so the balance is 1000 less 10.
        Assert.Equal((player.Bets, 990), ("Eblack=10", RoulettePlayer.Board.balance));
    }

    [Fact]
    public void Who_comes_to_roulette_in_the_middle_of_a_round_looks_on_until_the_next()
    {
        using var player = new RoulettePlayer(seed: 1, casino: new(typeof(WaitingNewcomer)));
        player.Sit();
        player.Game.Until(() => !WindowManager.Instance.LoadingPanel.Active, Soon);
        // The way in is open, but the bets of the running round are closed to the newcomer. The
        // next wait has no short limit, because that round must first run out.
        player.Game.Until(() => player.Game.Sees("roulette", "NO_MORE_BETS"), 2 * Soon);

        player.Game.Until(() => RoulettePlayer.Table.self_playerstate == PlayerState.PLAYING);
        player.Game.Until(() => !player.Game.Sees("roulette", "NO_MORE_BETS"), Soon);
    }

    [Theory]
    [MemberData(nameof(Habits))]
    public void After_a_lost_connection_the_player_goes_on(string habit)
    {
        using var seated = new SeatedPlayer(seed: 1, casino: SecondCasino.With(habit));
        // Clears what was on the screen before, so that a popup found at the end has come since.
        WindowManager.Instance.HideMessages();
        seated.Sit();
        seated.Client.Wire!.Cut();
        seated.Client.ComeBack();
        seated.Until(() => !GameManager.is_outdated, Soon);
        Assert.True(SeatedPlayer.IsAtTable);
        Assert.False(WindowManager.Instance.HasPopup, string.Join('\n', seated.Complaints));
    }

    [Fact]
    public void Whoever_wants_to_sit_out_does_though_no_table_tells_it_after_a_lost_connection()
    {
        using var player = new SeatedPlayer(seed: 1, casino: new(typeof(NothingRepeated)));
        player.Sit();
        player.Until(() => SeatedPlayer.Table.self_playerstate == PlayerState.PLAYING);
        player.Client.Wire!.LosesAnswers = true;
        player.Client.Eyes.Click("SitoutNextHandToggle");
        player.Wait(0.5);
        player.Client.Wire.Cut();
        // Must come before ComeBack, or the answers needed for coming back would be lost too.
        player.Client.Wire.LosesAnswers = false;
        player.Client.ComeBack();
        player.Until(() => SeatedPlayer.Table.controlpanel.sitout_next_hand, Soon);
        Assert.False(WindowManager.Instance.HasPopup);
    }

    [Fact]
    public void Whoever_wants_any_seat_plays_there_though_no_table_tells_of_the_chips_again()
    {
        using var player = new SeatedPlayer(seed: 1, casino: new(typeof(NothingRepeated)));
        GameEntry.Enter("tpoker_holdem_nl_jp");
        player.Until(() => PokerLobbyWindow.Instance.Games.Count > 0);
        PokerLobbyWindow.Instance.ChooseRandom();
        // The loss begins as soon as the second table is open, which is after the join and before
        // the client has heard about its seat and chips.
        WindowManager.Instance.WaitFor(() => GameManager.open_games.Count == 2, () => player.Client.Wire!.LosesAnswers = true);
        player.Wait(0.5);
        // Proves that the action above has run; without it the cut would come at a harmless moment
        // and the test would show nothing.
        Assert.True(player.Client.Wire!.LosesAnswers);
        player.Client.Wire.Cut();
        player.Client.Wire.LosesAnswers = false;
        player.Client.ComeBack();
        // The table just joined is the second in the list, after the one that SeatedPlayer opened.
        // The long limit leaves time for a hand to end before the newcomer is dealt in.
        player.Until(() => GameManager.open_games[1].self_playerstate is PlayerState.PLAYING, 60);
    }

    [Fact]
    public void A_line_that_may_have_been_said_comes_back_with_a_word()
    {
        using var player = new SeatedPlayer(seed: 1, casino: new());
        player.Sit();
        TableChatWindow.ShowTableChat(SeatedPlayer.Table);
        player.Client.Eyes.Wait(1).Type("Good evening");
        player.Client.Wire!.LosesAnswers = true;
        player.Client.Eyes.Press(Key.Enter);
        player.Wait(0.5);
        player.Client.Wire.Cut();
        player.Client.Wire.LosesAnswers = false;
        player.Client.ComeBack();
        player.Until(() => player.Client.Sees("errors", "UNCERTAIN"), Soon);
        Assert.False(WindowManager.Instance.HasPopup);
        // The client cannot know whether the line was said, so it neither drops it nor sends it
        // again: the text is back in the input for the player to decide.
        Assert.Equal("Good evening", ((TableChatWindow)WindowManager.Instance.CurrentWindow!).ChatInput.Text);
    }

    [Theory]
    [InlineData(MachinePlayer.Garden)]
    [InlineData(MachinePlayer.Jacks)]
    [InlineData(GameManager.ROULETTE)]
    public void A_game_is_left_though_the_answer_to_a_step_is_lost(string manager)
    {
        using var player = new MachinePlayer(seed: 1, casino: new(typeof(ChairFirst)));
        GameEntry.Enter(manager);
        if (manager == GameManager.ROULETTE) player.Client.Eyes.Click("Stake10");
        player.Client.Until(() => MachinePlayer.Current == WindowID.BuyIn);
        player.Client.Eyes.Wait(1).Press(Key.Enter);
        // The list pattern matches only when exactly one game is open and its player is playing.
        player.Client.Until(() => GameManager.open_games is [{ self_playerstate: PlayerState.PLAYING }] && MultiTable.Instance.EntryCount == 1);
        player.Do("ignore LEAVE_CHAIR");
        MultiTable.Instance.CloseAll();
        // A popup ends the wait as well, so that an error fails in the next line and not by
        // running out of time. The limit allows for one repeated request.
        player.Client.Until(() => GameManager.open_games.Count == 0 || WindowManager.Instance.HasPopup, StalledGames.AskAgainSeconds + 2);
        Assert.False(WindowManager.Instance.HasPopup);
        Assert.Equal(0, player.HouseChips);
    }

    [Fact]
    public void A_machine_that_was_given_up_with_chips_in_it_opens_again()
    {
        using var player = new MachinePlayer(seed: 1, casino: new(typeof(ChairFirst), typeof(TableAnswers)));
        player.Sit(MachinePlayer.Garden, 2000);
        MultiTable.Instance.CloseAll();
        // The condition has a side effect: each time it is checked, the next request to leave is
        // ignored too, so that the client can only give up.
        player.Client.Until(() =>
        {
            player.Do("ignore LEAVE_CHAIR");
            return GameManager.open_games.Count == 0;
        }, StalledGames.GiveUpSeconds + 2);
        Assert.Equal(2000, player.HouseChips);

        GameEntry.Enter(MachinePlayer.Garden);
        // The chips are still in the machine, so it must open directly and not ask for a buy-in.
        player.Client.Until(() => MachinePlayer.Current == WindowID.SlotGame, Soon);
    }

    /// <summary>
    /// An event left in the queue means that the client still waits for something before it goes
    /// on.
    /// </summary>
    private static void AssertNobodyWaits(HeadlessGame game) => game.Until(() => game.Api.event_fifo_length == 0, Soon);
}
