using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;

namespace client.games.multitable;

/// <summary>
/// Joining a game, leaving it, and coming back to it after a lost connection take several requests, each sent upon the answer to the
/// last, and so does a round. Where one is refused or lost, the game would hang in between for ever. It is asked for again here, and in the
/// end given up.
/// </summary>
public sealed class StalledGames : Component
{
    public const int AskAgainSeconds = 10, GiveUpSeconds = 30;

    private const int InsistSeconds = 4;

    private readonly Dictionary<GameCore, int> stalledFor = [];
    private readonly HashSet<GameCore> lackingButtons = [];
    private int listAwaitedFor;

    protected override void OnStarted() => Every(1, 1, Look);

    private static bool HasTile(GameCore game) => MultiTable.Instance.IsValidGame(game.iname!);

    private static bool IsStalled(GameCore game)
    {
        // Who has left a table in the middle of a round keeps the chair, without a tile, for as long as the round takes.
        if (game.quit_requested) return HasTile(game) || game.self_playerstate != PlayerState.PLAYING;
        return !game.is_known || game.lacks_bets || !BuyIns.IsAwaitedAt(game) && (!HasTile(game) || StandsStill(game));
    }

    // A machine's button comes back with the server's answer, and so does the cloth of a roulette table.
    private static bool StandsStill(GameCore game) => MultiTable.Instance.KindOf(game) is { } kind && kind.IsInFront(game) && !kind.IsAlive();

    // A tournament's blinds don't wait. A machine's bets and a roulette table answer at once, while elsewhere somebody may be thinking.
    private static int PatienceWith(GameCore game) =>
        game.lacks_bets || game is Roulette or TexasHoldem { is_tournament: true } ? InsistSeconds : AskAgainSeconds;

    // Joining and leaving go on by themselves once the game is described. A machine tells its bets before that.
    private static void AskAgain(GameCore game)
    {
        Log.Warning($"{game.iname} stands still, leaving: {game.quit_requested}");
        if (game.lacks_bets) game.Send(MethodName.GetParams);
        else game.AskAnew();
    }

    private static void GiveUp(GameCore game)
    {
        // A place in a tournament has been paid for. Only the server's list of games can say that it is gone.
        if (game is TexasHoldem { is_tournament: true, quit_requested: false })
        {
            Requests.Send(MethodName.ListActiveGames);
            return;
        }
        game.Send(MethodName.QuitGame);
        GameManager.deleteGameByIname(game.iname!);
        if (!game.quit_requested) WindowManager.Instance.MessageBox(Localized.Get("errors", "REQUEST_PROCESS_ERROR"));
    }

    private void Free(TexasHoldem table)
    {
        // The house has kept a player who was leaving in the middle of a hand.
        if (!MultiTable.Instance.GameExists(table.iname!)) MultiTable.Instance.AddGame(table);
        // Only the table can say whether it has heard an action that nobody has answered.
        if (IsOnTurn(table) && table.controlpanel.answered_for >= Requests.Timeout) ConnectionManager.Instance.CatchUp();
        // What was asked for a moment ago may be on its way.
        if (Missing(table) is not { } buttons)
        {
            lackingButtons.Remove(table);
        }
        else if (!lackingButtons.Add(table))
        {
            table.updateControlPanelPreActionState(ControlPanelPreactionState.PRE_NONE);
            table.updateControlPanelState(buttons);
        }
    }

    private static bool IsOnTurn(TexasHoldem table) => table.is_bid_round && table.acting_idx == table.self_chair;

    // Chips that were refused, a lost request to sit in, or a lost action that was chosen in advance would leave a seat without buttons.
    private static ControlPanelState? Missing(TexasHoldem table) => table.self_sitting_here ? table.controlpanel.state switch
    {
        ControlPanelState.ST_BUYIN when !BuyIns.IsAwaitedAt(table) => ControlPanelState.ST_SITOUT,
        ControlPanelState.ST_PRE_ACTION when IsOnTurn(table) && table.controlpanel.answered_at == null => ControlPanelState.ST_ACTION,
        _ => null,
    } : null;

    private void Look()
    {
        // While the connection is away, nobody could answer. A new login lists all games anew, and until then none may take its place.
        if (!LoginController.IsLoggedIn || ConnectionManager.Instance.Status != ConnectionManager.ReconnectStatus.Idle || !MultiTable.Instance.AreGamesReady())
        {
            stalledFor.Clear();
            listAwaitedFor = 0;
            return;
        }
        foreach (var (game, _) in stalledFor)
            if (!GameManager.open_games.Contains(game)) stalledFor.Remove(game);
        for (var i = GameManager.open_games.Count - 1; i >= 0; i--) Follow(GameManager.open_games[i]);
        // Without the list of the games that the player is still in, a seat with chips on it could stay out of sight.
        listAwaitedFor = GameManager.active_games_awaited ? listAwaitedFor + 1 : 0;
        if (listAwaitedFor > 0 && listAwaitedFor % AskAgainSeconds == 0) Requests.Send(MethodName.ListActiveGames);
    }

    private void Follow(GameCore game)
    {
        if (game is TexasHoldem { quit_requested: false, is_known: true } table) Free(table);
        if (!IsStalled(game))
        {
            stalledFor.Remove(game);
            return;
        }
        var seconds = stalledFor[game] = stalledFor.GetValueOrDefault(game) + 1;
        if (seconds % GiveUpSeconds == 0) GiveUp(game);
        else if (seconds % PatienceWith(game) == 0) AskAgain(game);
    }
}
