namespace client.lobby.tournaments.casino;

/// <summary>A casino tournament in its list, with the ways to its details and into it.</summary>
public sealed class CasinoTourListItem : ListRow
{
    /// <summary>Start, end, players, fee, buttons.</summary>
    public static readonly Columns Columns = new(0.02f, 0.19f, 0.36f, 0.48f, 0.64f);

    private CasinoTourListData data = new();

    public Label StartText = null!, EndText = null!, PlayersText = null!, FeeText = null!, ClosedText = null!;
    public Button DetailsButton = null!, RegisterButton = null!;

    /// <summary>What it costs. Bonus points are named, so that nobody takes them for chips.</summary>
    public static string Fee(CasinoTourListData tour) =>
        tour.fee <= 0 ? TourTexts.Of("FREE")
        : tour.fee_is_xp ? TourTexts.Counted("BONUS_POINTS_REQ", tour.fee.MoneyFormat(false))
        : tour.fee.MoneyFormat(false);

    public void Setup(CasinoTourListData data)
    {
        this.data = data;
        StartText.Text = TourTexts.Date(data.start_date.ToDateTime());
        EndText.Text = TourTexts.Date(data.end_date.ToDateTime());
        PlayersText.Text = TourTexts.Number(data.registered_players_n);
        FeeText.Text = Fee(data);
        CasinoTourRegistration.Offer(data, RegisterButton);
        ClosedText.Show(data.is_registered || data.is_closed).Text = TourTexts.Of(data.is_closed ? "CLOSED" : "REGISTERED");
        ClosedText.Color = data.is_closed ? Look.Haze : Look.Good;
    }

    protected override void Build()
    {
        base.Build();
        Compose(
            StartText = Columns.Put(0, Kit.Line("", 17)),
            EndText = Columns.Put(1, Kit.Strong("", 17)),
            PlayersText = Columns.Put(2, Kit.Amount().In(Look.Ivory)),
            FeeText = Columns.Put(3, Kit.Amount()),
            Row(8,
                DetailsButton = Button("", ShowDetails).Icon("icons/info").Key("lobby", "BTN_DETAILS"),
                Box(
                    RegisterButton = Kit.BrassButton("", Register).Icon("icons/edit").Key("lobby", "BTN_REGISTER").Stretch(),
                    ClosedText = Kit.Strong()).Size(160, 48)).Size(0, 48).At(Edge.Right, 14));
    }

    private void Register() => CasinoTourRegistration.Register(data, by: RegisterButton);

    private void ShowDetails()
    {
        CasinoTourInfoWindow.templ_name = data.templ_name;
        CasinoTourInfoWindow.is_closed = data.is_closed;
        WindowManager.Instance.ShowWindow(WindowID.CasinoTourInfo);
    }
}
