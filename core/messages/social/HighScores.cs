/*
 * Turns the ranking answers into lists of records for the views. The table pairs a list name with
 * a row reader, game or balance; read runs that reader over the rows and adds the rank. The result
 * is stored in Global before the callback is raised, so listeners can fetch the new list from
 * there.
 */
using static core.net.DataFormats;

namespace core.messages.social;

/// <summary>The best players of a game or by chips, among all and among friends.</summary>
internal static class HighScores
{
    public static readonly CommandTable Commands = new()
    {
        { "CA_MSG_GET_GLOBAL_GAME_HISCORE_ACK", JSON, msg =>
        {
            Global.game_highscore = read(msg, "global_game_hiscore", game);
            // The callback repeats the type and game from the answer, which tells listeners which
            // ranking has just replaced the stored one.
            Global.onGameHighscore(msg.Json.Integer("type", 0), msg.Json.List("game"));
        } },
        { "CA_MSG_GET_FRIEND_GAME_HISCORE_ACK", JSON, msg =>
        {
            Global.game_friend_highscore = read(msg, "friend_game_hiscore", game);
            Global.onFriendGameHighscore(msg.Json.List("game"));
        } },
        { "CA_MSG_GET_GLOBAL_BALANCE_HISCORE_ACK", JSON, msg =>
        {
            Global.global_higscore = read(msg, "global_balance_hiscore", balance);
            Global.onGlobalBalanceHighscore();
        } },
        { "CA_MSG_GET_FRIEND_BALANCE_HISCORE_ACK", JSON, msg =>
        {
            Global.friend_higscore = read(msg, "friend_balance_hiscore", balance);
            Global.onFriendBalanceHighscore();
        } },
    };

    private static List<Record> read(InboundMessage msg, string list,
        Func<IReadOnlyList<object?>, Record> player) =>
        [.. msg.Json.Rows(list).Select((row, place) =>
        {
            // The rank is not sent but follows from the order of the rows: the first has place 0
            // and gets rank 1, the third gets 3. Sorting or filtering before this point would
            // change the ranks, and equal scores still get different ones.
            var record = player(row);
            record["rank"] = place + 1;
            return record;
        })];

    /// <summary>
    /// Cells are read by position. Subscription and picture are cells 6 and 7 here but 3 and 4 in a
    /// balance row, so the two readers cannot be exchanged.
    /// </summary>
    private static Record game(IReadOnlyList<object?> row) => new()
    {
        ["id"] = row.Cell(0),
        ["name"] = row.Cell(1),
        ["rounds"] = Values.Number(row.Cell(2)),
        ["win_ratio"] = Values.Number(row.Cell(3)),
        ["strength"] = Values.Number(row.Cell(4)),
        ["efficiency"] = Values.Number(row.Cell(5)),
        ["subscribed"] = row.Cell(6) == "1",
        ["avatar_url"] = row.Cell(7),
    };

    // The views show either kind of list, so the balance goes where a game's rounds stand.
    private static Record balance(IReadOnlyList<object?> row) => new()
    {
        ["id"] = row.Cell(0),
        ["name"] = row.Cell(1),
        ["rounds"] = Values.Number(row.Cell(2)),
        ["subscribed"] = row.Cell(3) == "1",
        ["avatar_url"] = row.Cell(4),
    };
}
