using core.api;
using core.models;
using core.models.casino;
using core.models.poker;
using core.state;

namespace client.games.poker.multitable;

/// <summary>
/// Joining and leaving a game take several requests, each sent upon the answer to the last. Where one is refused or lost, the game
/// would hang in between for ever. It is asked for again here, and in the end given up.
/// </summary>
public sealed class StalledGames : Component
{
    public const int AskAgainSeconds = 10, GiveUpSeconds = 30;

    private readonly Dictionary<GameCore, int> stalledFor = [];

    protected override void OnStarted() => Every(1, 1, Look);

    private static bool HasTile(GameCore game) => MultiTable.Instance.IsValidGame(game.iname!);

    private static bool IsStalled(GameCore game)
    {
        // Who has left a table in the middle of a round keeps the chair, without a tile, for as long as the round takes.
        if (game.quit_requested) return HasTile(game) || game is Slot or VideoPoker;
        return !game.game_state_received || !HasTile(game) && WindowManager.instance?.CurrentWindow?.ID != WindowID.BuyIn;
    }

    private static void AskAgain(GameCore game)
    {
        var isWanted = !game.quit_requested && HasTile(game);
        var request = !isWanted ? MethodName.QuitGame : game is Slot or VideoPoker ? MethodName.GetParams : MethodName.AttachView;
        Log.Warning($"{game.iname} stands still, sending {request}");
        ConnectionManager.Instance.Protocol.api.callMethod(request, [], game.iname);
    }

    private void Look()
    {
        foreach (var (game, _) in stalledFor)
            if (!GameManager.open_games.Contains(game)) stalledFor.Remove(game);
        for (var i = GameManager.open_games.Count - 1; i >= 0; i--) Follow(GameManager.open_games[i]);
    }

    private void Follow(GameCore game)
    {
        if (!LoginController.IsLoggedIn || !MultiTable.Instance.AreGamesReady() || !IsStalled(game))
        {
            stalledFor.Remove(game);
            return;
        }
        var seconds = stalledFor[game] = stalledFor.GetValueOrDefault(game) + 1;
        // A place in a tournament has been paid for, so it is asked for as long as it takes.
        var isPaidFor = game is TexasHoldem { is_tournament: true, quit_requested: false } && HasTile(game);
        var givesUp = seconds >= GiveUpSeconds && !isPaidFor;
        if (givesUp) game.quit_requested = true;
        if (seconds % AskAgainSeconds == 0 && ConnectionManager.Instance.Status == ConnectionManager.ReconnectStatus.Idle) AskAgain(game);
        if (givesUp) GameManager.deleteGameByIname(game.iname!);
    }
}
