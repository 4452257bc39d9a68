using client.games.poker;
using core.models;
using core.models.players;

namespace client.social.chat.panels;

/// <summary>A side panel for all talk: the private conversations and, at a poker table, its chat and its log.</summary>
public sealed partial class UnifiedChatPanel : ConversationPanel
{
    private const int ChatSegment = 1, HistorySegment = 2;
    private const float CONTENT_Y = -ChatKit.BodyTop;

    private readonly List<Node> newConversationButtons = [];
    private TableChatHandler? tableChat;
    private TableHistoryHandler? tableHistory;
    private Tween? conversationRoutine;

    /// <summary>Seconds of a slide.</summary>
    public float privateChatAnimationDuration = 0.4f;

    /// <summary>None, unless whoever keeps a panel says so.</summary>
    public static UnifiedChatPanel? Instance { get; set; }

    private bool IsSliding => conversationRoutine is { IsRunning: true };

    /// <summary>The table's two segments are there only while the poker window is.</summary>
    public void OnBeforeWindowChange(Window? from, Window to)
    {
        if (to.ID == WindowID.PokerGame)
        {
            AttachTableChat(PokerGameWindow.game);
            AttachTableHistory(PokerGameWindow.game);
            ShowTableSegments(true);
            tableChatText.Text = tableHistoryText.Text = "";
        }
        if (from?.ID != WindowID.PokerGame) return;
        DetachTable();
        ShowTableSegments(false);
    }

    public void AttachTableChat(GameCore game)
    {
        DetachTableChat(game);
        tableChat = new TableChatHandler();
        tableChat.OnMessage += OnTableChatMessage;
        tableChat.OnSendingAllowed += OnTableChatSendingAllowed;
        tableChat.SubscribeToGame(game);
    }

    public void AttachTableHistory(GameCore game)
    {
        DetachTableHistory(game);
        tableHistory = new TableHistoryHandler();
        tableHistory.OnNewItem += OnTableHistory;
        tableHistory.SubscribeToGame(game);
    }

    /// <param name="game">Not read: the feed knows its table.</param>
    public void DetachTableChat(GameCore? game)
    {
        tableChat?.UnsubscribeFromGame();
        tableChat = null;
    }

    /// <inheritdoc cref="DetachTableChat"/>
    public void DetachTableHistory(GameCore? game)
    {
        tableHistory?.UnsubscribeFromGame();
        tableHistory = null;
    }

    public void OnPanelWillOpen(int idx)
    {
        if (idx == HistorySegment) tableHistoryText.ScrollToBottom();
        else if (idx == ChatSegment) tableChatText.ScrollToBottom();
    }

    /// <summary>A segment that folds needs nothing.</summary>
    public static void OnPanelWillClose(int idx) { }

    public void OnTableChatMessage(string msg)
    {
        tableChatText.ShowLines(tableChat?.GetHistory() ?? "");
        tableChatText.ScrollToBottom();
    }

    public void OnTableHistory(string msg)
    {
        tableHistoryText.ShowLog(tableHistory?.GetHistory() ?? "");
        tableHistoryText.ScrollToBottom();
    }

    public void OnTableChatSendingAllowed(bool sendingAllowed)
    {
        if (!sendingAllowed) tableChatInput.Text = "";
        tableChatInput.Interactable = sendingAllowed;
    }

    public override void OnPrivateMessageReceived(Conversation convo, string message)
    {
        var button = GetConversationButton(convo, true);
        if (!convo.IsOpen) button.SetUnreadCount(convo.UnreadCount);
        else if (convo == activeConversation) ShowHistory(convo);
        else
        {
            Log.Error("Open conversation is not the active conversation! [UNIFIED]");
            convo.SetOpen(false);
        }
        button.ShowLastMessage(message);
    }

    public override void ShowConversation(Conversation convo)
    {
        if (IsSliding || convo == activeConversation) return;
        privateChatConversationHeader.Text = convo.Username;
        conversationRoutine = AnimateConversationIn();
        OpenConversation(convo);
    }

    /// <summary>Slides back to the list.</summary>
    public void HideConversation()
    {
        if (IsSliding) return;
        CloseConversation();
        conversationRoutine = AnimateUserPanelIn();
    }

    /// <summary>Offers the friends who are here, and with whom there is no conversation yet.</summary>
    public void ShowNewConversation()
    {
        if (IsSliding) return;
        foreach (var button in newConversationButtons) button.Destroy();
        newConversationButtons.Clear();
        newConversationButtons.AddRange(Player.getFriends().Select(friend => new PlayerProfile(friend))
            .Where(friend => friend.is_online && !privateChat.ConversationExists(friend.id))
            .DistinctBy(friend => friend.id)
            .OrderByDescending(friend => friend.name, StringComparer.CurrentCulture)
            .Select(FriendButton));
        privateChatNewMessageNoFriends.Active = newConversationButtons.Count == 0;
        privateChatNewMessageHasFriends.Active = newConversationButtons.Count > 0;
        conversationRoutine = AnimateNewMessagePanelIn();
    }

    protected override void OnCreated()
    {
        if (IsUnwanted) Node.Destroy();
    }

    protected override void OnDestroyed()
    {
        DetachTable();
        CloseConversation();
        if (Instance == this) Instance = null;
    }

    private void DetachTable()
    {
        DetachTableChat(null);
        DetachTableHistory(null);
    }

    private void ShowTableSegments(bool visible)
    {
        panelHandler.SetPanelVisibility(ChatSegment, visible);
        panelHandler.SetPanelVisibility(HistorySegment, visible);
    }

    private void SendTableMessage()
    {
        if (tableChat is { CanSendMessage: true }) tableChat.SendMessage(tableChatInput.Take());
    }

    private Node FriendButton(PlayerProfile friend)
    {
        var button = privateChatFriendButtonPrototype();
        privateChatNewMessageContainer.Holding(button);
        button.Child<Label>("NameLabel").Text = friend.name;
        var avatar = button.Below<AvatarComponent>()!;
        avatar.SetupAvatar(friend);
        avatar.SetOnlineState(false, false);
        button.Child<Button>("Button").Clicked.Add(() =>
        {
            if (privateChat.CanCreateConversation) ShowConversation(privateChat.CreateConversation(friend));
            else OfferVip();
        });
        return button;
    }

    private Tween AnimateConversationIn()
    {
        privateChatConversationPanel.Active = true;
        privateChatNewMessagePanel.Active = false;
        return Slide(0, 1);
    }

    private Tween AnimateNewMessagePanelIn()
    {
        privateChatConversationPanel.Active = false;
        privateChatNewMessagePanel.Active = true;
        return Slide(0, 1);
    }

    private Tween AnimateUserPanelIn() => Slide(1, 0);

    // The content is two pages wide: the list, and at its right whatever the list leads to.
    private Tween Slide(int fromPage, int toPage)
    {
        var content = privateChatInnerContent.Rect;
        var page = content.Width / 2;
        return Tween.Run(this, privateChatAnimationDuration,
            part => content.AnchoredPosition = new Vector2(-page * Ease.SmoothStep(fromPage, toPage, part), CONTENT_Y));
    }
}
