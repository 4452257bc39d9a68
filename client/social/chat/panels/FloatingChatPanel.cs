using System.Globalization;
using core.models.players;

namespace client.social.chat.panels;

/// <summary>
/// The private conversations in a panel that floats over any screen. While it is
/// closed, new messages come as toasts.
/// </summary>
public sealed partial class FloatingChatPanel : ConversationPanel
{
    private const int MAX_NOTIFICATION_LENGTH = 70, LastMessageLength = 25;

    private Tween? panelSizeRoutine;

    /// <summary>Seconds that the list takes to widen or narrow.</summary>
    public float panelSizeAnimDuration = 0.65f;

    /// <summary>Does nothing: conversations are begun in the chat window.</summary>
    [Given] public static void StartPrivateChatWith(string userId) { }

    /// <summary>Opens with the newest conversation. Without any it opens only for a VIP.</summary>
    public void Show()
    {
        var newest = privateChat.GetConversations(ConversationOrder.LastMessage).FirstOrDefault();
        if (newest == null && !Player.self.subs_active)
        {
            OfferVip();
            return;
        }
        ShowContent(newest != null);
        mainPanel.Active = true;
        resizablePanel.Open();
        SortConversationButtons();
        if (newest != null) ShowConversation(newest);
    }

    public void Close()
    {
        if (mainPanel.Active) resizablePanel.Close();
    }

    public void ToggleVisibility()
    {
        if (mainPanel.Active) Close();
        else Show();
    }

    public override void ShowConversation(Conversation convo)
    {
        if (convo != activeConversation) OpenConversation(convo);
        ShowStatus(convo);
        UpdateIndicators();
    }

    public void UpdateIndicators()
    {
        indicator.Active = privateChat.TotalUnread >= 1;
        indicatorText.Text = privateChat.TotalUnread.ToString(CultureInfo.InvariantCulture);
    }

    public void ToggleConversationPanelSize()
    {
        if (leftPanel.Rect.SizeDelta.X < leftPanelMaxSize) ExpandConversationPanel();
        else ShrinkConversationPanel();
    }

    public void ExpandConversationPanel() => ResizeList(leftPanelMaxSize, 0);

    public void ShrinkConversationPanel() => ResizeList(leftPanelMinSize, 180);

    public override void OnPrivateMessageReceived(Conversation convo, string message)
    {
        var button = GetConversationButton(convo, true);
        if (!mainPanel.Active)
        {
            UpdateIndicators();
            NotificationManager.Instance.AddStackedNotification(
                "CHAT_" + convo.UserId, convo.Username + ": " + StringWithEllipse(MAX_NOTIFICATION_LENGTH, message), convo.AvatarURL, () => { });
        }
        else if (!convo.IsOpen)
        {
            button.SetUnreadCount(convo.UnreadCount);
            ShowContent(true);
        }
        else if (convo == activeConversation)
        {
            ShowStatus(convo);
            ShowHistory(convo);
        }
        else convo.SetOpen(false);
        button.ShowLastMessage(StringWithEllipse(LastMessageLength, message));
    }

    public override void OnPrivateMessageUnreadCount(Conversation convo, int newUnreadCount,
        int totalUnreadCount)
    {
        base.OnPrivateMessageUnreadCount(convo, newUnreadCount, totalUnreadCount);
        UpdateIndicators();
    }

    public override void OnPrivateMessageUserOnlineChanged(Conversation convo, bool isOnline)
    {
        GetConversationButton(convo, true).Avatar.SetOnlineState(isOnline, true);
        if (convo == activeConversation) ShowStatus(convo);
    }

    protected override void OnStarted()
    {
        if (IsUnwanted) Node.Destroy();
    }

    protected override void OnDisabled()
    {
        panelSizeRoutine?.Stop();
        CloseConversation();
    }

    // Left as it is, a panel that has faded out would count as open, and take new messages for read.
    private void OnFadedOut()
    {
        mainPanel.Active = false;
        foreach (var convo in privateChat.GetConversations(ConversationOrder.Username)) convo.SetOpen(false);
        CloseConversation();
    }

    private void ShowContent(bool anyConversation)
    {
        contentPanel.Active = anyConversation;
        noConversationPanel.Active = !anyConversation;
    }

    private void ShowStatus(Conversation convo)
    {
        inputPanel.Active = convo.IsOnline;
        offlinePanel.Active = !convo.IsOnline && Player.self.subs_active;
        vipPanel.Active = !convo.IsOnline && !Player.self.subs_active;
        offlinePanel.Below<Label>()!.Text = Localized.Get("chat", "USER_OFFLINE", new LParams { ["name"] = convo.Username });
    }

    private void ResizeList(float to, float buttonRotation)
    {
        if (panelSizeRoutine is not { IsRunning: true })
            panelSizeRoutine = ConversationPanelSizeAnimation(to, buttonRotation);
    }

    private Tween ConversationPanelSizeAnimation(float to, float buttonRotation)
    {
        var from = leftPanel.Rect.SizeDelta.X;
        var arrow = panelSizeButtonImage.Node;
        var turned = arrow.Euler.Z;
        return Tween.Run(this, panelSizeAnimDuration, part =>
        {
            SetListWidth(Ease.SmoothStep(from, to, part));
            arrow.Euler = new Vector3(0, 0, Ease.SmoothStep(turned, buttonRotation, part));
        });
    }

    private void SetListWidth(float width)
    {
        leftPanel.Rect.SizeDelta = leftPanel.Rect.SizeDelta with { X = width };
        rightPanel.Rect.SizeDelta = rightPanel.Rect.SizeDelta with { X = -width };
    }
}
