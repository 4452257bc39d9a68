using core.models.players;
using core.state.alerts;

namespace client.social.chat;

/// <summary>
/// Keeps the private conversations from one login to the next, and tells the views about every change.
/// </summary>
public sealed class PrivateChatHandler : Singleton<PrivateChatHandler>
{
    private readonly OrderedDictionary<string, ConversationData> conversations = [];
    private readonly Subscriptions subscriptions = new();
    private int totalUnread;

    public delegate void MessageReceivedDelegate(Conversation convo, string message);

    public delegate void UnreadCountChangedDelegate(Conversation convo, int newUnreadCount,
        int totalUnreadCount);

    public delegate void UserOnlineChanged(Conversation convo, bool isOnline);

    public event MessageReceivedDelegate? OnMessageReceived;
    public event UnreadCountChangedDelegate? OnUnreadCountChanged;
    public event UserOnlineChanged? OnUserOnlineChanged;

    /// <summary>Somebody wants a view to open the talk with this peer.</summary>
    public event Action<string>? OnStartConversation;

    /// <summary>A login has emptied the store; the conversations that views hold are no longer in it.</summary>
    public event Action? OnCleared;

    public int ConversationCount => conversations.Count;
    public int TotalUnread => totalUnread;

    /// <summary>Everybody may answer; only a VIP writes first.</summary>
    public bool CanCreateConversation => Player.self.subs_active;

    [Given] public static void StartConversationWith(string userId) => Instance.OnStartConversation?.Invoke(userId);

    public Conversation[] GetConversations(ConversationOrder order)
    {
        var all = conversations.Values.Select(data => data.ConversationPublic);
        return order == ConversationOrder.Username
            ? [.. all.OrderBy(convo => convo.Username, StringComparer.CurrentCulture)]
            : [.. all.OrderByDescending(convo => convo.LastMessage)];
    }

    public Conversation? GetConversation(string userId) =>
        conversations.GetValueOrDefault(userId)?.ConversationPublic;

    public bool ConversationExists(string userId) => conversations.ContainsKey(userId);

    /// <summary>Starts a conversation as soon as the peer's profile is known.</summary>
    public void CreateConversation(string userId, Action<Conversation>? onCreated)
    {
        if (!CanCreateConversation)
            throw new InvalidOperationException("Creating new conversations is not allowed!");
        ProfileRequests.Get(userId, peer =>
        {
            var convo = CreateConversation(peer);
            onCreated?.Invoke(convo);
        });
    }

    /// <summary>The conversation with this player, made when there is none.</summary>
    public Conversation CreateConversation(PlayerProfile p) => CreateData(p).ConversationPublic;

    /// <summary>The server has refused a message because the player of this name is away.</summary>
    public void OnUserOfflineReject(string username) =>
        SetOnline(conversations.Values.FirstOrDefault(data => data.Username == username), false);

    public void OnLogin(Message message)
    {
        conversations.Clear();
        totalUnread = 0;
        OnCleared?.Invoke();
    }

    public void OnChatReceived(Message message)
    {
        var chat = QuorraObj.From<ChatMessage>(message.data);
        if (conversations.TryGetValue(chat.OtherUserID(), out var data)) Receive(data, chat);
        else ProfileRequests.Get(chat.OtherUserID(), peer => Receive(CreateData(peer), chat), () => ReceiveWithoutProfile(chat));
    }

    /// <summary>Views then read the new name.</summary>
    public void OnRenamed(Message message)
    {
        if (conversations.GetValueOrDefault(message.PlayerId()) is { } data) SetOnline(data, data.IsOnline);
    }

    public void OnFriendLoggedIn(Message message) =>
        SetOnline(conversations.GetValueOrDefault(message.PlayerId()), true);

    public void OnFriendLoggedOut(Message message) =>
        SetOnline(conversations.GetValueOrDefault(message.PlayerId()), false);

    /// <summary>
    /// Only friends are announced when they come back; of anybody else a new profile tells it. A friend's tells also who has gone
    /// while nobody could announce it.
    /// </summary>
    public void OnProfile(Message message)
    {
        if (conversations.GetValueOrDefault(message.PlayerId()) is not { } data) return;
        var profile = new PlayerProfile(message.data);
        if (profile.is_online != data.IsOnline && (profile.is_online || profile.is_friend)) SetOnline(data, profile.is_online);
    }

    internal void MarkRead(ConversationData data)
    {
        if (data.UnreadCount < 1) return;
        if (totalUnread < data.UnreadCount)
            Log.Warning($"Unread count less than zero; removing {data.UnreadCount} unread messages "
                + $"from conversation with {data.Username} ({data.UserId})");
        totalUnread = Math.Max(0, totalUnread - data.UnreadCount);
        data.UnreadCount = 0;
        OnUnreadCountChanged?.Invoke(data.ConversationPublic, 0, totalUnread);
    }

    protected override void OnSingle()
    {
        subscriptions.Add(PlayerCallbacks.SELF_LOGGED_IN, OnLogin);
        subscriptions.Add(PlayerCallbacks.CHAT_RECEIVED, OnChatReceived);
        subscriptions.Add(PlayerCallbacks.UPDATE_PROFILE, OnProfile);
        subscriptions.Add(NotificationType.PLAYER_NAME_CHANGED, OnRenamed);
        subscriptions.Add(NotificationType.FRIEND_LOGGED_IN, OnFriendLoggedIn);
        subscriptions.Add(NotificationType.FRIEND_LOGGED_OUT, OnFriendLoggedOut);
        AlertManager.UserOffline += OnUserOfflineReject;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        subscriptions.Clear();
        AlertManager.UserOffline -= OnUserOfflineReject;
    }

    private ConversationData CreateData(PlayerProfile peer)
    {
        if (!conversations.TryGetValue(peer.id, out var data))
            conversations[peer.id] = data = new ConversationData(this, peer);
        return data;
    }

    // No message is lost with a profile: it names both sides itself.
    private void ReceiveWithoutProfile(ChatMessage chat)
    {
        var own = PlayerProfile.CheckCurrentUser(chat.sender_id);
        // Somebody else may have logged in meanwhile.
        if (!own && !PlayerProfile.CheckCurrentUser(chat.rcpt_id)) return;
        Receive(CreateData(new PlayerProfile { id = chat.OtherUserID(), name = own ? chat.rcpt : chat.sender, is_online = true }), chat);
    }

    private void Receive(ConversationData data, ChatMessage chat)
    {
        var own = PlayerProfile.CheckCurrentUser(chat.sender_id);
        data.AddMessage(new ConversationLine(chat.sender, chat.text, own));
        // Only friends are announced when they come back, but whoever writes is here and can be answered.
        if (!own && !data.IsOnline) SetOnline(data, true);
        if (!own && !data.IsOpen)
        {
            data.UnreadCount++;
            totalUnread++;
            OnUnreadCountChanged?.Invoke(data.ConversationPublic, data.UnreadCount, totalUnread);
        }
        OnMessageReceived?.Invoke(data.ConversationPublic, chat.text);
    }

    private void SetOnline(ConversationData? data, bool online)
    {
        if (data == null) return;
        data.IsOnline = online;
        OnUserOnlineChanged?.Invoke(data.ConversationPublic, online);
    }
}
