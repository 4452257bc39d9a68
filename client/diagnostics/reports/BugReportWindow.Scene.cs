namespace client.diagnostics.reports;

// How the report looks: a desk bell beside the fields, or a note in its place when there were enough of them.
public sealed partial class BugReportWindow
{
    public Node InputPanel = null!, MaxTicketsPanel = null!;
    public TextInput EmailInput = null!, DescriptionInput = null!;
    public Button SendButton = null!;
    public Label InvalidEmailLabel = null!, MaxTicketsText = null!, StaysHereText = null!;

    protected override void Build()
    {
        ID = WindowID.BugReport;
        HeaderSettings.Icon = "icons/bug";
        var email = Kit.Field(width: Tray.RoomBeside).Key("bugreporter", "FIELD_EMAIL");
        var description = Kit.Field(width: Tray.RoomBeside).Key("bugreporter", "FIELD_DESCRIPTION");
        EmailInput = email.Input.For(TextKind.Email).Named("EmailInput");
        DescriptionInput = description.Input.Size(0, 190).Named("DescriptionInput");
        DescriptionInput.SeveralLines = true;
        EmailInput.Changed.Add(_ => ValidateButton());
        DescriptionInput.Changed.Add(_ => ValidateButton());
        InvalidEmailLabel = Kit.Note("", 15).Key("bugreporter", "EMAIL_INVALID").In(Look.Bad).At(Edge.TopRight).Apart();
        InputPanel = Column(14,
            email.Holding(InvalidEmailLabel),
            description,
            StaysHereText = Kit.Note().In(Look.Haze).Wrap(Tray.RoomBeside),
            Space(),
            SendButton = Kit.MainButton("…", SendReport).Key("bugreporter", "BTN_SEND")).Fill().Align(Edge.Top);
        MaxTicketsPanel = Kit.EmptyNote(MaxTicketsText = Kit.Line("", 18).Wrap(440).Align(Edge.Centre).Airy());
        var tray = Tray.Of(Picture("desk-bell").Size(240, 240), Kit.Paragraph().Key("bugreporter", "TEXT"));
        Compose(Tray.Sheet(Kit.Title("", 46).Key("bugreporter", "TITLE"), tray, Box(InputPanel, MaxTicketsPanel)));
    }

    private void ShowWhereReportsStay()
    {
        StaysHereText.Text = WhereReportsStay;
        StaysHereText.Show(StaysHereText.Text != "");
    }
}
