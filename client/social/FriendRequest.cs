using core.api;
using core.models.players;

namespace client.social;

/// <summary>A friendship offered to the account, or by it; the fields describe the other player.</summary>
public sealed class FriendRequest : QuorraObj
{
    public string id = "";
    public string name = "";
    public DateTime? reg_date;
    public string avatar_url = "";
    public DateTime? request_date;
    public bool is_subscribed;
    public bool initiated_by_me;

    public FriendRequest() { }

    public FriendRequest(object? source) => Initialize(source);

    /// <summary>
    /// The other player's profile; of somebody whom the core doesn't know, as much as the request tells.
    /// </summary>
    public PlayerProfile GetProfile() => Player.getProfile(id) is { } known
        ? new PlayerProfile(known)
        : new PlayerProfile { id = id, name = name, avatar_url = avatar_url, reg_date = reg_date, is_subscribed = is_subscribed };

    public void Accept(Action<Message>? onAccepted = null, Action<Refusal>? onError = null, Widget? by = null)
    {
        Log.Plain($"Accepting request of {name} (#{id})");
        Requests.Ask(MethodName.AcceptFriendRequest, [id], by: by, onAnswer: onAccepted, onRefusal: onError);
    }

    /// <summary>Takes the own request back, or declines the other player's.</summary>
    public void Dismiss(Action<Message>? onDismissed = null, Action<Refusal>? onError = null,
        Widget? by = null)
    {
        Log.Plain($"Dismissing request of {name} (#{id}), initiated by {(initiated_by_me ? "me" : "other user")}");
        var request = initiated_by_me ? MethodName.DeleteFriendRequest : MethodName.RejectFriendRequest;
        // The other side may have ended it at the same time: then it is done.
        Requests.Ask(request, [id], by: by, onAnswer: onDismissed, onRefusal: onError,
            words: _ => Player.getFriendRequest(id) == null ? "" : null);
    }
}
