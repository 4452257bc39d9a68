using client.shop.gifts;
using client.social.profile;
using core.api;
using core.models.players;

namespace client.social;

// What the account can do with a player. Nothing here changes the profile: views follow the server's events.
public sealed partial class PlayerProfile
{
    [Given] public void ShowProfileWindow() => ProfileWindow.ShowProfileWindow(id);

    public void AddFriend(Action<Message>? onFriendAdded = null, Action<Refusal>? onError = null,
        Widget? by = null)
    {
        Refuse(IsCurrentUser, "Can't add self as friend!");
        Requests.Ask(MethodName.SendFriendRequest, [id], by: by, onAnswer: onFriendAdded, onRefusal: onError);
    }

    /// <param name="confirm">Asks the player first.</param>
    public void Unfriend(Action<Message>? onUnfriend = null, Action<Refusal>? onError = null,
        bool confirm = false, Widget? by = null)
    {
        Refuse(IsCurrentUser, "Can't unfriend self!");
        if (confirm) WindowManager.Instance.PromptYesNo(Localized.Get("profile", "PROMPT_UNFRIEND", new LParams { ["name"] = name }), Send);
        else Send();

        // Both may end it at the same time: then it is done.
        void Send() => Requests.Ask(MethodName.DeleteFriend, [id], by: by, onAnswer: onUnfriend, onRefusal: onError,
            words: _ => Player.getProfile(id) is { is_friend: false } ? "" : null);
    }

    public void Block(Action<Message>? onBlocked = null, Action<Refusal>? onError = null, Widget? by = null)
    {
        Refuse(IsCurrentUser, "Can't block self!");
        Refuse(is_muted, $"Player {name} is already blocked!");
        Requests.Ask(MethodName.ChatMutePlayer, [true, id], by: by, onAnswer: onBlocked, onRefusal: onError);
    }

    public void Unblock(Action<Message>? onUnblocked = null, Action<Refusal>? onError = null,
        Widget? by = null)
    {
        Refuse(IsCurrentUser, "Can't unblock self!");
        Refuse(!is_muted, $"Player {name} is already unblocked!");
        Requests.Ask(MethodName.ChatMutePlayer, [false, id], by: by, onAnswer: onUnblocked, onRefusal: onError);
    }

    public void SendChips() => SendChipsWindow.SendChipsTo(id, name);

    public bool CanJoin() => is_online && games.Any(IsOpenToUs);

    /// <summary>The player's poker tables at which the account may sit down, the one to join first.</summary>
    public PlayerGameObj[] GetOrderedGames() =>
        [.. games.Where(IsOpenToUs).OrderBy(game => PrivacyPriority(game.privacy_level)).ThenByDescending(game => game.player_state)];

    public void Join(Widget? by = null)
    {
        if (GetOrderedGames() is [var first, ..]) MultiTable.Instance.JoinGameByIname(first.iname, by: by);
    }

    public static int PrivacyPriority(string level) => level switch
    {
        "FRIENDS_ONLY" => 4,
        "PUBLIC" => 3,
        "SUBSCRIBERS_ONLY" => 2,
        _ => 1,
    };

    private bool IsOpenToUs(PlayerGameObj game) => game.iname.Contains("tpoker") && game.type == "plain"
        && game.privacy_level switch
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
