using core.api;

namespace client.social.chat.panels;

// Three segments along the left edge. In the first, two pages slide sideways.
public sealed partial class UnifiedChatPanel
{
    private const float Width = 300, BarHeight = 40, BelowBar = BarHeight + 6;

    public SegmentedPanel panelHandler = null!;
    public Node privateChatInnerContent = null!, privateChatConversationPanel = null!, privateChatNewMessagePanel = null!;
    public Node privateChatNewMessageContainer = null!;
    public Node privateChatNewMessageNoFriends = null!, privateChatNewMessageHasFriends = null!;
    public Label privateChatConversationHeader = null!, tableChatText = null!, tableHistoryText = null!;
    public TextInput tableChatInput = null!;

    public Func<Node> privateChatFriendButtonPrototype = static () => new ListRow().Built().Size(0, 56).Holding(
        new AvatarComponent { HidesOnlineState = true }.Built().Size(40, 40).At(Edge.Left, 10),
        Kit.Strong("", 16).AtMost(Width - 80).Named("NameLabel").At(Edge.Left, 62),
        Picture("").In(Color.Clear).Named("Button").Stretch().Node.Add(new Button()));

    protected override void Build()
    {
        base.Build();
        tableChatText = ChatKit.History(true);
        tableHistoryText = ChatKit.History(true);
        tableChatInput = ChatKit.Line(MethodName.Chat.MaxLength("text"), SendTableMessage);
        SegmentedPanel.Panel[] segments =
        [
            ChatKit.Section("icons/mail", "chat", "TITLE", privateChatInnerContent = Box(Page(0, BuildList()), Page(1, BuildTalk(), BuildFriends()))),
            ChatKit.Section("icons/chat", "game", "CHAT", ChatKit.Page(tableChatText, tableChatInput)),
            ChatKit.Section("icons/log", "game", "GAME_HISTORY", ChatKit.Page(tableHistoryText)),
        ];
        var content = privateChatInnerContent.Rect;
        content.AnchorMax = new Vector2(2, 1);
        content.Pivot = new Vector2(0, 1);
        content.AnchoredPosition = new Vector2(0, CONTENT_Y);
        ChatKit.Stack(Node, Width, segments);
        panelHandler = Node.Add(new SegmentedPanel { panels = segments });
        ShowTableSegments(false);
    }

    private static Node Page(int number, params ReadOnlySpan<Node> parts) => Box(parts).Between(number / 2f, (number + 1) / 2f);

    private static Node Topped(Node bar, Node rest)
    {
        bar.Stretch().Rect.SetInset(Edge.Top, 0, BarHeight);
        return Box(rest.Stretch(0, BelowBar), bar);
    }

    private Node BackBar(Label title) =>
        Row(8, IconButton("icons/back", HideConversation).Look("flat").Named("BackButton").Size(BarHeight, BarHeight), title).Align(Edge.Left);

    private Node BuildList() => Topped(
        Button("…", ShowNewConversation).Icon("icons/edit").Key("chat", "NEW_MESSAGE").Named("NewMessageButton"),
        Scroll(privateChatUserListContainer));

    private Node BuildTalk() => privateChatConversationPanel = Topped(
        BackBar(privateChatConversationHeader = Kit.Strong().AtMost(Width - 60)),
        ChatKit.Page(privateChatText, privateChatInput)).Show(false);

    private Node BuildFriends() => privateChatNewMessagePanel = Topped(
        BackBar(Kit.Strong().Key("chat", "NEW_MESSAGE")),
        Box(
            privateChatNewMessageHasFriends = Scroll(privateChatNewMessageContainer = Column(6).Fill().Align(Edge.Top)).Stretch(),
            privateChatNewMessageNoFriends = Kit.Note("", 16).Wrap(Width - 40).Align(Edge.Centre).Key("chat", "NO_FRIENDS_ONLINE"))).Show(false);
}
