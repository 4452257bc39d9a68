using core.api;
using core.models.players;

namespace client.social.chat;

// The peers at the left; beside them the talk, and below it the field or what stands in its place.
public sealed partial class PrivateChatWindow
{
    private const float ListWidth = 256, FootHeight = 50, WidestName = 500;

    private readonly List<(ConversationLine Line, Node Bubble)> bubbles = [];
    private Node userContainer = null!;

    public ScrollView PeerScroll = null!, ChatScroll = null!;

    /// <summary>The history, one bubble below the other.</summary>
    public Node ChatText = null!;

    public Node MessagePanels = null!, NoMessagePanel = null!, NoLinesNote = null!, InputPanel = null!, OfflinePanel = null!, VIPPanel = null!;
    public TextInput ChatInput = null!;
    public Button SendButton = null!;
    public Label PeerName = null!, OfflineText = null!;

    protected override void Build()
    {
        ID = WindowID.MenuChat;
        HeaderSettings.Icon = "icons/mail";
        HeaderSettings.IsMenuButtonVisible = true;
        PeerScroll = Scroll(userContainer = Column(6).Fill().Align(Edge.Top)).Stretch();
        PeerScroll.Rect.SetInset(Edge.Left, 0, ListWidth + 10);
        PeerScroll.Viewport!.Stretch(0, 0, 10, 0);
        var talk = Kit.Well(
            ChatScroll = Scroll(ChatText = Column(8).Fill().Pad(12)).Stretch(),
            NoLinesNote = Kit.EmptyNote(Kit.Line().Key("chat", "NO_MESSAGES")));
        Compose(Kit.Sheet(Kit.Title("", 46).Key("chat", "TITLE"), Box(
            MessagePanels = Box(PeerScroll, Box(talk.Stretch(0, 0, 0, FootHeight + 12), BuildFoot()).Stretch(ListWidth + 14)),
            NoMessagePanel = Kit.EmptyNote(
                Kit.Line("", 18).Wrap(380).Align(Edge.Centre).Key("chat", "NO_CONVERSATIONS"),
                Button("…").Icon("icons/friends").Opens(WindowID.MenuFriends).Key("menu", "FRIENDS"))), 960)
            .Holding(PeerName = Kit.Title("", 27).In(Look.Brass).AtMost(WidestName).At(Edge.TopRight, 48, 52)));
    }

    private Node BuildFoot()
    {
        var foot = Box(
            InputPanel = Row(10,
                ChatInput = Input().Key("chat", "FIELD_MESSAGE").OnEnter(SendChatMessage).Grow(),
                SendButton = Kit.BrassButton("…", SendChatMessage).Key("chat", "BTN_SEND")),
            OfflinePanel = Away(OfflineText = Kit.Note("", 16)),
            VIPPanel = Away(Kit.Note("", 16).Key("chat", "VIP_ONLY")));
        SendButton.NeedsTextIn(ChatInput);
        foot.Rect.SetInset(Edge.Bottom, 0, FootHeight);
        ChatInput.MaxLength = MethodName.PrivateChat.MaxLength("text");
        InputPanel.Active = OfflinePanel.Active = VIPPanel.Active = NoLinesNote.Active = false;
        return foot;
    }

    private static Node Away(Label note) => Row(10, Picture("icons/clock").In(Look.Haze).Size(22, 22), note);

    private void ShowPanels(bool anyConversation)
    {
        MessagePanels.Active = anyConversation;
        NoMessagePanel.Active = !anyConversation;
    }

    private void ShowConversation(Conversation? convo)
    {
        InputPanel.Active = convo is { IsOnline: true };
        OfflinePanel.Active = convo is { IsOnline: false } && Player.self.subs_active;
        VIPPanel.Active = convo is { IsOnline: false } && !Player.self.subs_active;
        NoLinesNote.Active = convo is { Lines.Count: 0 };
        PeerName.Text = convo?.Username ?? "";
        ShowLines(convo?.Lines ?? []);
        if (convo == null) return;
        OfflineText.Text = Localized.Get("chat", "USER_OFFLINE", new LParams { ["name"] = convo.Username });
    }

    // Whoever has scrolled back goes on reading there, also when the oldest lines go.
    private void ShowLines(IReadOnlyList<ConversationLine> lines)
    {
        Layout.Now();
        var (follows, height) = (ChatScroll.IsAtEnd, ChatText.Rect.Height);
        foreach (var old in bubbles.Where(bubble => !lines.Contains(bubble.Line, ReferenceEqualityComparer.Instance))) old.Bubble.Destroy();
        bubbles.RemoveAll(bubble => bubble.Bubble.Destroyed);
        follows |= bubbles.Count == 0;
        if (!follows)
        {
            Layout.Now();
            ChatScroll.Offset -= new Vector2(0, height - ChatText.Rect.Height);
        }
        foreach (var line in lines.Skip(bubbles.Count))
        {
            var bubble = new ChatLine().Built();
            if (line.IsOwn) bubble.Say(line.Text);
            else bubble.HearPlain(line.Text);
            ChatText.Holding(bubble);
            bubbles.Add((line, bubble.Node));
            follows |= line.IsOwn;
        }
        if (follows) ChatScroll.ShowEnd();
    }
}
