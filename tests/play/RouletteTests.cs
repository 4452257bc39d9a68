/*
 * Plays one round of roulette whose outcome is settled beforehand, from the login through the
 * stakes and the buy-in to the win's popup. The house is told the number before the wheel is spun,
 * which is why the story can expect an exact sum. ClickTile serves the two lobby tiles, which move
 * before they can be hit.
 */
using client.games.casino.roulette;
using client.shell.texts;
using client.ui.windows;

namespace tests.play;

/// <summary>A round of roulette, with the pointer.</summary>
public class RouletteTests
{
    private static CameraController View => CameraController.Instance;

    private static WindowID? Showing => WindowManager.Instance.CurrentWindow?.ID;

    [Fact]
    public void A_newcomer_bets_on_seventeen_and_sees_the_ball_fall_there() => WindowedGame.Play(game =>
    {
        game.Await(() => Focus.Current?.Get<TextInput>() != null, "the name's field");
        game.LogIn("Juniper", "Garden7");
        game.Await(() => Showing == WindowID.GameChooser, "the lobby");
        ClickTile(game, "ROULETTE_CATEGORY/Game/Cover");
        ClickTile(game, Localized.Get("gamemanagers", "ROULETTE"));
        game.See("Stake10");
        game.Picture("roulette-stakes");
        game.Click("Stake10");
        game.Await(() => Showing == WindowID.BuyIn, "the buy-in");
        game.Watch(0.7);
        game.Press("Return");
        // The game is read only after the view has matched. More than 12 seconds must be left, so
        // that betting doesn't close between the chip, the picture and the spin.
        game.Await(() => View is { IsLive: true, state: CameraController.GameState.Bet, inAnimation: false }
            && CameraController.game!.state_seconds_left > 12, "the cloth, and time for a bet");

        game.House.Do("number 17");
        game.Click("Chip1");
        // The place on the board lies in the scene's own space, so the view's camera turns it into
        // a point on the screen for the pointer.
        game.Click(View.cam.ToScreen(View.Board.PlaceOf("z12_4")!.WorldPosition).AsVector2());
        game.Await(() => CameraController.game!.get_bet("z12_4") == 50, "the chip on 17");
        game.Picture("roulette-bets");
        Assert.Empty(Neatness.Faults());

        game.Click("SpinButton");
        game.Await(() => View.WinPopup.YouWon.ActiveInScene, "the win", 60);
        // The stake of 50 on a single number pays 35 to 1 and comes back itself: 50 × 35 + 50 =
        // 1,800.
        Assert.Equal("1,800", View.WinPopup.YouWonAmountText.Text);
        game.Watch(0.5);
        game.Picture("roulette-win");
        Assert.Empty(game.Errors);
    });

    // Tiles slide into their places, by the game's own clock.
    private static void ClickTile(WindowedGame game, string name)
    {
        var tile = game.See(name);
        // The tile is found first and clicked only when the game's clock has moved on by 1, or the
        // click could go to where the tile no longer is.
        var arrived = Clock.Now + 1;
        game.Await(() => Clock.Now > arrived, "the tile's arrival");
        game.Click(tile);
    }
}
