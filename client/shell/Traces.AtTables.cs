using core.api;
using core.models;
using core.models.casino;
using core.models.players;
using core.models.poker;
using core.state;
using LogEntry = core.models.LogEntry;

namespace client.shell;

// Joining a game, taking a seat there, bringing chips, and playing.
internal static partial class Traces
{
    private static readonly Dictionary<MethodName, Func<Wish, Trace>> atTables = new()
    {
        [MethodName.ChooseGame] = wish => OnceListed(() => GameManager.getGameCoreByIname(wish.Text(0)) != null),
        [MethodName.ChooseGameRandom] = Opens,
        [MethodName.ChooseGameRandomExactMinbet] = Opens,
        [MethodName.ChooseGameRandomBuyIn] = Opens,
        [MethodName.CreateGame] = Makes,

        [MethodName.ChooseChair] = wish => At(wish, static game => game.self_sitting_here),
        [MethodName.LeaveChair] = wish => At(wish, static game => !game.self_sitting_here || game.quit_requested, ifGone: true),
        [MethodName.BuyIn] = BringsChips,
        [MethodName.ReBuy] = BringsChips,
        [MethodName.SitIn] = wish => At(wish, static game => IsIn(game)),
        [MethodName.ImBack] = wish => At(wish, static game => IsIn(game)),
        // Whoever comes back to a machine sits in again by that, and in the middle of a hand it may have to wait.
        [MethodName.SitOut] = wish => At(wish, static game => Proves(!IsIn(game) || SitsOutNext(game))),
        // Nothing else tells it in the middle of a hand, and to be asked twice does no harm. The second time finds nothing out by itself.
        [MethodName.SitOutNextRound] = wish => tell => At(wish, game => IsIn(game) ? null : wish.Text(0) == "Y")(isDone =>
        {
            if (isDone != null) tell(isDone);
            else Requests.Ask(MethodName.SitOutNextRound, wish.Arguments, wish.Manager, words: Requests.Silence, isDone: static () => false,
                onAnswer: _ => tell(true), onRefusal: _ => tell(null));
        }),
        [MethodName.OwnerKickPlayer] = SendsAway,
        [MethodName.Chat] = Says,

        // A spin waits for both, and has not begun.
        [MethodName.SlotSetBetIdx] = static _ => static tell => tell(false),
        [MethodName.SlotSetLine] = static _ => static tell => tell(false),
        [MethodName.SlotSpin] = wish => Moves(wish, static game => game.round_id),
        [MethodName.VideoPokerSetBetIdx] = wish => At(wish, static game => game is VideoPoker { state: not VideoPokerServerState.STATE_BET }),
        [MethodName.VideoPokerHoldCards] = wish => At(wish, static game => game is VideoPoker { state: not VideoPokerServerState.STATE_HOLD }),
        [MethodName.SetBet] = wish => Bets(wish, table => table.self_total_bet - table.get_bet(wish.Text(0)) + wish.Number(1)),
        [MethodName.ClearBets] = wish => Bets(wish, static _ => 0),
        [MethodName.Rebet] = wish => Bets(wish, static table => table.prev_bet_total),
    };

    // The server tells each game's state by itself. One that has closed meanwhile is missing in its list, and
    // whatever was asked for there counts as not done: its chips are back in the account.
    private static Trace At(Wish wish, Func<GameCore, bool?> look, bool ifGone = false)
    {
        return Once(() => Table() is { } game ? !game.game_state_outdated : !GameManager.active_games_awaited,
            () => Table() is { } game ? look(game) : ifGone);

        GameCore? Table() => GameManager.getGameCoreByIname(wish.Manager);
    }

    private static Trace OnceListed(Func<bool> isOpen) => Once(() => isOpen() || !GameManager.active_games_awaited, () => isOpen());

    private static Trace Once(Func<bool> isKnown, Func<bool?> look)
    {
        return tell => ConnectionManager.Instance.Run(Watch(tell));

        Steps Watch(Action<bool?> tell)
        {
            var until = Clock.Now + CatchingUp.GamesSeconds;
            yield return Wait.Until(() => isKnown() || Clock.Now > until);
            tell(isKnown() ? look() : null);
        }
    }

    private static Trace Moves<T>(Wish wish, Func<GameCore, T> look)
    {
        var before = GameManager.getGameCoreByIname(wish.Manager) is { } game ? look(game) : default;
        return At(wish, game => !Equals(look(game), before));
    }

    // The table's state tells the sum. A round that has been decided meanwhile shows no more what was bet in it.
    private static Trace Bets(Wish wish, Func<Roulette, double> sum)
    {
        if (GameManager.getGameCoreByIname(wish.Manager) is not Roulette asked) return Unseen;
        var (round, before, wanted) = (asked.round_id, asked.self_total_bet, sum(asked));
        return At(wish, game => game.round_id != round ? null : game.self_bet == wanted ? true : game.self_bet == before ? false : null);
    }

    // An own line may be among the news. They can't be counted, for a full log drops the oldest.
    private static Trace Says(Wish wish)
    {
        var before = Last();
        return Repeated(() => Last() is { } last && last != before);

        LogEntry? Last() =>
            GameManager.getGameCoreByIname(wish.Manager)?.chat_log.FindLast(static line => line.who_id == Player.self.id);
    }

    // In a round they may have been won, too, and then the balance has stayed as it was. Where it has grown, nobody can tell.
    private static Trace BringsChips(Wish wish)
    {
        var (asked, balance) = (GameManager.getGameCoreByIname(wish.Manager), Chips());
        var (before, mayWin) = (asked?.self_chips ?? 0, asked?.self_playerstate is not (PlayerState.NONE or PlayerState.SAT_OUT));
        return Then(Ask(MethodName.GetBalance, [], _ => true), At(wish, game =>
            game.self_chips <= before ? false : !mayWin ? true : Chips() == balance ? false : Proves(Chips() < balance)));
    }

    // By now somebody else may sit there. Whoever has to go may stay until the end of the hand.
    private static Trace SendsAway(Wish wish)
    {
        var guest = GameManager.getGameCoreByIname(wish.Manager)?.players_chair_h.GetValueOrDefault((int)wish.Number(0))?.id;
        return At(wish, game => Proves(!game.players.Exists(player => player.id == guest && !player.kicked)));
    }

    private static Trace Opens(Wish wish)
    {
        var before = GameManager.open_games.Select(game => game.iname).ToHashSet();
        return OnceListed(() => GameManager.open_games.Exists(game => game.manager == wish.Manager && !before.Contains(game.iname)));
    }

    // Not every server lists a table where the player has no seat yet.
    private static Trace Makes(Wish wish)
    {
        var opens = Opens(wish);
        return tell => opens(isOpen => tell(Proves(isOpen == true)));
    }

    private static bool IsIn(GameCore game) => game is { self_playerstate: not PlayerState.SAT_OUT, self.timed_out: false };

    private static bool SitsOutNext(GameCore game) => game is TexasHoldem { controlpanel.sitout_next_hand: true };
}
