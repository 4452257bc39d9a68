using client.shell.utils;
using client.shop.vip;
using core.models.players;

namespace client.social.chat;

/// <summary>
/// The private conversations: a list of them, and one to read and to write in. While it is closed it raises a toast for each
/// message and keeps the number in the side menu.
/// </summary>
public sealed partial class PrivateChatWindow : Window
{
    private const int MAX_NOTIFICATION_LENGTH = 70;

    // The peer to open at the next showing, and whether that was asked for just now.
    private static string showOnActivate = "";
    private static bool justAsked;

    private readonly Dictionary<Conversation, ConversationButton> conversationButtons = [];
    private Conversation? activeConversation, lastConversation;
    private bool isActive;

    private static PrivateChatHandler Store => PrivateChatHandler.Instance;

    public static void StartPrivateChatWith(string userid)
    {
        showOnActivate = userid;
        justAsked = true;
        WindowManager.Instance.ShowWindow(WindowID.MenuChat);
    }

    public void SendChatMessage()
    {
        if (activeConversation is not { } convo || ChatInput.Text.Trim() == "") return;
        var text = ChatInput.Text;
        convo.SendMessage(text, onLost: refusal => PutBack(convo, text)
            ? null
            : $"{refusal.Words} {Localized.Get("chat", "LOST_LINE", new LParams { ["text"] = text })}".Trim());
        ChatInput.Text = "";
        ChatInput.Edit();
    }

    public override void OnActivated()
    {
        base.OnActivated();
        // Whoever turned VIP down is not kept from the own messages by that old wish.
        if (!justAsked && !Store.CanCreateConversation) showOnActivate = "";
        justAsked = false;
        if (!MayOpen())
        {
            WindowManager.Instance.CloseWindow(ID);
            VIPRequestWindow.Show(ID);
            return;
        }
        CreateAllButtons();
        isActive = true;
        ShowPanels(Store.ConversationCount > 0);
        if (showOnActivate != "" && !Store.ConversationExists(showOnActivate))
        {
            Store.CreateConversation(showOnActivate, OnConversationCreated);
            return;
        }
        if (Pick() is not { } convo) return;
        ActivateConversation(convo);
        showOnActivate = "";
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        CloseConversation();
        DestroyButtons();
        isActive = false;
    }

    public void ActivateConversation(Conversation convo)
    {
        ShowPanels(true);
        if (convo != activeConversation)
        {
            CloseConversation();
            activeConversation = lastConversation = convo;
            ChatInput.Text = convo.Draft;
            convo.SetOpen(true);
            showOnActivate = "";
            PeerScroll.ShowRow(GetConversationButton(convo, true));
        }
        ShowConversation(convo);
        NotificationManager.Instance.Withdraw(NoticeKey(convo));
        GetConversationButton(convo, true).UnreadCount.Count = 0;
        foreach (var (its, button) in conversationButtons) button.Chosen = its == convo;
        // Whoever has chosen by keys may still hold Enter, which would send what was begun.
        if (convo.IsOnline && (ChatInput.Text == "" || !Focus.ByKeys)) Focus.Set(ChatInput);
    }

    /// <summary>The button of a conversation, made when it has none.</summary>
    public ConversationButton GetConversationButton(Conversation convo, bool sort)
    {
        if (conversationButtons.TryGetValue(convo, out var button)) return button;
        conversationButtons[convo] = button = new ConversationButton().Built();
        userContainer.Holding(button);
        button.Setup(convo, ActivateConversation);
        if (sort) SortConversationButtons();
        return button;
    }

    public void CreateAllButtons()
    {
        DestroyButtons();
        SortConversationButtons();
    }

    public void DestroyButtons()
    {
        foreach (var button in conversationButtons.Values) button.Node.Destroy();
        conversationButtons.Clear();
    }

    public void SortConversationButtons()
    {
        foreach (var (place, convo) in Store.GetConversations(ConversationOrder.Username).Index())
            GetConversationButton(convo, false).Node.Index = place;
    }

    public void OnMessageReceived(Conversation convo, string message)
    {
        if (!convo.IsOpen)
        {
            // An own line may come back when the player has gone on already.
            if (convo.Lines[^1].IsOwn) return;
            var text = convo.Username + ": " + (message.Length > MAX_NOTIFICATION_LENGTH
                ? StringUtils.Start(message, MAX_NOTIFICATION_LENGTH - 3) + "..."
                : message);
            NotificationManager.Instance.AddStackedNotification(
                NoticeKey(convo), text, convo.AvatarURL, () => StartPrivateChatWith(convo.UserId));
            NotificationManager.Instance.Ring();
            if (isActive) ShowUnread(convo, convo.UnreadCount);
        }
        else if (convo == activeConversation) ShowConversation(convo);
        else
        {
            Log.Error("Open conversation is not the active conversation! [WINDOW]");
            convo.SetOpen(false);
        }
    }

    public void OnUnreadCount(Conversation convo, int newUnreadCount, int totalUnreadCount)
    {
        if (isActive) ShowUnread(convo, newUnreadCount);
        NotificationManager.Instance.SetNotificationBadge(totalUnreadCount, WindowManager.MenuItems.Chat);
    }

    public void OnUserOnlineChanged(Conversation convo, bool isOnline)
    {
        if (!isActive) return;
        GetConversationButton(convo, true).ShowName(convo);
        if (convo == activeConversation) ActivateConversation(convo);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Store.OnMessageReceived += OnMessageReceived;
        Store.OnUnreadCountChanged += OnUnreadCount;
        Store.OnUserOnlineChanged += OnUserOnlineChanged;
        Store.OnCleared += OnCleared;
    }

    private static string NoticeKey(Conversation convo) => "CHAT_" + convo.UserId;

    private static bool MayOpen() =>
        Player.self.subs_active || Store.ConversationCount > 0 && (showOnActivate == "" || Store.ConversationExists(showOnActivate));

    private Conversation? Pick() => showOnActivate != ""
        ? Store.GetConversation(showOnActivate)
        : activeConversation ?? (WindowManager.Instance.ActivatedFromBack ? lastConversation : null)
            ?? Store.GetConversations(ConversationOrder.Username).FirstOrDefault(convo => convo.UnreadCount > 0)
            ?? Store.GetConversations(ConversationOrder.LastMessage).FirstOrDefault();

    // The profile may come when the window has gone: a conversation opened then would swallow its messages unseen.
    private void OnConversationCreated(Conversation convo)
    {
        if (isActive && convo.UserId == showOnActivate) ActivateConversation(convo);
    }

    // What didn't arrive can be sent again. False when something else has been begun.
    private bool PutBack(Conversation convo, string text)
    {
        if (convo == activeConversation && ChatInput.Text == "") ChatInput.Text = text;
        return ChatInput.Text == text;
    }

    private void OnCleared()
    {
        showOnActivate = "";
        CloseConversation();
        lastConversation = null;
        DestroyButtons();
        ShowPanels(false);
    }

    // What was typed for one peer waits for the way back, and is never sent to the next.
    private void CloseConversation()
    {
        if (activeConversation is { } convo)
        {
            convo.SetOpen(false);
            convo.Draft = ChatInput.Text;
        }
        activeConversation = null;
        ChatInput.Text = "";
        ShowConversation(null);
    }

    private void ShowUnread(Conversation convo, int count)
    {
        ShowPanels(true);
        GetConversationButton(convo, true).UnreadCount.Count = count;
    }
}
