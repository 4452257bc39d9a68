using core.api;
using core.state;

namespace client.social.chat.panels;

/// <summary>
/// What the unified and the floating chat panel have in common: a button for each private conversation, and
/// one conversation that is shown. Both are switched off, and remove themselves. Whoever keeps one also gives
/// it the store and calls its handlers.
/// </summary>
public abstract partial class ConversationPanel : Component
{
    private readonly Dictionary<Conversation, ConversationButton> conversationButtons = [];

    /// <summary>It stays although such panels are switched off: for a developer who wants to try it.</summary>
    public bool Kept;

    public PrivateChatHandler privateChat = null!;
    public Node privateChatUserListContainer = null!;
    public Func<ConversationButton> privateChatUserPrototype = static () => new();
    public Label privateChatText = null!;
    public TextInput privateChatInput = null!;

    public static bool IsEnabled => false;

    public Conversation? activeConversation { get; private set; }

    protected bool IsUnwanted => !IsEnabled && !Kept;

    public abstract void ShowConversation(Conversation convo);

    public abstract void OnPrivateMessageReceived(Conversation convo, string message);

    public virtual void OnPrivateMessageUnreadCount(Conversation convo, int newUnreadCount,
        int totalUnreadCount) =>
        GetConversationButton(convo, true).SetUnreadCount(convo.UnreadCount);

    public virtual void OnPrivateMessageUserOnlineChanged(Conversation convo, bool isOnline) { }

    /// <summary>The button of a conversation, made when there is none.</summary>
    public ConversationButton GetConversationButton(Conversation convo, bool sort)
    {
        if (conversationButtons.TryGetValue(convo, out var button)) return button;
        privateChatUserListContainer.Holding(button = privateChatUserPrototype());
        button.Button.Clicked.Add(() => ShowConversation(convo));
        button.Avatar.SetupAvatar(convo.UserId);
        button.UsernameText.Text = convo.Username;
        button.SetLastMessage("");
        button.SetUnreadCount(convo.UnreadCount);
        conversationButtons[convo] = button;
        if (sort) SortConversationButtons();
        return button;
    }

    public void SortConversationButtons()
    {
        foreach (var (place, convo) in privateChat.GetConversations(ConversationOrder.Username).Index())
            GetConversationButton(convo, false).Node.Index = place;
    }

    /// <summary>For when a login has emptied the store.</summary>
    public void ForgetConversations()
    {
        CloseConversation();
        privateChatUserListContainer.DestroyChildren();
        conversationButtons.Clear();
        privateChatText.Text = "";
    }

    protected static void OfferVip() =>
        WindowManager.Instance.MessageBoxBuyVIP(Localization.getString("alert", "PRIVATE_CHAT_REJ_SUBSCRIPTION_EXPIRED"));

    /// <summary>Makes the parts that both panels have; they hang them where they like.</summary>
    protected override void Build()
    {
        privateChatText = ChatKit.History(false);
        privateChatInput = ChatKit.Line(MethodName.PrivateChat.MaxLength("text"), () => activeConversation?.SendMessage(privateChatInput.Take()));
        privateChatUserListContainer = Column(6).Fill().Align(Edge.Top);
    }

    protected void OpenConversation(Conversation convo)
    {
        activeConversation = convo;
        convo.SetOpen(true);
        GetConversationButton(convo, true).SetUnreadCount(0);
        foreach (var (other, button) in conversationButtons) button.Chosen = other == convo;
        ShowHistory(convo);
    }

    protected void CloseConversation()
    {
        activeConversation?.SetOpen(false);
        activeConversation = null;
        foreach (var button in conversationButtons.Values) button.Chosen = false;
    }

    protected void ShowHistory(Conversation convo)
    {
        privateChatText.Text = convo.GetHistory().TrimEnd('\n');
        privateChatText.ScrollToBottom();
    }
}
