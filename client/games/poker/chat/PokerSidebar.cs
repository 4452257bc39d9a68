using core.api;
using core.models;

namespace client.games.poker.chat;

/// <summary>
/// A table's chat and log as two folding sections beside it. The poker window holds
/// one, but neither shows nor binds it.
/// </summary>
public sealed class PokerSidebar : Component
{
    private const int ChatSection = 0, HistorySection = 1;

    private TableChatHandler? tableChat;
    private TableHistoryHandler? tableHistory;

    public Label tableChatText = null!, tableHistoryText = null!;
    public TextInput tableChatInput = null!;
    public SegmentedPanel panelHandler = null!;

    /// <summary>How the chat was left last.</summary>
    public static bool chatOpen { get; private set; } = true;

    /// <summary>How the log was left last.</summary>
    public static bool historyOpen { get; private set; } = true;

    public void InitializeTable(GameCore game)
    {
        DetachTable();
        tableChat = new TableChatHandler();
        tableChat.OnSendingAllowed += OnTableChatSendingAllowed;
        tableChat.SubscribeToGame(game);
        tableChat.OnMessage += OnTableChatMessage;
        tableHistory = new TableHistoryHandler();
        tableHistory.SubscribeToGame(game);
        tableHistory.OnNewItem += OnTableHistory;
        OnTableChatMessage("");
        OnTableHistory("");
    }

    public void DetachTable()
    {
        tableChat?.UnsubscribeFromGame();
        tableChat = null;
        tableHistory?.UnsubscribeFromGame();
        tableHistory = null;
    }

    [Given] public void ToggleTableChat() => panelHandler.TogglePanel(ChatSection);

    [Given] public void ToggleTableHistory() => panelHandler.TogglePanel(HistorySection);

    public void OnPanelWillOpen(int idx)
    {
        Remember(idx, true);
        if (idx == HistorySection) TableHistoryScrollToBottom();
        else if (idx == ChatSection && IsLive) Run(ScrollToBottom());
    }

    public void OnTableChatSendingAllowed(bool allowed)
    {
        if (!allowed) tableChatInput.Text = "";
        tableChatInput.Show(allowed);
    }

    public void OnTableChatMessage(string text)
    {
        if (tableChat == null) return;
        tableChatText.ShowLines(tableChat.GetHistory());
        if (IsLive) Run(ScrollToBottom());
    }

    public void OnTableHistory(string text)
    {
        if (tableHistory == null) return;
        tableHistoryText.ShowLog(tableHistory.GetHistory());
        TableHistoryScrollToBottom();
    }

    protected override void Build()
    {
        tableChatText = ChatKit.History(true);
        tableHistoryText = ChatKit.History(true);
        tableChatInput = ChatKit.Line(MethodName.Chat.MaxLength("text"), Send);
        SegmentedPanel.Panel[] sections =
        [
            ChatKit.Section("icons/chat", "game", "CHAT", ChatKit.Page(tableChatText, tableChatInput)),
            ChatKit.Section("icons/log", "game", "GAME_HISTORY", ChatKit.Page(tableHistoryText)),
        ];
        ChatKit.Stack(Node, 272, sections);
        panelHandler = Node.Add(new SegmentedPanel { panels = sections });
        panelHandler.OnPanelWillOpen += OnPanelWillOpen;
        panelHandler.OnPanelWillClose += OnPanelWillClose;
    }

    protected override void OnDestroyed() => DetachTable();

    private static void OnPanelWillClose(int idx) => Remember(idx, false);

    private static void Remember(int idx, bool open)
    {
        if (idx == ChatSection) chatOpen = open;
        else if (idx == HistorySection) historyOpen = open;
    }

    private void Send()
    {
        if (tableChat is { CanSendMessage: true }) tableChat.SendMessage(tableChatInput.Take());
    }

    private Steps ScrollToBottom()
    {
        yield return Wait.Frame;
        tableChatText.ScrollToBottom();
    }

    private void TableHistoryScrollToBottom() => tableHistoryText.ScrollToBottom();
}
