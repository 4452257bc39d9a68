using client.shop.vip;
using core.api;
using core.state;

namespace client.lobby.history;

/// <summary>
/// One level of a VIP's play history: the visits, the games of a visit, the rounds of a game, or the text of a round. Each level
/// is a window of its own, so the back button climbs up again.
/// </summary>
public sealed partial class HistoryWindow(HistoryWindow.HistoryWindowType type) : VIPWindow
{
    private static LoginSession? activeLoginSession;
    private static GameSession? activeGameSession;
    private static GameRound? activeGameRound;

    private readonly Subscriptions subscriptions = new();
    private List<Entry> rows = [];
    private string? roundShown;

    public enum HistoryWindowType { LoginSessions, GameSessions, Rounds, RoundData }

    [Given] public HistoryWindowType Type => type;

    private GlobalCallbacks Answer => type switch
    {
        HistoryWindowType.LoginSessions => GlobalCallbacks.LOGIN_SESSIONS,
        HistoryWindowType.GameSessions => GlobalCallbacks.GAME_SESSIONS,
        HistoryWindowType.Rounds => GlobalCallbacks.GAME_ROUNDS,
        _ => GlobalCallbacks.GAME_ROUND,
    };

    // A level that lay under other windows has lost its subject when a higher one was opened meanwhile.
    private bool HasChoice => type switch
    {
        HistoryWindowType.GameSessions => activeLoginSession != null,
        HistoryWindowType.Rounds => activeGameSession != null,
        HistoryWindowType.RoundData => activeGameRound != null,
        _ => true,
    };

    // What the core has kept of this level since the login; none before it was asked for.
    private List<Record>? Stored => type switch
    {
        HistoryWindowType.LoginSessions => Global.login_sessions,
        HistoryWindowType.GameSessions => Global.getGameSessions(activeLoginSession!.id),
        _ => Global.getGameRounds(activeGameSession!.id),
    };

    [Given] public static void ShowRoundData(string roundID) => Open(new GameRound { id = roundID });

    public override bool IsComplete => ListObject.Active || EmptyObject.Active;

    public override void OnActivated()
    {
        base.OnActivated();
        // A player who is no VIP has been turned away by now.
        if (!IsLive) return;
        ForgetChoicesBelow();
        if (!HasChoice)
        {
            WindowManager.Instance.CloseWindow(ID);
            return;
        }
        subscriptions.Clear();
        subscriptions.Add(typeof(Global), Answer, OnAnswer);
        switch (type)
        {
            case HistoryWindowType.RoundData:
                // It may come in another language than last time; until then the old text can be read.
                if (activeGameRound!.id != roundShown) ShowNothing();
                Requests.Ask(MethodName.GetGameRound, [activeGameRound.id]);
                break;
            case HistoryWindowType.LoginSessions when Stored is []:
                ShowNothing();
                Requests.Ask(MethodName.ListLoginSessions);
                break;
            case HistoryWindowType.GameSessions when Stored is null:
                ShowNothing();
                Requests.Ask(MethodName.ListGameSessions, [activeLoginSession!.id]);
                break;
            case HistoryWindowType.Rounds when Stored is null:
                ShowNothing();
                Requests.Ask(MethodName.ListGameRounds, [activeGameSession!.id]);
                break;
            default:
                UpdateList();
                break;
        }
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    public void OnAnswer(Message message)
    {
        if (type != HistoryWindowType.RoundData)
        {
            UpdateList();
            return;
        }
        var round = QuorraObj.From<GameRoundData>(message.data);
        if (round.id != activeGameRound?.id) return;
        roundShown = round.id;
        ShowRound(round.data);
    }

    private static void Open(LoginSession visit)
    {
        activeLoginSession = visit;
        WindowManager.Instance.ShowWindow(WindowID.HistoryGameSessions);
    }

    private static void Open(GameSession game)
    {
        activeGameSession = game;
        WindowManager.Instance.ShowWindow(WindowID.HistoryRounds);
    }

    private static void Open(GameRound round)
    {
        activeGameRound = round;
        WindowManager.Instance.ShowWindow(WindowID.HistoryRoundData);
    }

    private void ForgetChoicesBelow()
    {
        if (type < HistoryWindowType.GameSessions) activeLoginSession = null;
        if (type < HistoryWindowType.Rounds) activeGameSession = null;
        if (type < HistoryWindowType.RoundData) activeGameRound = null;
    }

    // The newest comes first.
    private void UpdateList()
    {
        if (Stored is not { } stored)
        {
            // It was the answer about another visit or game.
            Log.Plain("There was an error!!");
            return;
        }
        var entries = type switch
        {
            HistoryWindowType.LoginSessions => stored.Select(QuorraObj.From<LoginSession>).Where(HistoryColumns.IsListed)
                .Select(visit => new Entry(HistoryColumns.Of(visit), () => Open(visit))),
            HistoryWindowType.GameSessions => stored.Select(QuorraObj.From<GameSession>).Where(HistoryColumns.IsListed)
                .Select(game => new Entry(HistoryColumns.Of(game), () => Open(game))),
            _ => stored.Select(QuorraObj.From<GameRound>).Select(round => new Entry(HistoryColumns.Of(round), () => Open(round))),
        };
        rows = [.. entries.Reverse()];
        ShowRows();
    }

    private sealed record Entry(object[] Cells, Action Open);
}
