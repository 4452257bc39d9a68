namespace client.lobby.tables;

// A small picture of the table, two columns of choices beside it, and the button below them.
public sealed partial class PokerCreateTableWindow
{
    private const float FieldWidth = 256, LineHeight = 88;

    public Dropdown StakesField = null!, SeatsField = null!, TableAccessField = null!, MinEfficiencyField = null!, MinHandsField = null!;
    public Toggle NormalField = null!, FastField = null!, MultiDisallowField = null!;
    public Field PasswordPanel = null!;
    public Button CreateButton = null!;
    public TableSketch Sketch = new();

    public TextInput PasswordField => PasswordPanel.Input;

    protected override void Build()
    {
        ID = WindowID.PokerCreateTable;
        (HeaderSettings.Icon, HeaderSettings.IsMenuButtonVisible) = ("icons/plus", true);
        var speed = new ToggleGroup();
        var tabs = Picture("tabs-well",
            NormalField = Tab("", speed).Key("lobby", "CREATE_NORMAL"),
            FastField = Tab("", speed).Key("lobby", "CREATE_FAST"));
        tabs.Node.Add(new RowColumn { Gap = 4, Padding = new Padding(4) });
        tabs.Node.Add(speed);
        foreach (var tab in tabs.Node.Children) tab.Grow();
        NormalField.SetSilently(true);
        PasswordPanel = Kit.Field("", "", FieldWidth).Key("lobby", "CREATE_PASSWORD");
        PasswordPanel.Input.For(TextKind.Password).OnEnter(CreateTable);

        var tray = Tray.Of(Sketch, Kit.Paragraph().Key("lobby", "CREATE_TEXT"));
        Compose(Tray.Sheet(Kit.Title("", 46).Key("lobby", "CREATE_TITLE"), tray, Box(
            Choice(0, 0, "FILTER_STAKES", StakesField = Dropdown()),
            Choice(1, 0, "FILTER_SEATS", SeatsField = Dropdown()),
            Choice(0, 1, "CREATE_MIN_EFFICIENCY", MinEfficiencyField = Dropdown()),
            Choice(1, 1, "CREATE_MIN_HANDS", MinHandsField = Dropdown()),
            Choice(0, 2, "FILTER_ACCESS", TableAccessField = Dropdown()),
            PasswordPanel.At(Edge.TopRight, 0, 2 * LineHeight),
            tabs.Size(Tray.RoomBeside, 52).At(Edge.TopLeft, 0, 3 * LineHeight + 16),
            Kit.SwitchLine(Kit.Line("", 17).Key("lobby", "CREATE_ONE_ADDRESS"), MultiDisallowField = Toggle(), Tray.RoomBeside)
                .At(Edge.TopLeft, 0, 3 * LineHeight + 70),
            CreateButton = Kit.MainButton("", CreateTable).Key("lobby", "BTN_CREATE").Size(Tray.RoomBeside, 56).At(Edge.Bottom))));
    }

    private static Node Choice(int column, int line, string key, Dropdown field) =>
        Kit.Captioned(Kit.Note().Key("lobby", key), field.Size(FieldWidth, 50)).At(column == 0 ? Edge.TopLeft : Edge.TopRight, 0, line * LineHeight);
}
