namespace client.social.chat.panels;

// A button with the unread count in a corner of the screen, and the plate that
// floats: the list at its left, the talk at its right.
public sealed partial class FloatingChatPanel
{
    private const float Margin = 20, HeaderHeight = 64, Gap = 10;

    public Node mainPanel = null!, contentPanel = null!, noConversationPanel = null!, leftPanel = null!, rightPanel = null!;
    public Node inputPanel = null!, offlinePanel = null!, vipPanel = null!, indicator = null!;
    public ResizablePanel resizablePanel = null!;
    public Label indicatorText = null!;
    public Image panelSizeButtonImage = null!;

    /// <summary>Whoever keeps the panel says what these two do.</summary>
    public Button closeButton = null!, headerButton = null!;

    /// <summary>The widths of the list.</summary>
    public float leftPanelMaxSize = 270, leftPanelMinSize = 64 + Gap;

    protected override void Build()
    {
        base.Build();
        var badge = new Badge().Built().Apart().Size(28, 22).At(Edge.TopRight, -8, -8);
        indicator = badge.Show(false);
        indicatorText = badge.Text;
        var sizeButton = IconButton("icons/back", ToggleConversationPanelSize).Look("flat").Named("SizeButton").Size(40, 40);
        panelSizeButtonImage = sizeButton.Image!;
        closeButton = IconButton("icons/close").Look("flat").Size(40, 40);
        var header = Row(8, sizeButton, Kit.Title("", 27).Key("chat", "TITLE").Grow(), closeButton);
        header.Stretch(Margin, 0, Margin, 0).Rect.SetInset(Edge.Top, 16, 40);
        var grip = Picture("", GripLine(18, 0), GripLine(9, 4)).In(Color.Clear).Named("Grip").Size(30, 30).At(Edge.BottomRight, 2, 2);
        mainPanel = Kit.Plate(
            header,
            contentPanel = BuildContent().Stretch(Margin, HeaderHeight, Margin, Margin + 8),
            noConversationPanel = Kit.EmptyNote(Kit.Line().Wrap(380).Align(Edge.Centre).Key("chat", "NO_CONVERSATIONS")),
            grip).Size(660, 400).At(Edge.TopLeft, 96, 150).Show(false);
        resizablePanel = mainPanel.Add(new ResizablePanel
        {
            resizeRect = grip,
            minimumSize = new Vector2(600, 280),
            openAnimDuration = 0.2f,
            saveToPreferences = true,
            preferencesPrefix = "FloatingChat",
        });
        resizablePanel.Closed += OnFadedOut;
        Compose(headerButton = IconButton("icons/mail").Holding(indicator).At(Edge.TopLeft, 16, 150), mainPanel);
    }

    private static Image GripLine(float length, float towardsCorner)
    {
        var line = Picture("").In(Look.BrassLine).Size(length, 2).At(Edge.Centre, towardsCorner - 5, 5 - towardsCorner);
        line.Node.Euler = new Vector3(0, 0, 45);
        return line;
    }

    private Node BuildContent()
    {
        var foot = Box(
            inputPanel = Box(privateChatInput.Stretch()).Show(false),
            offlinePanel = Box(Kit.Note("", 15).Stretch().Align(Edge.Centre)).Show(false),
            vipPanel = Box(Kit.Note().Key("chat", "VIP_ONLY").Stretch().Align(Edge.Centre)).Show(false));
        foreach (var note in (Node[])[offlinePanel, vipPanel]) note.Below<Label>()!.Wrap = true;
        leftPanel = Box(Scroll(privateChatUserListContainer).Stretch(0, 0, Gap, 0));
        leftPanel.Rect.AnchorMax = new Vector2(0, 1);
        leftPanel.Rect.Pivot = new Vector2(0, 0.5f);
        rightPanel = ChatKit.Page(privateChatText, foot);
        rightPanel.Rect.Pivot = new Vector2(1, 0.5f);
        SetListWidth(leftPanelMaxSize);
        var content = Box(leftPanel, rightPanel);
        // Dragging in here scrolls; the press must not reach the plate, which would move.
        content.Add(new PointerTriggers()).Add(PointerKind.Press, _ => { });
        return content;
    }
}
