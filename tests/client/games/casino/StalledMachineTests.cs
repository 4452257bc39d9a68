using client.games.multitable;
using client.lobby.chooser;
using core.api;
using core.models.casino;
using core.models.players;
using core.state;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino;

public sealed class StalledMachineTests : IDisposable
{
    private readonly MachinePlayer player = new();

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_machine_that_never_opens_is_let_go_and_can_be_started_again()
    {
        player.Sit(Jacks);
        player.Do("reject GET_PARAMS ERROR");
        GameEntry.Enter(Garden);
        player.Client.Until(() => GameManager.open_games.Count == 2);
        player.Client.House.Do("fickle 100");

        player.Client.Until(() => player.Client.Sees("errors", "REQUEST_PROCESS_ERROR"), StalledGames.GiveUpSeconds + 2);

        player.Client.House.Do("fickle 0");
        Assert.Single(GameManager.open_games);
        WindowManager.Instance.ClosePopup();
        player.Sit(Garden);
        player.AssertSound();
    }

    [Fact]
    public void A_machine_that_has_not_told_its_bets_is_asked_for_them_until_it_can_be_played()
    {
        player.Do("ignore GET_PARAMS");
        GameEntry.Enter(Garden);
        player.Client.Until(() => GameManager.open_games.Count == 1);
        Requests.Send(MethodName.AttachView, [], GameManager.open_games[0].iname);
        player.Client.Until(() => Current == WindowID.BuyIn);
        player.Bring(1000);
        player.Client.Until(() => SlotWindow.controls.SpinButton.IsUsable, 3);
        player.AssertSound();
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void A_machine_whose_bets_were_lost_with_the_connection_tells_them_before_it_asks_for_chips(string manager)
    {
        player.Do("ignore GET_PARAMS");
        GameEntry.Enter(manager);
        player.Client.Until(() => GameManager.open_games.Count == 1);
        player.Cut();
        player.Client.Until(() => Current == WindowID.BuyIn);
        Assert.False(GameManager.open_games[0] is Slot { SmallestBet: 0 } or VideoPoker { SmallestBet: 0 });
    }

    [Fact]
    public void Chips_brought_after_a_cut_during_the_question_have_arrived()
    {
        GameEntry.Enter(Garden);
        player.Client.Until(() => Current == WindowID.BuyIn);
        player.Cut();
        player.Bring(1000);
        player.Pass(Requests.Timeout + 1);
        Assert.False(WindowManager.Instance.HasPopup);
        Assert.Equal((1000, 1000), (SlotModel.self_chips, player.HouseChips));
        Assert.DoesNotContain(player.Client.Lines, line => line.Contains("was lost"));
    }

    [Theory]
    [InlineData(Garden)]
    [InlineData(Jacks)]
    public void Whoever_was_not_let_in_with_the_chips_and_brings_no_more_plays_with_those(string manager)
    {
        GameEntry.Enter(manager);
        player.Client.Until(() => Current == WindowID.BuyIn);
        player.Do("reject SIT_IN ERROR");
        player.Bring(1000);
        // The game asks for it once more by itself.
        player.Do("reject SIT_IN ERROR");
        player.Client.Until(() => Current == WindowID.BuyIn, Requests.Timeout + 2);

        WindowManager.Instance.Back();
        player.Pass(1);

        Assert.Equal((GameEntry.WindowOf(manager), 1000), (Current, player.HouseChips));
        player.Enter();
        player.Client.Until(() => manager == Garden ? SlotWindow.IsSpinning : PokerModel.state == VideoPokerServerState.STATE_HOLD, 4);
    }

    [Fact]
    public void A_refused_deal_is_told_and_the_next_one_goes_through()
    {
        player.Sit(Jacks);
        player.Do("reject SET_ROUND_BET_IDX BALANCE");
        player.Enter();
        Assert.True(player.Client.Sees("errors", "REJ_BALANCE"));
        WindowManager.Instance.ClosePopup();
        player.Pass(1);

        player.Enter();
        player.Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD, 5);
        player.AssertSound();
    }

