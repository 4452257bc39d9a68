using client.games.poker;
using client.social.chat;
using client.social.chat.panels;
using core.models.players;

namespace client.diagnostics.panels;

/// <summary>
/// Brings the panels that the player never sees to one of the house's poker tables,
/// and connects them as the game doesn't.
/// </summary>
public static class TableScenes
{
    private const string Table = "tpoker_holdem_nl_jp-1";
    private const int Peers = 3;

    private static WindowManager Windows => WindowManager.Instance;

    public static void OpenBackgroundChooser() => AtTable(window =>
    {
        window.Compose(IconButton("icons/tables", Choose).Named("ChooserButton").At(Edge.TopLeft, 16, 150));
        Choose();

        static void Choose() => BackgroundChooserWindow.Choose(PokerGameWindow.game);
    });

    public static void OpenSidebar() => AtTable(window => window.Node.Add(new SidebarKeeper()));

    public static void OpenUnifiedChat() => AtTable(window =>
    {
        var panel = UnifiedChatPanel.Instance = new UnifiedChatPanel { Kept = true };
        Connect(panel);
        panel.panelHandler.OnPanelWillOpen += panel.OnPanelWillOpen;
        panel.panelHandler.OnPanelWillClose += UnifiedChatPanel.OnPanelWillClose;
        Windows.OnBeforeWindowChange += panel.OnBeforeWindowChange;
        panel.OnBeforeWindowChange(null, window);
    });

    public static void OpenFloatingChat() => AtTable(_ =>
    {
        var panel = new FloatingChatPanel { Kept = true };
        Connect(panel);
        panel.headerButton.Clicked.Add(panel.ToggleVisibility);
        panel.closeButton.Clicked.Add(panel.Close);
        // The profiles of the peers are still on their way.
        panel.After(1, panel.Show);
    });

    public static void OpenSegmentedChat() => Put(new ChatPanelSegmented());

    /// <summary>Lays something over all windows, below the side menu.</summary>
    internal static void Put(Node panel) => Scenes.Add(Canvas(CanvasOrder.Windows + 1, panel));

    private static void AtTable(Action<Window> open)
    {
        MultiTable.Instance.JoinGameByIname(Table);
        Persistent.firstPersistent!.Run(Arrive());

        Steps Arrive()
        {
            yield return Wait.Until(() => Windows.CurrentWindow is PokerGameWindow && PokerGameWindow.game.game_state_received);
            // The change of windows ends a frame later.
            yield return Wait.Frame;
            open(Windows.CurrentWindow!);
        }
    }

    private static void Connect(ConversationPanel panel)
    {
        var store = panel.privateChat = PrivateChatHandler.Instance;
        // The chat window would close every conversation that it doesn't show itself.
        store.OnMessageReceived -= ((PrivateChatWindow)Windows.GetWindow(WindowID.MenuChat)!).OnMessageReceived;
        store.OnMessageReceived += panel.OnPrivateMessageReceived;
        store.OnUnreadCountChanged += panel.OnPrivateMessageUnreadCount;
        store.OnUserOnlineChanged += panel.OnPrivateMessageUserOnlineChanged;
        store.OnCleared += panel.ForgetConversations;
        Put(panel);
        if (!store.CanCreateConversation) return;
        // Somebody to talk to: the regulars answer.
        foreach (var player in PokerGameWindow.game.players.Where(player => player is { id: not null } && player.id != Player.self.id).Take(Peers))
            store.CreateConversation(player!.id!, convo => panel.GetConversationButton(convo, true));
    }
}
