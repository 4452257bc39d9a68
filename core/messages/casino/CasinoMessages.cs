using core.models.casino;
using core.state.alerts;
using static core.net.DataFormats;

namespace core.messages.casino;

/// <summary>
/// Follows what the server says about one kind of casino game. Here is what all
/// kinds share: joining, chairs, chips and rounds.
/// </summary>
internal abstract partial class CasinoMessages<TGame, TServer, TClient>
    where TGame : CasinoGame<TServer, TClient>, new() where TServer : struct, Enum where TClient : struct, Enum
{
    private readonly CommandTable anywhere, commands;
    private readonly TClient buyIn, bets, rebuy;

    /// <param name="own">The commands that only this kind of game knows.</param>
    /// <param name="buyIn">How the view offers chips to play with.</param>
    /// <param name="bets">How it offers bets.</param>
    /// <param name="rebuy">How it offers more chips.</param>
    protected CasinoMessages(TableCommands<TGame> own, TClient buyIn, TClient bets, TClient rebuy)
    {
        (this.buyIn, this.bets, this.rebuy) = (buyIn, bets, rebuy);
        anywhere = new()
        {
            { "CA_MSG_CHOOSE_GAME_ACK", DELIMITED, Joined },
            { "CA_MSG_CHOOSE_GAME_RANDOM_REJ", DELIMITED, msg => JoinRefused(msg.Text(2)) },
            { "CA_MSG_CHOOSE_GAME_RANDOM_EXACT_MINBET_REJ", DELIMITED, msg => JoinRefused(msg.Text(3)) },
            { "CA_MSG_REACTIVATION_BONUS_LOOP", JSON, msg => ComebackBonus.Show(AlertID.AUTH_REACTIVATION_BONUS_LOOP, msg.Json) },
        };
        TableCommands<TGame> shared = new()
        {
            { "CA_MSG_GAME_STATE", JSON, WholeState },
            { "CA_MSG_ADVANCE_STATE", DELIMITED, NextState },
            { "CA_MSG_START_ROUND", DELIMITED, NewRound },
            { "CA_MSG_ROUND_ID", DELIMITED, (msg, table) => table.onRoundId(msg.Text(2)) },
            { "CA_MSG_CHOOSE_CHAIR_ACK", DELIMITED, SatDown },
            { "CA_MSG_BUY_IN_RANGE", DELIMITED, BuyInRange },
            { "CA_MSG_BUY_IN_ACK", DELIMITED, BoughtIn },
            { "CA_MSG_SIT_IN_ACK", DELIMITED, SatIn },
            { "CA_MSG_SIT_OUT_ACK", DELIMITED, SatOut },
            { "CA_MSG_LEAVE_CHAIR_ACK", DELIMITED, LeftChair },
            { "CA_MSG_QUIT_GAME_ACK", DELIMITED, (_, table) => GameManager.deleteGameByIname(table.iname!) },
            { "CA_MSG_LEAVE_CHAIR_REJ", null, (api, _, table) => GameManager.refuseChair(api, table) },
            { "CA_MSG_QUIT_GAME_REJ", null, (api, _, table) => GameManager.refuseLeaving(api, table) },
            { "CA_MSG_SET_CHIPS", JSON, SetChips },
            { "CA_MSG_GAME_LEVEL_PROGRESS", DELIMITED, JackpotsAndLevels.Progress },
            { "CA_MSG_GAME_LEVEL_UP", DELIMITED, JackpotsAndLevels.LevelUp },
            { "CA_MSG_CASINO_TOURNAMENT_RANK", JSON, TournamentRank },
        };
        commands = new CommandTable(anywhere, JackpotsAndLevels.Commands, shared.Table, own.Table);
    }

    /// <param name="mgr">The manager behind the message's sender; another name than
    /// the sender's own means that a table speaks.</param>
    protected void Run(API api, InboundMessage msg, string mgr)
    {
        // Tables that were closed meanwhile may still speak. But one may also answer by itself that it is open again, where the server thinks
        // that it has been all the time.
        if (msg.manager == mgr || GameManager.getGameCoreByIname(msg.manager) is TGame || anywhere.Contains(msg.command))
            commands.Run(api, msg);
    }

    /// <summary>Asks for something at a table, as the player would.</summary>
    protected static void Ask(API api, TGame table, MethodName request, params object?[] parameters) =>
        api.callM(request, parameters, table.iname);

    /// <summary>Names a new table from what the server says of it.</summary>
    protected abstract void Describe(TGame table, IReadOnlyDictionary<string, string> items);

    /// <summary>What is asked of a table as soon as it is joined.</summary>
    protected virtual MethodName FirstRequest => MethodName.GetParams;

    private void Joined(API api, InboundMessage msg)
    {
        var items = new Dictionary<string, string>();
        foreach (var item in msg.Fields)
            if (item.Split('=', 2) is [var key, var value]) items[key] = value;
        var table = new TGame { iname = items.GetValueOrDefault("iname"), minbet = Values.Number(items.GetValueOrDefault("minbet", "0")) };
        if (string.IsNullOrEmpty(table.iname))
        {
            CoreLog.WarningOnce("A joined table has no name");
            return;
        }
        Describe(table, items);
        if (GameManager.getGameCoreByIname(table.iname) == null) GameManager.addGame(table);
        Ask(api, table, FirstRequest);
    }

    private static void JoinRefused(string reason) =>
        Alert.basicAlert(AlertID.HOLDEM_CHOOSE_GAME_REJ, new Record { ["reason"] = reason }, AlertIconType.ERROR);

    private static void TournamentRank(InboundMessage msg, TGame table)
    {
        table.tour_place = msg.Json.Integer("new_place", 0);
        table.tour_points = msg.Json.Number("points", 0);
        table.tour_points_needed = msg.Json.Number("points_to_better_place", 0);
        table.tour_secs_left = msg.Json.Integer("secs_left", 0);
        table.onTourRankChange();
    }
}
