using client.social;

namespace client.diagnostics.reports;

// The four panels, made when the reporter is first opened.
public sealed partial class BugReporter
{
    private const float Narrow = 420, Wide = Tray.RoomBeside;

    public Node LoginPanel = null!, TicketPanel = null!, MessagePanel = null!, ProgressPanel = null!;
    public TextInput UsernameInput = null!, PasswordInput = null!, TitleInput = null!, DescriptionInput = null!;
    public Toggle RememberToggle = null!;
    public Label MessageText = null!, StaysHereText = null!;
    public Button MessageButton = null!;

    private static void Ask(Node panel, TextInput first)
    {
        panel.Active = true;
        first.Edit();
    }

    private void BuildPanels()
    {
        if (LoginPanel != null) return;
        LoginPanel = BuildLogin();
        TicketPanel = BuildTicket();
        MessagePanel = Dialog.Of(Kit.Title("Tracker"), Column(0,
            MessageText = Kit.Line("", 18).Wrap(Narrow),
            Space(),
            MessageButton = Kit.MainButton("OK").Named("MessageButton")).Fill(), Narrow + 80, 260, Cancel);
        MessageButton.Node.Add(new EnterButton());
        // It covers nothing: the game goes on while a slow tracker thinks.
        var progress = Kit.Pill(new Throbber().Size(28, 28), Kit.Line().Key("bugreporter", "TICKET_LOGGING_IN"))
            .Size(0, 44).At(Edge.Bottom, 0, 10);
        ProgressPanel = Canvas(CanvasOrder.Waiting, progress).Show(false);
        Scenes.Add(new Node("BugReporterPanels").Holding(LoginPanel, TicketPanel, MessagePanel, ProgressPanel));
    }

    private Node BuildLogin()
    {
        var name = Kit.Field("User name", width: Narrow);
        var secret = Kit.Field("Password", width: Narrow);
        UsernameInput = name.Input.Named("TrackerUsername");
        PasswordInput = secret.Input.For(TextKind.Password).OnEnter(Login).Named("TrackerPassword");
        return Dialog.Of(Kit.Title("Log in to the tracker"), Column(14,
            name,
            secret,
            Kit.SwitchLine(Kit.Line("Remember me", 17), RememberToggle = Toggle(true), Narrow),
            Space(),
            Kit.MainButton("Log in", Login).Named("TrackerLogin")).Fill(), Narrow + 80, 450, Cancel);
    }

    private Node BuildTicket()
    {
        var title = Kit.Field(width: Wide).Key("bugreporter", "TICKET_TITLE");
        var description = Kit.Field(width: Wide).Key("bugreporter", "TICKET_DESCRIPTION");
        TitleInput = title.Input.Named("TicketTitle");
        DescriptionInput = description.Input.Size(0, 190).Named("TicketDescription");
        DescriptionInput.SeveralLines = true;
        var submit = Kit.MainButton("…", Submit).Key("bugreporter", "TICKET_SUBMIT").Named("TicketSubmit");
        submit.NeedsTextIn(TitleInput);
        var tray = Tray.Of(Picture("desk-bell").Size(240, 240), Kit.Paragraph().Key("bugreporter", "TICKET_ATTACHED"));
        return Dialog.Of(Kit.Title().Key("bugreporter", "TICKET"), Tray.Beside(tray, Column(14,
            title,
            description,
            StaysHereText = Kit.Note().In(Look.Haze).Wrap(Wide),
            Space(),
            submit).Fill()), 944, 576, Cancel);
    }

    private void HideForms() => LoginPanel.Active = TicketPanel.Active = false;

    private void ShowMessage(string text, Action evnt)
    {
        MessageText.Text = text;
        MessageButton.Clicked.RemoveAll();
        MessageButton.Clicked.Add(() =>
        {
            HideForms();
            MessagePanel.Active = false;
            evnt();
        });
        HideForms();
        MessagePanel.Active = true;
    }
}
