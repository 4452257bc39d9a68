using client.games.buyin;
using client.games.casino.roulette;
using client.games.casino.roulette.board;
using client.lobby.chooser;
using core.models.casino;
using core.models.players;
using house.games.roulette;
using tests.client.harness.elsewhere;

namespace tests.client.games.casino.roulette;

/// <summary>Somebody who has logged in, and plays roulette with the pointer.</summary>
internal sealed class RoulettePlayer : IDisposable
{
    public RoulettePlayer(int bots = 0, int? seed = null, SecondCasino? casino = null)
    {
        Game = new HeadlessGame(bots: bots, seed: seed, casino: casino);
        Game.Start();
        Game.LogIn();
        Game.Until(() => Showing == WindowID.GameChooser);
    }

    public static CameraController View => CameraController.Instance;

    public static RouletteBet Board => View.Board;

    public static Roulette Table => CameraController.game!;

    public static WindowID? Showing => WindowManager.Instance.CurrentWindow?.ID;

    public HeadlessGame Game { get; }

    /// <summary>The own bets as the house has them.</summary>
    public string Bets => Game.House.Ask(casino => string.Join(' ', ((RouletteTable)casino.Games[Table.iname!]).Seats
        .Single(seat => !seat.Player.IsBot).Bets.Select(bet => $"{bet.Key}={bet.Value}").Order(StringComparer.Ordinal)));

    /// <summary>The chips that stand on a position, without their shadow.</summary>
    public static Node[] ChipsOn(string position) =>
        [.. Board.PlaceOf(position)!.Children.Where(piece => piece.Name == "Chip")];

    public void Choose(string manager = "roulette", int stake = 10)
    {
        GameEntry.Enter(manager);
        Game.Pass(0.1);
        Click($"Stake{stake}");
    }

    public void Sit(string manager = "roulette", int chips = 1000, int stake = 10)
    {
        Choose(manager, stake);
        BuyIn(chips);
    }

    public void BuyIn(int chips)
    {
        Game.Until(() => Showing == WindowID.BuyIn);
        var dialog = (BuyInWindow)WindowManager.Instance.CurrentWindow!;
        dialog.InputEdited($"{chips}");
        dialog.BuyIn();
        AwaitBets();
    }

    public void AwaitBets()
    {
        // Another casino may let a newcomer wait for the next round.
        if (SecondCasino.Chosen != null) Game.Until(() => Showing == WindowID.RouletteGame && Table.self_playerstate == PlayerState.PLAYING);
        Game.Until(() => Showing == WindowID.RouletteGame && View is { state: CameraController.GameState.Bet, inAnimation: false });
    }

    public void Click(string name)
    {
        Game.Eyes.Click(name);
        Hear();
    }

    public void Tap(params string[] positions)
    {
        foreach (var position in positions)
        {
            var pixel = View.cam.ToScreen(Board.PlaceOf(position)!.WorldPosition).AsVector2();
            Drag(pixel, pixel);
        }
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        var input = App.Current.Input;
        input.Move(from.X, from.Y);
        input.Press();
        Game.Pass(0.02);
        input.Move(to.X, to.Y);
        Game.Pass(0.02);
        input.Release();
        Hear();
    }

    public void Spin(int number)
    {
        Game.House.Do($"number {number}");
        Click("SpinButton");
        Game.Until(() => View.state == CameraController.GameState.Spin);
    }

    /// <summary>Waits for the answers to what was sent, and to what those set off.</summary>
    public void Hear()
    {
        for (var i = 0; i < 3; i++) Game.Pass(0.02);
    }

    public void Dispose() => Game.Dispose();
}
