using static core.api.OwnReplies;
using static core.api.ParamType;

namespace core.api.requests;

/// <summary>Friends, private chat, names and the search for players.</summary>
internal static class SocialRequests
{
    public static readonly RequestDefinition[] All =
    [
        new(MethodName.ListFriends, "LIST_FRIENDS", "social", "LIST_FRIENDS_ACK", null),
        new(MethodName.ListFriendRequests, "LIST_FRIEND_REQS", "social", "LIST_FRIEND_REQS_ACK", null),
        new(MethodName.SendFriendRequest, "FRIEND_REQ", "social", "FRIEND_REQ_ACK", "FRIEND_REQ_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats(2) },
        new(MethodName.AcceptFriendRequest, "ACCEPT_FRIEND_REQ", "social", "ACCEPT_FRIEND_REQ_ACK", "ACCEPT_FRIEND_REQ_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats(2) },
        new(MethodName.RejectFriendRequest, "REJECT_FRIEND_REQ", "social", "REJECT_FRIEND_REQ_ACK", "REJECT_FRIEND_REQ_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats(2) },
        new(MethodName.DeleteFriendRequest, "DELETE_FRIEND_REQ", "social", "DELETE_FRIEND_REQ_ACK", "DELETE_FRIEND_REQ_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats(2) },
        new(MethodName.DeleteFriend, "DELETE_FRIEND", "social", "DELETE_FRIEND_ACK", "DELETE_FRIEND_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats(2) },
        new(MethodName.GiveFriendMoney, "GIVE_FRIEND_MONEY", "social", "GIVE_FRIEND_MONEY_ACK", "GIVE_FRIEND_MONEY_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}"),
            TMoney("amount")) { own = To(5) },
        new(MethodName.PrivateChatEnable, "PRIVATE_CHAT_ENABLE", "social", "PRIVATE_CHAT_ENABLE_ACK", null, TBool("enable")),
        new(MethodName.PrivateChat, "PRIVATE_CHAT", "social", "PRIVATE_CHAT_ACK", "PRIVATE_CHAT_REJ",
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}"),
            TString("text", min: 1, max: 255)) { own = To(4) },
        new(MethodName.ChatMutePlayer, "CHAT_MUTE_PLAYER", "social", "CHAT_MUTE_PLAYER_ACK", "CHAT_MUTE_PLAYER_REJ",
            TBool("enable"),
            TString("hashed_id", regexp: "[0-9a-zA-Z]{32}")) { own = Repeats(6, argument: 1) },
        new(MethodName.SetDisplayName, "SET_DISPLAY_NAME", "social", "SET_DISPLAY_NAME_ACK", "SET_DISPLAY_NAME_REJ",
            TString("name", min: 1, max: 50)),
        new(MethodName.SearchPlayer, "SEARCH_PLAYER", "social", "SEARCH_PLAYER_ACK", "SEARCH_PLAYER_REJ", TString("name", min: 3, max: 50)),
    ];
}
