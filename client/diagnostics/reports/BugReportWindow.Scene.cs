namespace client.diagnostics.reports;

// How the report looks: a form, or a note in its place when there were enough of them.
public sealed partial class BugReportWindow
{
    private const float Width = 744;

    public Node InputPanel = null!, MaxTicketsPanel = null!;
    public TextInput EmailInput = null!, DescriptionInput = null!;
    public Button SendButton = null!;
    public Label InvalidEmailLabel = null!, MaxTicketsText = null!, StaysHereText = null!;

    protected override void Build()
    {
        ID = WindowID.BugReport;
        HeaderSettings.Icon = "icons/bug";
        var email = Kit.Field().Key("bugreporter", "FIELD_EMAIL");
        var description = Kit.Field(width: Width).Key("bugreporter", "FIELD_DESCRIPTION");
        EmailInput = email.Input.For(TextKind.Email).Named("EmailInput");
        DescriptionInput = description.Input.Size(0, 140).Named("DescriptionInput");
        DescriptionInput.SeveralLines = true;
        EmailInput.Changed.Bind(_ => ValidateButton());
        DescriptionInput.Changed.Bind(_ => ValidateButton());
        InvalidEmailLabel = Kit.Note("", 15).Key("bugreporter", "EMAIL_INVALID").In(Look.Bad).Size(0, 50).Align(Edge.Left);
        InputPanel = Column(16,
            Kit.Line("", 17).Key("bugreporter", "TEXT").In(Look.Mist).Wrap(Width),
            Row(16, email, InvalidEmailLabel).Align(Edge.BottomLeft),
            description,
            StaysHereText = Kit.Note().In(Look.Haze).Wrap(Width),
            Space(),
            SendButton = Kit.MainButton("…", SendReport).Key("bugreporter", "BTN_SEND")).Fill().Align(Edge.Top);
        MaxTicketsPanel = Kit.EmptyNote(MaxTicketsText = Kit.Line("", 18).Wrap(520).Align(Edge.Centre).Airy());
        Compose(Kit.Sheet(Kit.Title("", 46).Key("bugreporter", "TITLE"), Box(InputPanel, MaxTicketsPanel)));
    }

    private void ShowWhereReportsStay()
    {
        StaysHereText.Show(Brand.HouseFolder != null);
        StaysHereText.Text = Localized.Get("bugreporter", "STAYS_HERE", new LParams { ["folder"] = Brand.HouseFolder });
    }
}
