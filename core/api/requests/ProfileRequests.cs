using static core.api.OwnReplies;
using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Profiles, notes, statistics, achievements and highscores.</summary>
internal static class ProfileRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.GetPlayerProfile, "GET_PLAYER_PROFILE", "social", "GET_PLAYER_PROFILE_ACK", "GET_PLAYER_PROFILE_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats("hashed_id") },
        new(MethodName.GetPlayerColorNotes, "GET_PLAYER_COMMENT", "player", "GET_PLAYER_COMMENT_ACK", "GET_PLAYER_COMMENT_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats(2) },
        new(MethodName.SetPlayerColorNotes, "SET_PLAYER_COMMENT", "player", "SET_PLAYER_COMMENT_ACK", "SET_PLAYER_COMMENT_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}"),
            TString("note", min: 0, max: 200, base64encode: true),
            TUInt("color", max: 7)) { own = Repeats(2) },
        new(MethodName.GetPlayerGameStats, "GET_PLAYER_GAME_STATS", "player", "GET_PLAYER_GAME_STATS_ACK", null,
            TString("cookie", min: 1, max: 100),
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}"),
            TArray(TString("games", min: 1, max: 100), min: 1, max: 10)) { own = Repeats("_cookie") },
        new(MethodName.GetPlayerAchievements, "GET_PLAYER_ACHIEVEMENTS", "player", "GET_PLAYER_ACHIEVEMENTS_ACK", null,
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats("hashed_id") },
        new(MethodName.ListAvailableAchievements, "LIST_AVAILABLE_ACHIEVEMENTS", "player", "LIST_AVAILABLE_ACHIEVEMENTS_ACK",
            "LIST_AVAILABLE_ACHIEVEMENTS_REJ"),
        new(MethodName.GetGlobalBalanceHighscore, "GET_GLOBAL_BALANCE_HISCORE", "social", "GET_GLOBAL_BALANCE_HISCORE_ACK", null),
        new(MethodName.GetFriendBalanceHighscore, "GET_FRIEND_BALANCE_HISCORE", "social", "GET_FRIEND_BALANCE_HISCORE_ACK", null),
        new(MethodName.GetGlobalGameHighscore, "GET_GLOBAL_GAME_HISCORE", "social", "GET_GLOBAL_GAME_HISCORE_ACK", "GET_GLOBAL_GAME_HISCORE_REJ",
            TUInt("order_index", min: 1, max: 4),
            TArray(TString("games", min: 1, max: 50), min: 1, max: 10)),
        new(MethodName.GetFriendGameHighscore, "GET_FRIEND_GAME_HISCORE", "social", "GET_FRIEND_GAME_HISCORE_ACK", "GET_FRIEND_GAME_HISCORE_REJ",
            TArray(TString("games", min: 1, max: 50), min: 1, max: 10)),
        new(MethodName.GetNumberOfFriends, "GET_FRIENDS_N", "social", "GET_FRIENDS_N_ACK", null),
        new(MethodName.GetNumberOfPlayers, "GET_PLAYERS_N", "social", "GET_PLAYERS_N_ACK", null),
    ];
}
