using client.diagnostics.reports;

namespace client.games.menu;

// How the menu over a game looks.
public sealed partial class InGameMenu
{
    private const float Edge1 = 16, Edge2 = 12, Top = 14;

    /// <summary>Opens the menu, at the upper left.</summary>
    public Button MenuButton = null!;

    /// <summary>Leads to all open games, and blinks when one of them waits.</summary>
    public TablesButton MultiTableButton = new();

    /// <summary>The row of buttons at the upper right.</summary>
    public Node TopRightPanel = null!;

    public Button ChatButton = null!, ScreenShotButton = null!, ChestButton = null!;
    public Label ChestLevel = null!;
    public Image ChestProgress = null!;
    public Node ChatDropdown = null!;
    public Image ChatDenier = null!;

    /// <summary>Divides the game's own entries from those that are always there.</summary>
    public Node Divider = null!;

    protected override void Build()
    {
        base.Build();
        ButtonParent.Holding(
            Divider = Kit.Flourish(310),
            MenuEntry.Of("icons/tables", ShowMultitable).Key("menu", "MULTITABLE"),
            MenuEntry.Of("icons/mail", ShowPrivateChat).Key("menu", "PRIVATE_CHAT"),
            MenuEntry.Of("icons/gear", ShowSettings).Key("menu", "SETTINGS"),
            MenuEntry.Of("icons/bug", ShowBugReporter).Key("menu", "BUG_REPORT").Show(BugReportWindow.IsOffered));
        var corners = Box(
            MenuButton = IconButton("icons/menu", Open),
            MultiTableButton,
            TopRightPanel = Row(8,
                ChatButton = IconButton("icons/chat", ToggleCannedChat),
                ScreenShotButton = IconButton("icons/camera", ShareScreenshot),
                ChestButton = BuildChest()).Align(Edge.Right),
            ChatDenier = Kit.Beside(ChatDenierButton).Show(false),
            ChatDropdown = BuildChat()).Named("Corners");
        ChatDenier.Node.Add(new GameCancelButton());
        Compose(corners);
        // The bar slides in over the buttons.
        corners.Index = 0;
    }

    /// <summary>Gives all buttons in the corners the size that this game has them in.</summary>
    private void ArrangeTopRightMenu()
    {
        float side = isSmall ? 48 : 72, picture = isSmall ? 26 : 38;
        ChatButton.Node.Index = 0;
        foreach (var button in TopRightPanel.Children.Select(child => child.Get<Button>()).Append(MenuButton))
        {
            if (button == null) continue;
            button.Size(button == ChestButton ? 0 : side, side);
            button.Image?.Size(picture, picture);
        }
        ChestLevel.Size = isSmall ? 21 : 34;
        MenuButton.At(Edge.TopLeft, Edge1, Top);
        TopRightPanel.Size(0, side).At(Edge.TopRight, Edge2, Top);
        MultiTableButton.Size(side, side).Button.Image!.Size(picture, picture);
        if (isSmall) MultiTableButton.At(Edge.TopLeft, Edge1, Top + side + 8);
        else MultiTableButton.At(Edge.TopLeft, Edge1 + side + 10, Top);
        ChatDropdown.At(Edge.TopRight, Edge2, Top + side + 8);
    }

    private Button BuildChest()
    {
        var chest = Button("1", ShowChest).Icon("icons/box").Pad(12, 0, 12, 0);
        chest.Image!.Color = Look.Brass;
        ChestLevel = chest.Text!.Font(FontName.Amount);
        ChestProgress = Picture("").In(Look.BrassLine).Stretch(6, 0, 6, 4).Apart();
        ChestProgress.Rect.SetInset(Edge.Bottom, 4, 3);
        ChestProgress.TakesClicks = false;
        chest.Compose(ChestProgress);
        return chest;
    }

    private Node BuildChat()
    {
        var lines = Kit.Plate().Show(false);
        lines.Node.Add(new RowColumn { Vertical = true, Stretch = true, Padding = new Padding(12, 12, 12, 12) });
        foreach (var key in cannedChatKeys)
        {
            var line = Kit.FlatButton("…", () => Say(key)).Key("chat", key).Size(0, 44).Pad(12, 0, 12, 0).Align(Edge.Left);
            line.Text!.Color = Look.Ivory;
            lines.Compose(line);
        }
        return lines.Size(250, 0);
    }
}
