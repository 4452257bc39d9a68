namespace client.social.chat.panels;

/// <summary>
/// A sketch of a chat panel with folding parts and emoticons. It sends nothing:
/// what is written only joins its own text.
/// </summary>
public sealed class ChatPanelSegmented : Component
{
    private const int SecondaryButton = 1;
    private const float Width = 300;

    private bool[] isSubpanelOpen = [];
    private Image?[] arrows = [];
    private Tween? animationRoutine;

    /// <summary>From top to bottom.</summary>
    public Node[] subpanels = [];

    /// <summary>Height of a closed part.</summary>
    public float minPanelHeight = 60;

    /// <summary>In seconds.</summary>
    public float animationDuration = 0.5f;

    public Dropdown emoticonDropdown = null!;
    public TextInput tableChatField = null!;
    public Label tableChatText = null!;

    public void SubmitTableMessage()
    {
        if (tableChatField.Text.Trim() != "") SendTableMessage(tableChatField.Take().Trim());
    }

    public void SendTableMessage(string msg)
    {
        tableChatText.Text += "\nYOU: " + msg;
        tableChatText.ScrollToBottom();
    }

    public void TogglePanel(int idx)
    {
        if (idx < 0 || idx >= subpanels.Length) throw new ArgumentException("idx");
        if (animationRoutine is { IsRunning: true }) return;
        isSubpanelOpen[idx] = !isSubpanelOpen[idx];
        animationRoutine = ChangeHeights();
    }

    public void OpenEmoticonDropdown(PointerEvent data)
    {
        if (data.Button != SecondaryButton) return;
        // With none chosen, the same one can be sent twice.
        emoticonDropdown.SetSilently(-1);
        emoticonDropdown.Show().Open();
    }

    public void SendEmoticon(int idx)
    {
        SendTableMessage(emoticonDropdown.Options[idx].Text);
        emoticonDropdown.Close();
        emoticonDropdown.Show(false);
    }

    protected override void Build()
    {
        tableChatText = ChatKit.History(false);
        tableChatField = ChatKit.Line(0, SubmitTableMessage);
        tableChatField.Node.Add(new PointerTriggers()).Add(PointerKind.Click, OpenEmoticonDropdown);
        emoticonDropdown = Dropdown(":)", ":D", ";)", ":(", ":O", ":P", "<3").Apart().Size(96, 46).At(Edge.BottomRight).Show(false);
        emoticonDropdown.Changed.Add(SendEmoticon);
        var chat = Box(
            ChatKit.Page(tableChatText, tableChatField).Holding(emoticonDropdown).Stretch(0, 0, 0, 24),
            Kit.Note().Key("chat", "EMOTICON_HINT").At(Edge.BottomLeft, 4));
        SegmentedPanel.Panel[] sections =
        [
            ChatKit.Section("icons/mail", "chat", "TITLE", Nothing("chat", "NO_MESSAGES")),
            ChatKit.Section("icons/chat", "game", "CHAT", chat),
            ChatKit.Section("icons/log", "game", "GAME_HISTORY", Nothing("game", "LOG_EMPTY")),
        ];
        ChatKit.Stack(Node, Width, sections).KeepSizes = true;
        subpanels = [.. sections.Select(section => section.Part.Size(Width, minPanelHeight))];
        arrows = [.. sections.Select(section => section.ArrowImage)];
        isSubpanelOpen = new bool[sections.Length];
        foreach (var (idx, section) in sections.Index()) section.HeaderButton.Clicked.Add(() => TogglePanel(idx));
    }

    protected override void OnCreated() => animationRoutine = ChangeHeights();

    // Closed without a choice, too, the list leaves no field behind.
    protected override void OnFrame()
    {
        if (!emoticonDropdown.IsOpen) emoticonDropdown.Show(false);
    }

    private static Node Nothing(string module, string key) =>
        Kit.Well(Kit.Note("", 16).Wrap(Width - 40).Align(Edge.Centre).Key(module, key));

    // The open ones share what the closed ones leave.
    private Tween ChangeHeights()
    {
        var width = subpanels[0].Rect.Width;
        var open = isSubpanelOpen.Count(isOpen => isOpen);
        var openHeight = (Rect.Height - minPanelHeight * (subpanels.Length - open)) / Math.Max(1, open);
        var from = Array.ConvertAll(subpanels, part => part.Rect.Height);
        var to = Array.ConvertAll(isSubpanelOpen, isOpen => isOpen ? openHeight : minPanelHeight);
        foreach (var (arrow, isOpen) in arrows.Zip(isSubpanelOpen)) arrow!.SpriteName = isOpen
            ? "icons/up"
            : "icons/down";
        return Tween.Run(this, animationDuration, part =>
        {
            for (var i = 0; i < subpanels.Length; i++)
                subpanels[i].Rect.SizeDelta = new Vector2(width, Ease.SmoothStep(from[i], to[i], part));
        });
    }
}
