using client.shop.gifts;
using client.social.profile;
using core.api;
using core.models.players;

namespace client.social;

// What the account can do with a player. Nothing here changes the profile: views follow the server's events.
public sealed partial class PlayerProfile
{
    public void ShowProfileWindow() => ProfileWindow.ShowProfileWindow(id);

    public void AddFriend(Action<Message>? onFriendAdded = null, Action<Message>? onError = null)
    {
        Refuse(IsCurrentUser, "Can't add self as friend!");
        Requests.Api.callMethod(MethodName.SendFriendRequest, [id], onFriendAdded, onError);
    }

    /// <param name="confirm">Asks the player first.</param>
    public void Unfriend(Action<Message>? onUnfriend = null, Action<Message>? onError = null, bool confirm = false)
    {
        Refuse(IsCurrentUser, "Can't unfriend self!");
        if (confirm) WindowManager.Instance.PromptYesNo(Localized.Get("profile", "PROMPT_UNFRIEND", new LParams { ["name"] = name }), Send);
        else Send();

        void Send() => Requests.Api.callMethod(MethodName.DeleteFriend, [id], onUnfriend, onError);
    }

    public void Block(Action<Message>? onBlocked = null, Action<Message>? onError = null)
    {
        Refuse(IsCurrentUser, "Can't block self!");
        Refuse(is_muted, $"Player {name} is already blocked!");
        Requests.Api.callMethod(MethodName.ChatMutePlayer, [true, id], onBlocked, onError);
    }

    public void Unblock(Action<Message>? onUnblocked = null, Action<Message>? onError = null)
    {
        Refuse(IsCurrentUser, "Can't unblock self!");
        Refuse(!is_muted, $"Player {name} is already unblocked!");
        Requests.Api.callMethod(MethodName.ChatMutePlayer, [false, id], onUnblocked, onError);
    }

    public void SendChips() => SendChipsWindow.SendChipsTo(id, name);

    public bool CanJoin() => is_online && games.Any(IsOpenToUs);

    /// <summary>The player's poker tables at which the account may sit down, the one to join first.</summary>
    public PlayerGameObj[] GetOrderedGames() =>
        [.. games.Where(IsOpenToUs).OrderBy(game => PrivacyPriority(game.privacy_level)).ThenByDescending(game => game.player_state)];

    public void Join()
    {
        if (GetOrderedGames() is [var first, ..]) MultiTable.Instance.JoinGameByIname(first.iname);
    }

    public static int PrivacyPriority(string level) => level switch
    {
        "FRIENDS_ONLY" => 4,
        "PUBLIC" => 3,
        "SUBSCRIBERS_ONLY" => 2,
        _ => 1,
    };

    private bool IsOpenToUs(PlayerGameObj game) => game.iname.Contains("tpoker") && game.type == "plain" && game.privacy_level switch
    {
        "PRIVATE" => false,
        "FRIENDS_ONLY" => is_friend,
        "SUBSCRIBERS_ONLY" => Player.self.subs_active,
        _ => true,
    };

    private static void Refuse(bool impossible, string why)
    {
        if (impossible) throw new InvalidOperationException(why);
    }
}