    [Theory]
    [InlineData("reject SLOT_SPIN ERROR", "REJ", 2)]
    [InlineData("ignore SLOT_SPIN", "UNDONE", 12)]
    public void A_spin_that_comes_to_nothing_costs_nothing(string mishap, string told, double seconds)
    {
        player.Sit(Garden);
        player.Do(mishap);
        player.Enter();
        player.Client.Until(() => player.Client.Sees("errors", told), seconds);
        player.Pass(1.5);
        Assert.Equal("10,000", SlotWindow.controls.BalanceText.Text);
        Assert.True(SlotWindow.controls.SpinButton.IsUsable);
    }

    [Fact]
    public void A_refused_leaving_is_told_and_the_machine_stays_until_the_next_try()
    {
        player.Sit(Jacks);
        player.Do("reject LEAVE_CHAIR ERROR");
        var machine = PokerModel;
        MultiTable.Instance.CloseAll();
        player.Client.Until(() => player.Client.Sees("alert", "QUIT_GAME_REJ"), 2);
        WindowManager.Instance.ClosePopup();
        player.Pass(StalledGames.AskAgainSeconds + 2);
        Assert.Equal((machine, PlayerState.PLAYING), (GameManager.open_games.Single(), machine.self_playerstate));

        MultiTable.Instance.CloseAll();
        player.Client.Until(() => GameManager.open_games.Count == 0, 2);

        Assert.Equal(0, player.HouseChips);
        player.AssertSound();
    }

    [Theory]
    [InlineData(Garden, 0)]
    [InlineData(Jacks, 5)]
    public void Whoever_leaves_as_the_connection_breaks_has_the_chips_back_soon_after_it_returns(string manager, double won)
    {
        var balance = Player.self.balance;
        player.Sit(manager);
        if (manager == Jacks)
        {
            // None of them is held, so the flush behind them is drawn.
            player.Do("next cards 1e 27 3e 19 1c 02 05 07 09 0d");
            player.Enter();
            player.Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD);
        }
        player.Client.Interrupted(MultiTable.Instance.CloseAll);
        player.Client.Until(() => GameManager.open_games.Count == 0, 2);
        Assert.Equal((balance + won, 0), (Player.self.balance, player.HouseChips));
        player.AssertSound();
    }

    [Fact]
    public void Whoever_brings_no_more_chips_after_all_as_the_connection_breaks_plays_on_without_a_word()
    {
        player.Sit(Garden);
        player.Client.Eyes.Click(SlotWindow.controls.AddChipsButton);
        player.Client.Until(() => Current == WindowID.BuyIn);
        player.Client.Interrupted(WindowManager.Instance.Back, seconds: 3);
        Assert.Equal((WindowID.SlotGame, false), (Current, WindowManager.Instance.HasPopup));
        Assert.True(SlotWindow.controls.SpinButton.IsUsable);
    }

    [Fact]
    public void A_hand_waits_for_whoever_is_away_as_long_as_the_house_keeps_the_place()
    {
        player.Sit(Jacks);
        player.Enter();
        player.Client.Minimise(true);
        player.Client.Proxy.Refuses = true;
        player.Client.Proxy.Cut();
        player.Pass(55);
        player.Client.Proxy.Refuses = false;
        player.Client.Minimise(false);
        player.Client.Until(() => PokerModel.state == VideoPokerServerState.STATE_HOLD && PokerWindow.DealButton.IsUsable, 10);
        Assert.Equal((WindowID.VideoPokerGame, false), (Current, WindowManager.Instance.HasPopup));
    }

    [Fact]
    public void Nothing_is_known_of_a_game_once_its_player_has_logged_out()
    {
        player.Sit(Jacks);
        LoginController.Instance.Logout();
        player.Client.Until(() => Current == WindowID.Login);
        Assert.DoesNotContain(GameManager.open_games, game => game.is_known);
    }
}
