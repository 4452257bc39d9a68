/*
 * Cuts the connection at an awkward point, waits until the client is back and presses at a chosen
 * moment after that. Each test checks that the press has its effect exactly once: chips brought, a
 * round played or a bet laid. Return does the cut and the wait, and Press repeats the action if
 * the first one fell under the waiting sign. The tests run through several moments with one
 * player, so each pass restores or newly reads the values it compares with.
 */
using client.games.buyin;
using client.games.casino.roulette;
using client.games.multitable;
using client.lobby.chooser;
using core.models.casino;
using core.models.players;
using core.state;
using house;
using house.games;
using house.games.roulette;
using static tests.client.games.casino.MachinePlayer;

namespace tests.client.games.casino;

/// <summary>
/// The player goes on pressing in every tenth of the first second in which a lost connection is back. Under the waiting sign nothing counts.
/// </summary>
public sealed class ReturnTests : IDisposable
{
    /// <summary>
    /// Seconds between the return of the connection and the press, closest together in the first
    /// half second.
    /// </summary>
    private static readonly double[] moments = [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.7, 1];

    private readonly MachinePlayer player = new(seed: 5);

    private HeadlessGame Client => player.Client;

    public void Dispose() => player.Dispose();

    [Theory]
    [InlineData(Garden, 0.05)]
    [InlineData(Garden, 0.5)]
    [InlineData(Jacks, 0.2)]
    [InlineData(GameManager.ROULETTE, 0.05)]
    [InlineData(GameManager.ROULETTE, 0.5)]
    public void Chips_that_are_chosen_then_are_brought_once(string manager, double lag)
    {
        var balance = Player.self.balance;
        foreach (var moment in moments)
        {
            GameEntry.Enter(manager);
            // Roulette asks for a stake before it asks for chips; the machines go straight to the
            // question.
            if (manager == GameManager.ROULETTE) Client.Eyes.Click("Stake10");
            Client.Until(() => Current == WindowID.BuyIn);
            ((BuyInWindow)WindowManager.Instance.CurrentWindow!).InputEdited("1000");
            // The amount has been typed but not sent when the connection breaks, so the dialog has
            // to survive the return with its 1,000.
            Return(lag, moment);
            Press(() => Client.Eyes.Press(Key.Enter));
            player.Pass(6);
            var game = GameManager.open_games.Single();
            // The moment stands on both sides only so that a failure names it. A press that
            // counted twice would show in the chips or in the balance.
            Assert.Equal((moment, false, false, 1000, balance - 1000),
                (moment, Current == WindowID.BuyIn, WindowManager.Instance.HasPopup || WindowManager.Instance.LoadingPanel.Active, game.self_chips, Player.self.balance));
            // The lag is taken away before closing, and the full balance awaited, so that the next
            // moment starts from the same amount.
            Client.Wire!.Lag = default;
            MultiTable.Instance.CloseAll();
            Client.Until(() => GameManager.open_games.Count == 0 && Player.self.balance == balance, 30);
        }
        player.AssertSound();
    }

    [Theory]
    [InlineData(Garden, 0.05)]
    [InlineData(Garden, 0.5)]
    [InlineData(Jacks, 0.2)]
    public void A_round_that_is_begun_then_is_seen(string manager, double lag)
    {
        player.Sit(manager);
        foreach (var moment in moments)
        {
            Client.Until(() => Client.Eyes.TryFind("MenuButton") != null && IsReady());
            player.Pass(1);
            Return(lag, moment);
            // Read after the return and before the press, so the difference at the end counts only
            // what the press set off.
            var rounds = Rounds();
            Press(player.Enter);
            Client.Until(() => manager == Garden ? SlotWindow.IsSpinning : PokerModel.state == VideoPokerServerState.STATE_HOLD, 4, awaited: $"a round at {moment}");
            Client.Wire!.Lag = default;
            // Holding a card and drawing ends the hand; without that the machine would not become
            // ready for the next moment.
            if (manager == Jacks) PokerWindow.OnHoldClick(0);
            if (manager == Jacks) player.Enter();
            Client.Until(IsReady, 9, awaited: $"the end of the round at {moment}");
            Assert.Equal(rounds + 1, Rounds());
        }
        player.AssertSound();

        bool IsReady() => manager == Garden ? SlotWindow.controls.SpinButton.IsUsable
            : PokerModel.state == VideoPokerServerState.STATE_BET && PokerWindow.DealButton.IsUsable;

        long Rounds() => Client.House.Ask(casino => casino.Games.Values.OfType<Machine>().Single().RoundId);
    }

    [Fact]
    public void A_tap_on_the_cloth_is_laid_then_and_the_player_s_view_stays()
    {
        GameEntry.Enter(GameManager.ROULETTE);
        Client.Eyes.Click("Stake10");
        Client.Until(() => Current == WindowID.BuyIn);
        ((BuyInWindow)WindowManager.Instance.CurrentWindow!).BuyIn();
        var view = CameraController.Instance;
        // The zoom is changed only when the camera has come to rest over the bets, as its own
        // movement would otherwise alter the value to be kept.
        Client.Until(() => view is { state: CameraController.GameState.Bet, inAnimation: false });
        view.OnZoomClick(true);
        player.Pass(1);
        var zoom = view.zoom;
        foreach (var moment in (double[])[0, 0.3, 0.7])
        {
            Return(0.2, moment);
            // Read anew for each moment, so that bets from earlier passes are not taken for this
            // one.
            var laid = Client.House.Ask(Laid);
            // Worked out after the return with the camera as it then stands, so the tap lands on
            // the field wherever the view puts it.
            var pixel = view.cam.ToScreen(view.Board.PlaceOf("Ered")!.WorldPosition).AsVector2();
            App.Current.Input.Move(pixel.X, pixel.Y);
            Press(() =>
            {
                App.Current.Input.Press();
                Client.Pass(0.02);
                App.Current.Input.Release();
            });
            player.Pass(2);
            // One stake of 10 more, even where the tap was made twice because the first came under
            // the sign.
            Assert.Equal((moment, laid + 10, zoom), (moment, Client.House.Ask(Laid), view.zoom));
            Client.Wire!.Lag = default;
        }

        static decimal Laid(Casino casino) => casino.Games.Values.OfType<RouletteTable>().SelectMany(table => table.Seats).Sum(seat => seat.Bets.Sum(bet => bet.Value));
    }

    /// <summary>
    /// Under the waiting sign the first press must count for nothing, so the action is done again
    /// once the sign has gone. If both counted, the callers would find a double effect.
    /// </summary>
    private void Press(Action press)
    {
        if (WindowManager.Instance.LoadingPanel.Active)
        {
            press();
            Client.Until(() => !WindowManager.Instance.LoadingPanel.Active, 5);
            player.Pass(0.5);
        }
        press();
    }

    private void Return(double lag, double moment)
    {
        Client.Wire!.Lag = TimeSpan.FromSeconds(lag);
        Client.Wire.Cut();
        // Straight after the cut the status may still be idle. Waiting for it to change first
        // keeps the next wait from ending before the reconnection has begun.
        Client.Until(() => ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Idle, step: 0.05);
        Client.Until(() => ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle, step: 0.05);
        // The limit lies above zero because of rounding: taking 0.1 from 1 ten times leaves a tiny
        // remainder, which would otherwise add an eleventh step.
        for (; moment > 0.01; moment -= 0.1) Client.Pass(0.1);
    }
}
