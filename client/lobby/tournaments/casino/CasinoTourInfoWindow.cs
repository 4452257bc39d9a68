using core.api;
using core.state.alerts;
using core.tours;

namespace client.lobby.tournaments.casino;

/// <summary>One casino tournament: what it is about, and who leads.</summary>
public sealed partial class CasinoTourInfoWindow : DataDisplayWindow, IListSource
{
    /// <summary>Which tournament is shown; set both before the window is.</summary>
    public static string templ_name = "";

    /// <inheritdoc cref="templ_name"/>
    public static bool is_closed;

    private static readonly (string Template, string Key, string Tile)[] games =
        [("slot", "SLOT", "category_slot"), ("vpoker", "VIDEOPOKER", "category_videopoker"), ("roulette", "ROULETTE", "category_roulette")];

    private readonly Subscriptions subscriptions = new();
    private CasinoTourInfoData shown = new();
    private RankedPlayer[] rankedPlayers = [];

    public static CasinoTourInfoState state { get; private set; }

    /// <summary>What players call the tournaments of a template.</summary>
    public static string TitleOf(string template)
    {
        var key = Array.Find(games, game => template.StartsWith(game.Template, StringComparison.Ordinal)).Key;
        return key == null ? "" : TourTexts.Of($"CASINO_TOUR_{key}_TITLE");
    }

    public void Register() => CasinoTourRegistration.Register(shown, by: RegisterButton);

    public void ChangeState(int idx)
    {
        if (idx is 0 or 1) state = (CasinoTourInfoState)idx;
        Scroller.ScrollPosition = 0;
        OnRefreshList(null);
    }

    public override void OnActivated()
    {
        base.OnActivated();
        subscriptions.Add(typeof(CasinoTourList), CasinoTourListCallbacks.UPDATE, OnRefreshList);
        subscriptions.Add(typeof(CasinoTourList), CasinoTourListCallbacks.ADD_MUL, OnListed);
        subscriptions.Add(NotificationType.CASINO_TOUR_ENDED, OnEnded);
    }

    public override void OnOpened()
    {
        Tabs.Reset();
        ChangeState(0);
    }

    public override void OnDeactivated()
    {
        base.OnDeactivated();
        subscriptions.Clear();
    }

    /// <summary>The list that follows a registration puts its short record in the place of the details, so they are asked for again.</summary>
    public void OnListed(Message message) => StartDataRequest();

    /// <summary>What the player looks at is the final ranking, not the next run of the same name.</summary>
    public void OnEnded(Message message) => is_closed |= ((Record)message.data!).Text("templ_name") == templ_name;

    public void OnRefreshList(Message? message)
    {
        if (message != null) DataReady();
        var tour = shown = QuorraObj.From<CasinoTourInfoData>(CasinoTourList.getInfoByTemplName(templ_name, is_closed));
        CasinoTourRegistration.Offer(tour, RegisterButton);
        RegisteredPlayersText.Text = TourTexts.Counted("REGISTERED_PLAYERS", tour.registered_players_n);
        InfoScrollView.Show(state == CasinoTourInfoState.Info);
        RankingsPanel.Show(state == CasinoTourInfoState.Rankings);
        if (state == CasinoTourInfoState.Info) ShowInfo(tour);
        else ShowRankings(tour);
    }

    public void OnCellViewChanged(Node view)
    {
        if (view.Active) view.Get<CasinoTourUserItem>()!.LoadAvatar();
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => rankedPlayers.Length;

    float IListSource.GetCellViewSize(RecyclingList list, int row) => PlayerRow.Height - TourParts.RowGap;

    IHasNode IListSource.GetCellView(RecyclingList list, int row)
    {
        var view = list.Take(RankedUserItem);
        view.Setup(rankedPlayers[row], row + 1);
        return view;
    }

    protected override void OnEnabled() => CasinoTourRegistration.Follow(this, () =>
    {
        if (!is_closed) StartDataRequest();
    });

    protected override void StartDataRequest() => Fetch(MethodName.GetTournamentInfo, [templ_name, is_closed]);

    private void ShowRankings(CasinoTourInfoData tour)
    {
        rankedPlayers = tour.ranked_players ?? [];
        NoPlayersText.Show(rankedPlayers.Length == 0);
        Scroller.Reload(true);
    }

    private void ShowInfo(CasinoTourInfoData tour)
    {
        var banner = tour.banner_url_str != "" ? tour.banner_url_str : tour.banner_url_locale?.Text() ?? "";
        if (banner == "") Banner.HidePicture();
        else Banner.Load(banner, error => Log.Error($"Unable to download image!\nURL: {banner}\nError: {error}"));
        foreach (var (template, key, tile) in games)
        {
            if (!templ_name.StartsWith(template, StringComparison.Ordinal)) continue;
            InfoText.Text = TourTexts.Of($"CASINO_TOUR_{key}_DESCR");
            Banner.Name(TitleOf(template));
            Emblem.SpriteName = "tiles/" + tile;
        }
        FeeObject.Put(TourTexts.Of("FEE"), CasinoTourListItem.Fee(tour));
        var prizes = (tour.prizes ?? []).Select(prize => TourTexts.Number(prize.place) + ": " + (prize.desc?.Text() ?? prize.name)).ToList();
        PrizeObject.Put(TourTexts.Of("PRIZE"), string.Join('\n', prizes)).Show(prizes.Count > 0);
        var chips = (tour.chip_prizes ?? []).Select((amount, index) => TourTexts.Number(index + 1) + ": " + TourTexts.Chips(amount)).ToList();
        ChipsObject.Put(TourTexts.Of("CHIP_PRIZES"), string.Join('\n', chips)).Show(chips.Count > 0);
        EndDateObject.Put(TourTexts.Of("END"), tour.is_closed ? TourTexts.Of("CLOSED") : TourTexts.Date(tour.end_date.ToDateTime()));
    }
}
