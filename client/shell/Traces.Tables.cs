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
        [MethodName.ChooseGame] = wish => See(() => GameManager.getGameCoreByIname(wish.Text(0)) != null),
        [MethodName.ChooseGameRandom] = Opens,
        [MethodName.ChooseGameRandomExactMinbet] = Opens,
        [MethodName.ChooseGameRandomInviteLock] = Opens,
        [MethodName.ChooseGameRandomBuyIn] = Opens,
        [MethodName.CreateGame] = Opens,

        [MethodName.ChooseChair] = wish => At(wish, static game => game.self_sitting_here),
        [MethodName.LeaveChair] = wish => At(wish, static game => !game.self_sitting_here || game.quit_requested, ifGone: true),
        [MethodName.BuyIn] = BringsChips,
        [MethodName.ReBuy] = BringsChips,
        [MethodName.SitIn] = wish => At(wish, static game => IsIn(game)),
        [MethodName.ImBack] = wish => At(wish, static game => IsIn(game)),
        // Whoever comes back to a machine sits in again by that.
        [MethodName.SitOut] = wish => At(wish, static game =>
            game is not (Slot or VideoPoker) and { self_playerstate: PlayerState.SAT_OUT } or TexasHoldem { controlpanel.sitout_next_hand: true }),
        [MethodName.SitOutNextRound] = wish => At(wish, game =>
            game is TexasHoldem table && (table.controlpanel.sitout_next_hand || !IsIn(game)) == (wish.Text(0) == "Y")),
        [MethodName.OwnerKickPlayer] = SendsAway,
        [MethodName.Chat] = Says,

        [MethodName.SlotSpin] = wish => Moves(wish, static game => game.round_id),
        [MethodName.VideoPokerSetBetIdx] = wish => At(wish, static game => game is VideoPoker { state: not VideoPokerServerState.STATE_BET }),
        [MethodName.VideoPokerHoldCards] = wish => At(wish, static game => game is VideoPoker { state: not VideoPokerServerState.STATE_HOLD }),
        [MethodName.SetBet] = wish => Bets(wish, table => table.get_bet(wish.Text(0)) == wish.Number(1)),
        [MethodName.ClearBets] = wish => Bets(wish, static table => table.self_total_bet == 0),
        [MethodName.Rebet] = wish => Bets(wish, static table => table.self_total_bet > 0),
    };

    private static Trace At(Wish wish, Func<GameCore, bool?> look, bool ifGone = false) =>
        See(() => GameManager.getGameCoreByIname(wish.Manager) is { } game ? look(game) : ifGone);

    private static Trace Moves<T>(Wish wish, Func<GameCore, T> look)
    {
        var before = GameManager.getGameCoreByIname(wish.Manager) is { } game ? look(game) : default;
        return At(wish, game => !Equals(look(game), before));
    }

    // The bets follow the table's state in a message of their own, and are here when the next answer is. A round that has
    // been decided meanwhile shows no more what was bet in it.
    private static Trace Bets(Wish wish, Func<Roulette, bool> look)
    {
        var round = GameManager.getGameCoreByIname(wish.Manager)?.round_id;
        return AfterNews(() =>
            GameManager.getGameCoreByIname(wish.Manager) is Roulette table && table.round_id == round ? look(table) : null);
    }

    // An own line is among the news. They can't be counted, for a full log drops the oldest. After a new login they come before the table
    // is open again, and then nobody knows.
    private static Trace Says(Wish wish)
    {
        var (table, before) = (Table(), Last());
        return AfterNews(() => Last() is { } last && last != before ? true : Table() == table ? false : null);

        GameCore? Table() => GameManager.getGameCoreByIname(wish.Manager);
        LogEntry? Last() => Table()?.chat_log.FindLast(static line => line.who_id == Player.self.id);
    }

    // They may have been won, too, and then the balance has stayed as it was. Where it has grown, nobody can tell.
    private static Trace BringsChips(Wish wish)
    {
        var (before, balance) = (GameManager.getGameCoreByIname(wish.Manager)?.self_chips ?? 0, Balance());
        return At(wish, game => game.self_chips <= before || Balance() == balance ? false : Balance() < balance ? true : null);

        static double Balance() => Player.self.balance - Player.self.announced_chips;
    }

    // By now somebody else may sit there.
    private static Trace SendsAway(Wish wish)
    {
        var guest = GameManager.getGameCoreByIname(wish.Manager)?.players_chair_h.GetValueOrDefault((int)wish.Number(0))?.id;
        return At(wish, game => !game.players.Exists(player => player.id == guest && !player.kicked));
    }

    private static Trace Opens(Wish wish)
    {
        var before = GameManager.open_games.Select(game => game.iname).ToHashSet();
        return See(() => GameManager.open_games.Exists(game => game.manager == wish.Manager && !before.Contains(game.iname)));
    }

    private static bool IsIn(GameCore game) => game is { self_playerstate: not PlayerState.SAT_OUT, self.timed_out: false };
}
