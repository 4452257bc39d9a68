using core.api;
using core.models;
using core.models.players;
using core.models.poker;
using core.state;
using house.accounts;
using house.net;

namespace tests.client.doors.connection;

/// <summary>
/// What the house says of others in the very words of an answer, because everybody at a table hears it, or a friend: an example
/// for each command. Whoever waits for such an answer must not take this for it.
/// </summary>
internal static class OthersNews
{
    private const string Gifts = "gifts", Social = "social";

    private static readonly Dictionary<string, Func<Other, string>> all = new()
    {
        ["CHOOSE_CHAIR_ACK"] = static who => Wire.Pipe(who.Table, "CHOOSE_CHAIR_ACK", who.Id, who.Chair, who.Name, "", 0, 0, 60),
        ["LEAVE_CHAIR_ACK"] = static who => Wire.Pipe(who.Table, "LEAVE_CHAIR_ACK", who.Chair),
        ["SIT_IN_ACK"] = static who => Wire.Pipe(who.Table, "SIT_IN_ACK", who.Chair),
        ["SIT_OUT_ACK"] = static who => Wire.Pipe(who.Table, "SIT_OUT_ACK", who.Chair, 0, 300),
        ["BUY_IN_ACK"] = static who => Wire.Pipe(who.Table, "BUY_IN_ACK", who.Chair, who.Name, 100, 100),
        ["REBUY_ACK"] = static who => Wire.Pipe(who.Table, "REBUY_ACK", who.Chair, who.Name, 100, 100),
        ["SET_BET_ACK"] = static who => Wire.Pipe(who.Table, "SET_BET_ACK", who.Chair, 0, 0),
        ["CLEAR_BET_ACK"] = static who => Wire.Pipe(who.Table, "CLEAR_BET_ACK", who.Chair),
        ["SET_PREV_BET_ACK"] = static who => Wire.Pipe(who.Table, "SET_PREV_BET_ACK", who.Chair, 0, 0, 0),
        ["CHAT_ACK"] = static who => Wire.Pipe(who.Table, "CHAT_ACK", who.Id, who.Name, "Good evening"),
        ["BET_ACK"] = static who => Wire.Pipe(who.Table, "BET_ACK", who.Chair, 0, "CALL", 0, 0, 100),
        ["FOLD_ACK"] = static who => Wire.Pipe(who.Table, "FOLD_ACK", who.Chair, who.Name),
        ["BIG_BLIND_A"] = static who => Wire.Pipe(who.Table, "BIG_BLIND_A", "Y", who.Chair, 0, 1, 100),
        ["SMALL_BLIND_A"] = static who => Wire.Pipe(who.Table, "SMALL_BLIND_A", "Y", who.Chair, 0, 1, 100),
        ["MISSED_AND_NEW_PLAYER_BLIND_A"] = static who => Wire.Pipe(who.Table, "MISSED_AND_NEW_PLAYER_BLIND_A", "Y", who.Chair, 0, 1, 0, 100),
        ["SHOW_A"] = static who => Wire.Json(who.Table, "SHOW_A", new Record
        {
            ["chair"] = who.Chair,
            ["status"] = "N",
            ["cards"] = Array.Empty<string>(),
            ["best_hand"] = Array.Empty<string>(),
            ["best_hand_rank"] = "0",
        }),
        ["BUY_GIFT_ACK"] = static who => Wire.Json(Gifts, "BUY_GIFT_ACK", new Record
        {
            ["iname"] = who.Table,
            ["from"] = who.Chair,
            ["to"] = who.Chair,
            ["auto_show"] = "1",
            ["my_gift"] = Gift(who),
        }),
        ["SET_ACTIVE_GIFT_ACK"] = static who =>
            Wire.Json(Gifts, "SET_ACTIVE_GIFT_ACK", new Record { ["iname"] = who.Table, ["chair"] = who.Chair, ["my_gift"] = Gift(who) }),
        ["GIVE_FRIEND_MONEY_ACK"] = static who => Wire.Pipe(Social, "GIVE_FRIEND_MONEY_ACK", who.Id, who.Name, "", Player.self.id, 0, 0, 100),
        ["PRIVATE_CHAT_ACK"] = static who => Wire.Pipe(Social, "PRIVATE_CHAT_ACK", who.Id, who.Name, Player.self.id, "player", "Good evening"),
        ["UPLOAD_AVATAR_ACK"] = static who => Wire.Pipe("player", "UPLOAD_AVATAR_ACK", who.Id, ""),
    };

    // These are about the player, though unasked: how things stand at a table, and that a tournament has opened one.
    private static readonly string[] aboutOneself =
    [
        "CHOOSE_GAME_ACK", "SIT_OUT_NEXT_ROUND_ACK", "SIT_IN_NEXT_BIG_BLIND_ACK", "SLOT_SET_BETLINES_N_ACK", "SLOT_SET_LINEBET_IDX_ACK",
        "SET_ROUND_BET_IDX_ACK",
    ];

    /// <summary>All answers that come unasked, too.</summary>
    public static IEnumerable<string> Known => all.Keys.Union(aboutOneself);

    /// <summary>Has somebody else's news come while the own request is on its way.</summary>
    /// <returns>Whether they have ended the wait for the answer.</returns>
    public static bool EndTheWait(HeadlessGame client, string deed)
    {
        var answer = Deeds.RequestOf(deed)?.msg_ack;
        if (answer == null || !all.TryGetValue(answer, out var news)) return false;
        if (client.Api.getEvent(API.MSG_PREFIX + answer) is not { } awaited) return false;
        var table = GameManager.getGameCoreByIname(deed.Split(" at @")[^1]);
        var others = new List<Other> { Other.Than(table ?? GameManager.open_games.LastOrDefault()) };
        // What another table says is no answer either, even when it is about oneself.
        // A machine or roulette table out of sight would be left upon hearing that its player rests or has gone.
        if (table != null) others.AddRange(GameManager.open_games.Where(game => game != table && game.self_sitting_here
            && (game is TexasHoldem || answer is not ("SIT_OUT_ACK" or "LEAVE_CHAIR_ACK"))).Select(Other.Oneself));
        client.House.Ask(casino =>
        {
            foreach (var other in others) casino.Send(casino.Accounts.ById(Player.self.id!)!, news(other));
            return true;
        });
        client.Pass(0);
        return client.Api.getEvent(API.MSG_PREFIX + answer) != awaited;
    }

    private static Record Gift(Other who) => new()
    {
        ["id"] = 1,
        ["name"] = "coffee",
        ["sender"] = who.Name,
        ["when"] = "2030-01-01 12:00:00",
        ["lifetime_orig"] = 10,
        ["lifetime_left"] = 10,
    };

    private sealed record Other(string Table, int Chair, string Id, string Name)
    {
        public static Other Oneself(GameCore table) => new(table.iname!, table.self_chair, Player.self.id!, "player");

        public static Other Than(GameCore? table)
        {
            var peer = table?.players.Find(player => player.id != Player.self.id);
            // Where nobody else sits, somebody does on another chair.
            return new Other(table?.iname ?? "", peer?.chair ?? (table?.self_chair == 0 ? 1 : 0), peer?.id ?? Identifiers.Bot("Wren"), peer?.name ?? "Wren");
        }
    }
}
