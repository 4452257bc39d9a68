/*
 * Strips messages down in two steps. Tell first takes the members listed in additions out of a
 * JSON object, changing it in place, and then cuts a delimited message to the length that FieldsOf
 * gives. Neither step touches the other kind, since a delimited message has no members and
 * Said.Read gives a JSON one no fields.
 */
using house.net;

namespace tests.client.harness.elsewhere.habits;

/// <summary>No message says more than a game needs.</summary>
internal sealed class OnlyNamed : Habit
{
    // What our house adds to its objects: members, also of the records inside.
    private static readonly Dictionary<string, string[]> additions = new()
    {
        ["GAME_STATE"] = ["players.kicked", "game_level_progress"],
        ["GET_BALANCE_REFILL_PARAMS_ACK"] = ["secs_left"],
        ["GET_PLAYER_PROFILE_ACK"] = ["player_comment"],
        ["LIST_FRIENDS_ACK"] = ["friends.is_friend", "friends.owned", "friends.reg_date"],
        ["LIST_FRIEND_REQS_ACK"] = ["friend_reqs.games", "friend_reqs.is_friend", "friend_reqs.online"],
        ["LIST_MY_PRIZES_ACK"] = ["my_prizes.name", "my_prizes.price"],
        ["LIST_MY_RANDOM_SPEC_GIFTS_ACK"] = ["my_gifts.price"],
        ["LIST_PERSONAL_DEPOSIT_BONUSES_ACK"] = ["available_bonuses.secs_left"],
        ["SEARCH_PLAYER_ACK"] = ["players.reg_date"],
    };

    // They say enough by having come.
    private static readonly string[] withoutFields =
    [
        "UNPROCESSED_COMMAND", "QUIT_GAME_REJ", "BET_REJ", "BUY_IN_REJ", "REBUY_REJ", "CLEAR_BET_REJ", "SET_PREV_BET_REJ", "OWNER_KICK_PLAYER_REJ",
        "CHAT_MUTE_PLAYER_REJ", "LOGOUT_REJ", "BUY_XP_GIFT_REJ", "PLINTH_AD_VIEW_REJ", "GET_PLAYER_COMMENT_REJ", "SET_PLAYER_COMMENT_REJ",
    ];

    protected override IEnumerable<Said> Tell(Guest guest, Said said)
    {
        // For a delimited message Members is null, which Remove passes over.
        foreach (var path in additions.GetValueOrDefault(said.Command, [])) Remove(said.Members, path.Split('.'));
        if (said.Is("REBUY_Q") && !said.IsOfPoker) said.Members!.Remove("time");
        // With int.MaxValue all fields stay, with 0 none.
        return [said.With([.. said.Fields.Take(FieldsOf(said))])];
    }

    // Only poker tells how long a chair is kept, and how long somebody may sit out.
    private static int FieldsOf(Said said) => said.Command switch
    {
        "SET_BET_REJ" => 1,
        "SIT_OUT_ACK" when !said.IsOfPoker => 1,
        "CHOOSE_CHAIR_ACK" when !said.IsOfPoker => 4,
        _ => said.Is(withoutFields) ? 0 : int.MaxValue,
    };

    /// <summary>
    /// Walks one name deeper per call. For "players.kicked" it fetches "players", meets a list, and
    /// removes "kicked" from each record in it.
    /// </summary>
    private static void Remove(object? from, ReadOnlySpan<string> path)
    {
        // A list uses up no name of the path, so its parts get the same one.
        if (from is IReadOnlyList<object?> list)
            foreach (var part in list) Remove(part, path);
        if (from is not Record record) return;
        if (path.Length == 1) record.Remove(path[0]);
        else Remove(record[path[0]], path[1..]);
    }
}
